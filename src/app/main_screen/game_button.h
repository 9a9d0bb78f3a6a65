#pragma once
#include "app/popup/message_box.h"
#include "engine/device/bundles.h"
#include "protocol/main/main_screen.h"

// How large a game is on the main screen, and where its parts lie on it.
struct GameLook {
    const char* figure;  // with the game's code behind it
    Vec2 size, flag, crowd;
    int crowdWidth;
};
constexpr GameLook kGameTile{"GAME_", {180, 216}, {-66, 86}, {0, -46}, 150},
    kGamePoster{"POSTER_", {348, 426}, {-140, 180}, {0, -176}, 276},
    kGameStrip{"STRIP_", {350, 80}, {144, 0}, {26, -20}, 160};

// The way into one game: what the server says about it, how many play, and the download of what it needs.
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
    std::optional<GameButtonInfo> _info;  // none until a list of the server has named the game
    List<st00_ASSETBUNDLE01> _listAssetInfo;
    int _sort = -1;
    bool isDownLoading = false;
    bool viewUser = true;
    bool reverseProgress = true;  // what covers the picture goes as the download comes
    float m_CCUPercent = 0;

    Ref<Figure> m_skelAni;
    Ref<Collider> touch;
    FIELD(Sprite, _sprProgressBar);
    FIELD(Label, m_lbProgress);  // in words
    FIELD(Bar, _sprCCUBar);
    FIELD(Sprite, flag);

    void SetInfo(const st00_GAMELISTDATA01& entry, int position);
    void Wear(const GameLook& look);
    bool IsOpen() const { return _bOpen; }
    void SetCCU(float percent);
    // Are the bundles on this device?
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
    size_t awaited_ = 0;   // bundles whose download has not ended
    std::string failure_;  // why one of them did not come
};
