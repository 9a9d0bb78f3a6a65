/*
 * Builds the player's buttons and keeps them in step with the game. Events drive it: a changed
 * selection refreshes all groups, a changed hand updates the show button, and newly found plays
 * rearrange the quick buttons. `IsReg` asks for a hint and starts the blinking of the pass button
 * when there is none. The state is read afresh from the table, the cards and seat 0, which is the
 * player's own.
 */
#include "games/zivized/ui/hud.h"

#include "core/text/language.h"
#include "core/text/tables/card_table.h"
#include "games/table/layers.h"
#include "games/zivized/ui/pattern_chart.h"

namespace {

// The x of the play buttons near the player's thumb, of the buttons to the left of the hand, and of the chat lines
// above it. A full hand fits between the first two.
constexpr float kThumb = 579, kLeft = -418, kChatLines = -280;
// Scale, distance between buttons and right end of the row of quick buttons. The last two are in
// the row's own units, before scaling.
constexpr float kQuickScale = 0.72f, kQuickPitch = 117, kQuickEnd = 585;
constexpr Vec2 kBacking{92, 96};

// Auto play counts as not being the player's turn, so the turn buttons stay disabled while it
// runs.
bool IsMyTurn() { return CardManager_01::Instance->hands[0]._bIs_Turn && Table().IsPlaying() && !Table()._bAuto; }

}  // namespace

void UIManager_01::Build() {
    {
        // Kept apart from the buttons, so that the draw for the lead can hide the chat lines and
        // the sign for twos together.
        onCloth_ = Layer({}, TableLayer::kSeats)->object;
        const auto in = In(onCloth_.get());
        BuildChatLines({kChatLines, -63});
        m_No2down = FigureAt({300, 0}, {90, 110}, "NO2DOWN");
        // Starts invisible; `SetNo2Down` only picks the animation, and `ShowNo2Down` fades the
        // sign in.
        m_No2down->SetAlpha(0);
        SetNo2Down(false);
    }
    {
        const auto in = In(Layer({}, TableLayer::kHud)->object);
        BuildHandButtons();
        BuildPhrases({kChatLines, 158});
        const auto atEdge = In(Held({1, 0}));
        BuildTurnButtons();
        BuildMenu({592, 312}, {0, -80});
        NameButtons();
    }
    BuildDialogs();
    BuildQuestions();
    ADD(JokboInfoObj, object);
    On<SelectionChanged>(&UIManager_01::Refresh);
    On<HandChanged>(&UIManager_01::OnHandChanged);
    On<PlaysFound>(&UIManager_01::GetQuickBtns);
    On<LeadDrawn>(&UIManager_01::OnLeadDrawn);
    On<SortOrReturnAsked>(&UIManager_01::OnSortOrReturn);
}

void UIManager_01::NameButtons() {
    using enum BTN_IDX_01;
    buttons_.Name({BTN_MENU, BTN_EXIT}, panelMenu->menuBtn.get());
    buttons_.Name({BTN_SOUND_ON, BTN_SOUND_OFF}, panelMenu->btnMute.get());
    buttons_.Name({BTN_MENU_END, BTN_AUTO_CANCEL}, nullptr);
}

// Makes a button whose words are part of its picture.
Button* UIManager_01::WordButtonAt(Vec2 at, const std::string& sprite, Call onClick) {
    // The English picture is only the start; the block below sets the pictures for the language in
    // use.
    Button* button = IconAt(at, sprite + "_eng", std::move(onClick), {}, "Zivized");
    InEveryLanguage([=] {
        const auto look = [&](const char* state) { return InLanguage(sprite + state, Ending::kSmall); };
        button->SetSprites(look(""), look("_OVER"), look("_OVER"), look("_OFF"));
    });
    return button;
}

// Hint lies next to throw, because players often press one after the other. Pass can't be taken back, so it doesn't lie
// next to throw.
void UIManager_01::BuildTurnButtons() {
    btnThrow = WordButtonAt({kThumb, -158}, "BTN_THROW", CALL(ThrowBtnClick));
    btnHint = WordButtonAt({kThumb, -235}, "BTN_HINT", CALL(HintBtnClick));
    btnPass = WordButtonAt({kThumb, -312}, "BTN_PASS", CALL(PassBtnClick));

    // Places the row so that its rightmost button is centred at `kThumb` + 10. That button sits at
    // 585 - 117 = 468 in the row, or 336.96 after scaling, so the group goes to 589 - 336.96 =
    // 252.04.
    pQuick = Group({kThumb + 10 - kQuickScale * (kQuickEnd - kQuickPitch), -84});
    pQuick->SetLocalScale({kQuickScale, kQuickScale, 1});
    const auto in = In(pQuick.get());
    for (int i = 0; i < static_cast<int>(quickBtns.size()); ++i) {
        Button* button = IconAt({}, "QUICK_" + std::to_string(i), CALL(QuickBtnClick, i), {}, "Zivized");
        button->object->name = "quickBtns" + std::to_string(i);
        button->object->Get<Collider>()->SetSize(kQuickPitch, 110);
        // Hidden until `GetQuickBtns` finds a play of this kind.
        button->object->SetActive(false);
        quickBtns[i] = button;
    }
}

