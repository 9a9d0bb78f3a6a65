#pragma once
#include <array>

#include "core/text/tables/app.h"
#include "protocol/main/social.h"
#include "ui/view.h"

// A player's record in a game: the best hands with what they won, games won and lost, and how often each kind of hand
// came. The app doesn't use it today.
class cUserJokbo : public View {
public:
    static constexpr int kCards = 5, kKinds = 10;

    // The best hand of the month, the best win, and the best win for games that show only that.
    std::array<Ref<Object>, 3> m_objBestHand;
    std::array<Ref<Label>, 3> m_lbBestMoney, m_lbBestName;
    std::array<Ref<Sprite>, 3 * kCards> m_sprBestJokboCard;
    std::array<Ref<Label>, kKinds> m_lbBestHandCount;  // by kind of hand, in the reverse of the server's order
    FIELD(Label, m_lbGameStatus);

    void Clear();
    void SetInfo(const st00_GAMERECORD01& info);
    void SetJokboCard(int nHand, const std::vector<std::string>& arrStrCardName);

protected:
    void Build() override;

private:
    void BuildHand(int hand, Vec2 at);
    void SetHand(int hand, int64_t money, LTEXTUIIDX name, const std::string& cards);
};
