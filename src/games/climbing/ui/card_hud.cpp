/*
 * Handles the hand buttons that climbing games share. Clicks pass to the CardManager or go to the
 * table as messages, and a throw or a pass ends the turn at seat 0 without waiting for a reply.
 * The right to show the card count lives in showCardCnt and bShow, which MayShowCount reads and
 * HideShowBtnTime changes.
 */
#include "games/climbing/ui/card_hud.h"

#include "core/text/tables/card_table.h"
#include "core/text/tables/holdem.h"
#include "games/climbing/messages.h"
#include "games/climbing/sounds.h"
#include "games/table/seat/turn_light.h"

namespace {

CardManager& Manager() { return *CardManager::Instance; }

}  // namespace

void CardHud::BuildWaitNotice() {
    obj_GameWaitMsg = Group({0, -254});  // a player who waits for the next hand has no cards there
    {
        const auto in = In(obj_GameWaitMsg.get());
        Image({}, "PLATE_DARK", {480, 64});
        Text({}, 440, LTEXTHOLDEMIDX::M_GAMEWAIT, Style::kLight);
    }
    GameWaitMsgOnOff(false);
}

void CardHud::BuildQuestions() {
    using enum LTEXTHOLDEMIDX;
    const auto ask = [this](const char* name, LTEXTHOLDEMIDX title, LTEXTHOLDEMIDX message, const Call& close) {
        return Group({}, name)->Add<TableDialog>(title, message, TableDialog::Answer{GAMELTEXTUIIDX::T_YES, close},
                                                 TableDialog::Answer{GAMELTEXTUIIDX::T_NO, close});
    };
    p_FoldStandUpReqMsg =
        ask("p_FoldStandUpReqMsg", T_FOLDSTANDUP_TITLE, M_FOLDSTANDUP_MESSAGE, CALL(FoldStandUpClose));
    p_AutoCloseMsg = ask("p_AutoCloseMsg", T_AUTOCLOSE_TITLE, M_AUTOCLOSE_MESSAGE, CALL(AutoCloseMsgClose));
}

void CardHud::AutoCloseMsgOnoff(bool on) {
    // Sounds on closing too, since AutoCloseMsgClose comes through here.
    Announce(CardSound::CS_CLICK);
    p_AutoCloseMsg->Show(on);
}

void CardHud::EndTurn() { CardPlayer::At(0)->set_Stage(PSTEP::STOP); }

void CardHud::ThrowBtnClick() {
    Manager().OnRegCard();
    EndTurn();
}

void CardHud::PassBtnClick() {
    SendToTable<zivized::S_GAMEPASS>([](auto&) {});
    EndTurn();
}

bool CardHud::MayShowCount() const {
    const size_t cards = Manager().hands[0].lHand.size();
    return Table().IsPlaying() && cards >= 1 && cards <= 3 && showCardCnt > 0 && bShow;
}

void CardHud::LightTurn(bool mine, std::vector<Ref<Object>> buttons) {
    if (!TurnLight::Instance) return;  // a test builds the buttons without a table
    if (!mine) return TurnLight::Instance->Off();
    std::vector<Ref<Object>> cards;
    // Once cards are selected this list stays empty, so only the buttons are lit.
    if (Manager().rules.lSelect.empty())
        for (const auto& card : Manager().hands[0].lHand) cards.push_back(card->object);
    TurnLight::Instance->Light(std::move(cards), std::move(buttons));
}

void CardHud::ShowBtnClick() {
    btnShow->object->SetActive(false);
    SendToTable<zivized::S_VIEW_CARDCNT>([](auto&) {});
}

void CardHud::HideShowBtnTime(float time) {
    // Three uses take showCardCnt from 3 to 0. delayShow only ends the pause that bShow marks and
    // gives no use back.
    --showCardCnt;
    bShow = false;
    HideShowBtn();
    Later(time, CALL(delayShow));
}

void CardHud::delayShow() {
    bShow = true;
    HideShowBtn();
}

void CardHud::ShowAuto() {
    const bool on = IsAuto();
    if (on) Manager().HandCardReturn();
    // Turning auto play on locks the hand at any time, but turning it off unlocks the cards only
    // while the table is playing.
    if (on || Table().IsPlaying()) Manager().hands[0].EnableHandCard(!on);
    Refresh();
    TableHud::ShowAuto();
}
