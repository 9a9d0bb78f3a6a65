#pragma once
#include "app/popup/message_box.h"
#include "engine/device/bundles.h"
#include "protocol/main/main_screen.h"

// The size of a game's button on the main screen, and where its parts lie.
struct GameLook {
    const char* figure;  // beginning of the figure's name
    Vec2 size, flag, crowd;
    int crowdWidth;
};
constexpr GameLook kGameTile{"GAME_", {180, 216}, {-66, 86}, {0, -46}, 150},
    kGamePoster{"POSTER_", {348, 426}, {-140, 180}, {0, -176}, 276},
    kGameStrip{"STRIP_", {350, 80}, {144, 0}, {26, -20}, 160};

// The button of one game. Also downloads the game's bundles.
class ItemMainOtherGame : public View {
public:
    struct GameButtonInfo {
        GameButtonInfo(const st00_GAMELISTDATA01& entry)
            : gameCode(entry.szGAMECODE),
              btnState(entry.nBTNSTATE),
              nhot(entry.nISHOT),
              nNew(entry.nISNEW),
              nComingSoon(entry.nISCOMINGSOON) {}
        std::string gameCode;
        int btnState, nhot, nNew, nComingSoon;
    };

    explicit ItemMainOtherGame(std::string code) : gameCode(std::move(code)) {}

    const std::string gameCode;
    std::optional<GameButtonInfo> _info;  // none until a list from the server names the game
    List<st00_ASSETBUNDLE01> _listAssetInfo;
    int _sort = -1;
    bool isDownLoading = false;
    bool viewUser = true;
    bool reverseProgress = true;  // whether the cover over the picture shrinks during a download
    float m_CCUPercent = 0;

    Ref<Figure> m_skelAni;
    Ref<Collider> touch;
    FIELD(Sprite, _sprProgressBar);
    FIELD(Label, m_lbProgress);  // the percentage
    FIELD(Bar, _sprCCUBar);
    FIELD(Sprite, flag);

    void SetInfo(const st00_GAMELISTDATA01& entry, int position);
    void Wear(const GameLook& look);
    bool IsOpen() const { return _bOpen; }
    void SetCCU(float percent);
    // Enters the game, or offers to download its bundles.
    void CashingCheck(const List<st00_ASSETBUNDLE01>& list);
    void StartDownload();
    void ShowProgress(float share);
    void ReturnCancelQA(QA_ACK ack);
    void AskToCancel();

    void OnItemClick();
    void OnItemOver();
    void OnItemLeave();

    void Build() override;
    void OnCreate() override { ReSetProgress(); }
    void OnFrame() override;

private:
    void ChangeFlag();
    void EndCashingCheck(bool ok);
    void SetWWW(const BundleStore::Request& request);
    void EndDownload(bool ok, const std::string& message);
    void ReturnMoveSceneQA(QA_ACK ack);
    void ReSetProgress();

    bool _bOpen = false;
    std::vector<BundleStore::Request> downloads_;
    size_t awaited_ = 0;   // bundles whose download has not ended yet
    std::string failure_;  // why a bundle could not be loaded
};
