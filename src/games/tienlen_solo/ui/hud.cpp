#include "games/tienlen_solo/ui/hud.h"

#include "core/text/tables/tienlen_solo.h"
#include "games/table/hud/table_chat.h"
#include "games/table/layers.h"

namespace {

using enum LTEXTTIENLENSOLOIDX;

// The x of the play buttons near the player's thumb, of the buttons to the left of the hand, and of the chat lines
// above it. A full hand with raised cards reaches from x = -361 to 521, and up to y = -122.
constexpr float kThumb = 579, kLeft = -418, kChatLines = -280;
constexpr Vec2 kPlay{98, 90}, kSort{98, 72}, kQuickPitch{82, 80};
constexpr Style::Press kWords{"BTN_IVORY", {24, Style::kInk, "bold"}};
constexpr int kCaption = 78;  // width of the words on the buttons for sorting and passing

CardManager_02& Manager() { return *CardManager_02::Instance; }
const CardHand& OwnHand() { return Manager().hands[0]; }

}  // namespace

void UIManager_02::Build() {
    {
        const auto in = In(Layer({}, TableLayer::kSeats)->object);
        BuildChatLines({kChatLines, -92});
    }
    {
        const auto in = In(Layer({}, TableLayer::kHud)->object);
        BuildHandButtons();
        BuildPhrases({kChatLines, 158});
        const auto atEdge = In(Held({1, 0}));
        BuildTurnButtons();
        BuildMenu({592, 312}, {0, -80});
    }
    BuildDialogs();
    BuildQuestions();
    On<SelectionChanged>(&UIManager_02::Refresh);
    On<HandChanged>(&UIManager_02::HideShowBtn);
    On<ThrowWanted>(&UIManager_02::ThrowBtnClick);
    On<SortOrReturnAsked>(&UIManager_02::SortBtnClick);
    On<NobodyPlays>(&UIManager_02::OnNobodyPlays);
}

void UIManager_02::BuildTurnButtons() {
    btnThrow = ButtonAt({kThumb, -181}, T_BTN_THROW, CALL(ThrowBtnClick), kPlay);
    btnPass = ButtonAt({kThumb, -303}, T_BTN_PASS, CALL(PassBtnClick), kPlay, Style::kIvoryButton);
    CaptionOf(btnPass.get())->SetWidth(kCaption);
    // Three in a row, so that they keep clear of the plays on the table.
    for (int i = 0; i < static_cast<int>(quickBtn.size()); ++i) {
        const Vec2 at{kThumb + 10 - kQuickPitch.x * static_cast<float>(2 - i % 3),
                      -14 - kQuickPitch.y * static_cast<float>(i / 3)};
        quickBtn[i] = IconAt(at, "QUICK_" + std::to_string(i), CALL(QuickBtnClick, i), {78, 72}, "Zivized");
    }
}

void UIManager_02::BuildHandButtons() {
    btnSort = ButtonAt({kLeft, -312}, T_BTN_SORT, CALL(SortBtnClick), kSort, Style::kIvoryButton);
    CaptionOf(btnSort.get())->SetWidth(kCaption);
    btnReturn = IconAt({kLeft, -235}, "BTN_RETURN", CALL(ReturnBtnClick), {}, "Zivized");
    BuildAuto({kLeft, -156});
    btnShow = ButtonAt({-140, -254}, T_BTN_SHOWCARD, CALL(ShowBtnClick), {168, 72}, kWords);
    BuildWaitNotice();
}

void UIManager_02::OnStart() {
    using enum BTN_IDX_01;
    buttons_.Name({BTN_MENU, BTN_EXIT}, panelMenu->menuBtn.get());
    buttons_.Name({BTN_SOUND_ON, BTN_SOUND_OFF}, panelMenu->btnMute.get());
    buttons_.Name({BTN_MENU_END, BTN_AUTO_CANCEL}, nullptr);
    buttons_.Name({BTN_EMO_CHAT}, TableChat::Instance->button.get());
    buttons_.Name({BTN_AUTO_SET}, btnAuto.get());
    buttons_.Name({BTN_SORT}, btnSort.get());
    buttons_.Name({BTN_PASS}, btnPass.get());
    buttons_.Name({BTN_REG}, btnThrow.get());
    Refresh();
}

bool UIManager_02::MayPlay() const { return !IsAuto() && OwnHand()._bIs_Turn; }

void UIManager_02::EnableReg() {
    const bool on = MayPlay();
    btnThrow->object->SetActive(on);
    for (const auto& button : quickBtn) button->object->SetActive(on);
    LightTurn(on, {btnThrow->object, btnPass->object});
    if (!on) return;
    CHECK_ZIVIZED_02& rules = Manager()._check_zivized;
    btnThrow->SetUsable(rules.is_Regist(rules.lSelect));
    rules._checkFiveCard(FacesOf(OwnHand().lHand));
    for (size_t i = 0; i < quickBtn.size(); ++i) quickBtn[i]->SetUsable(!rules.jokboList[i].empty());
}

void UIManager_02::EnablePass() {
    btnPass->object->SetActive(MayPlay());
    btnPass->SetUsable(Manager().checkPattern());  // a player who leads a trick can't pass
}

void UIManager_02::EnableSortBtn() {
    for (const auto& button : {btnSort, btnReturn}) {
        button->object->SetActive(!OwnHand().lHand.empty() && Table().gStep < GAME_STEP_ZIVIZED::IS_OPEN);
        button->SetUsable(!IsAuto() && Table().IsPlaying());
    }
}

void UIManager_02::HideShowBtn() { btnShow->object->SetActive(!IsAuto() && MayShowCount()); }

void UIManager_02::EndTurn() {
    Player_02::players[0]->SetCount();
    CardHud::EndTurn();
    Refresh();
}

void UIManager_02::SortBtnClick() {
    Manager().HandCardReturn();
    Manager().SortHand(SORT_STATE::SORT_SWAP, Manager().hands[0].lHand, true);
    Refresh();
}

void UIManager_02::ReturnBtnClick() { Manager().HandCardReturn(); }

// Raises a combination from the rules' list `num`. Repeated presses go through the whole list.
void UIManager_02::QuickBtnClick(int num) {
    Manager().HandCardReturn();
    const auto& list = Manager()._check_zivized.jokboList[num];
    if (list.empty()) return;
    const CardList cards = list[quickCnt[num]++ % list.size()].cards;
    for (const CardFace& face : cards)
        if (Card* card = Manager().hands[0].Find(face)) card->CardUp();
}

// Auto play takes over until the player can leave.
void UIManager_02::OnNobodyPlays() {
    if (IsAuto()) return;
    ToggleAuto();
    if (!IsLeaving()) AskToLeave();  // a second request would take the first one back
}