void UIManager_01::BuildHandButtons() {
    spr_SortGuard = Image({kLeft, -300}, "PLATE_DARK", kBacking);
    spr_SortGuard->SetAlpha(0.4f);  // pale, because there may be no button on it
    // Sort and return share one place, and `EnableBtn` shows at most one of them.
    btnSort = IconAt({kLeft, -300}, "BTN_SORT", CALL(SortBtnClick), {}, "Zivized");
    btnReturn = IconAt({kLeft, -300}, "BTN_RETURN", CALL(ReturnBtnClick), {}, "Zivized");

    BuildAuto({kLeft, -202});

    // `btnShow` appears only when the player has one to three cards, which leave this place free.
    spr_ShowGuard = Image({-140, -254}, "PLATE_DARK", kBacking);
    btnShow = IconAt({-140, -254}, "BTN_SHOW", CALL(ShowBtnClick), {}, "Zivized");

    BuildWaitNotice();
}

void UIManager_01::HideShowBtn() {
    const bool on = MayShowCount();
    btnShow->object->SetActive(on);
    spr_ShowGuard->object->SetActive(on);
}

void UIManager_01::EnableReg() {
    // Outside the turn all three buttons are disabled and the blinking stops; during it the
    // selection decides about throw and pass.
    IsMyTurn() ? SetRegBtn() : SetMyturnBtn(false);
    LightTurn(IsMyTurn(), {btnThrow->object, btnHint->object, btnPass->object});
}

void UIManager_01::SetRegBtn() {
    const CardManager_01& cards = *CardManager_01::Instance;
    const bool legal = cards._check_zivized.is_Regist(cards._check_zivized.lSelect);
    btnThrow->SetUsable(legal);
    // The player can't pass while leading a trick, or while the selected cards can be played.
    btnPass->SetUsable(!legal && cards.checkPattern());
}

void UIManager_01::SetMyturnBtn(bool m_Enable) {
    // The blinking ends first, while pass may still be usable, so that its normal look can be put
    // back.
    StopPassBtn();
    for (const auto* button : {&btnPass, &btnThrow, &btnHint}) (*button)->SetUsable(m_Enable);
}

void UIManager_01::EnableBtn() {
    spr_SortGuard->object->SetActive(Table().IsPlaying());
    const auto& me = Player_01::players[0];
    // `me` is tested before its seat state is read, because seat 0 may have no player yet.
    const bool on =
        Table().IsPlaying() && !Table().spReg && !Table()._bAuto && me && me->sitState == USERSTATE_01::US_PLAY;
    // Raised cards swap the sort button for the return button.
    const bool raised = CardManager_01::Instance->cardUp() > 0;
    btnSort->object->SetActive(on && !raised);
    btnReturn->object->SetActive(on && raised);
    pQuick->SetActive(on);
    // The notice is for somebody who has a seat with an id but no part in the round being played.
    GameWaitMsgOnOff(Table().IsPlaying() && me && !me->szID().empty() && !me->Hand().bPlaying);
}

void UIManager_01::OnHandChanged(const HandChanged& hand) {
    if (hand.pos == 0) HideShowBtn();
}

void UIManager_01::GetQuickBtns() {
    // New lists make the old places in them meaningless, so each button starts again from the
    // first play.
    quickCnt = {};
    const auto& lists = CardManager_01::Instance->_check_zivized.jokboList;
    float x = kQuickEnd;
    // Goes from the last kind to the first and fills the row from the right without gaps. If only
    // kinds 1, 4 and 5 have plays, 5 lands at 468, 4 at 351 and 1 at 234.
    for (size_t i = quickBtns.size(); i-- > 0;) {
        quickBtns[i]->object->SetActive(!lists[i].empty());
        if (!lists[i].empty()) quickBtns[i]->object->SetLocalPosition({x -= kQuickPitch, 0});
    }
}

void UIManager_01::IsReg() {
    // Stops an earlier blink even when it isn't the player's turn, and keeps two from running at
    // once.
    StopPassBtn();
    if (!IsMyTurn()) return;
    const bool found = CardManager_01::Instance->_check_zivized.GetAutoJokbo() != PT_ZIVIZED::PT_NULL;
    btnHint->SetUsable(found);
    if (!found) blinking_ = Start(BlinkPass());
}

Routine UIManager_01::BlinkPass() {
    // Has no end of its own; `StopPassBtn` must stop it.
    for (bool lit = true;; lit = !lit) {
        // Selecting cards that can be played disables pass, so the blink leaves the button alone
        // until it is usable again.
        if (btnPass->Usable()) btnPass->SetState(lit ? Button::State::kOver : Button::State::kNormal);
        co_await Seconds(0.2);
    }
}

void UIManager_01::StopPassBtn() {
    if (!blinking_) return;
    blinking_.Stop();
    // The blink may have stopped while lit. A disabled button keeps its look.
    if (btnPass->Usable()) btnPass->SetState(Button::State::kNormal);
}

void UIManager_01::SetNo2Down(bool down) { m_No2down->SetAnimation(0, down ? "2card_down" : "2card_up", true); }

void UIManager_01::ShowNo2Down(bool on) {
    // The old fade is killed first, or two fades in opposite directions would work on the same
    // sign.
    no2DownFade_.Kill();
    no2DownFade_ = Tween::Fade(m_No2down.get(), on, 0.5f);
}
