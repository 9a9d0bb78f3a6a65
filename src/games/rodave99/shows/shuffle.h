#pragma once
#include "core/text/tables/rodave99.h"
#include "games/rodave99/shows/cut.h"
#include "games/rodave99/table/table_events.h"
#include "ui/view.h"

// The show before the deal: the pack shuffles, and then a player may cut the row of bones. That player swipes over a
// run of bones and taps a bone outside it; the run changes places with the bones beside it, up to the tapped one.
class CARD_SHUFFLE_DIVIDE : public View {
public:
    static inline Ref<CARD_SHUFFLE_DIVIDE> Instance;
    static constexpr int kBones = 28;

    enum class CARD_SHUPPLE { NONE, DRAG_CARD, SELECT_CARD, SELECT_CARD_END };
    CARD_SHUPPLE CardShuffleStep = CARD_SHUPPLE::NONE;

    // Returns where a bone of the row lies, from the table's middle.
    static Vec2 GetCardPos(int place);

    // Fades the whole row out, or in.
    void AlphaDeck(bool fades);

    void OnFrame() override;

protected:
    void Build() override;

private:
    void BuildOffer();
    void ShuffleBtnClick();
    void PlayCardShuffle(const DeckShuffles& deck);
    void OfferShuffle(const ShuffleOffered& offer);
    void ShuffleTurn(const ::ShuffleTurn& turn);
    void MoveCard(const R_39_SHUFFLEANI& cut);
    void ShuffleClear();
    void Cut(int place);
    void Tint();
    void Say(LTEXTRODAVE99IDX line);

    Routine Count(float seconds);
    void EndCount();
    Routine MixDeck();
    Routine Spread(bool mine);
    Routine Play(R_39_SHUFFLEANI cut);
    Routine Slide(std::array<Vec2, kBones> to, float seconds);

    std::array<Ref<Sprite>, kBones> m_Card;
    std::array<Ref<Sprite>, 3> deck_;
    FIELD(Sprite, m_sprMouse);
    FIELD(Object, message_);
    FIELD(Label, m_lbShuffle);
    FIELD(Button, btnShuffle);
    Run run_;
    Running showing_, counting_;
    FIELD(Sprite, m_sprTimerCount);
};
