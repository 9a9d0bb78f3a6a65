/*
 * Builds and runs the controls around the cards and the lock on the chat button. Each check of the
 * lines arrives as an OrderChecked event, whose result is kept in `order_`, `settled_` and
 * `marked_`. Refresh then derives from these, the card manager and the shared game state what is
 * visible and usable, so a handler changes the state first and calls Refresh afterwards. The
 * countdown is separate: GameTimer starts it and OnFrame counts it down.
 */
#include "games/susun/ui/hud.h"

#include "app/popup/common/ticker.h"
#include "core/state/global_infos.h"
#include "core/text/global_functions.h"
#include "core/text/tables/card_table.h"
#include "core/text/tables/holdem.h"
#include "engine/motion/clip_player.h"
#include "games/susun/language.h"
#include "games/susun/table_sounds.h"
#include "games/table/hud/sound_setting.h"
#include "games/table/layers.h"
#include "games/table/room/packet_time.h"
#include "games/table/room/room_link.h"
#include "games/table/tournament/death_match.h"
#include "protocol/room/buttons.h"
#include "ui/anim/ruvo.h"

namespace {

// The first two are x positions, of the button column and of the marks beside the lines. The
// others are seconds: the time at which the bar is full, and the time from which it is gold.
constexpr float kColumn = 560, kMarks = -176, kFullBar = 50, kLate = 25;

void Tell(GAMELTEXTUIIDX text) { PANEL_GameScrollMessage::g_Instance->ShowMessage(TextOf(text), 3); }

}  // namespace

void Panel_Chat_05::ChatBtnClick() {
    if (Susun().MobileChat) return Tell(GAMELTEXTUIIDX::T_NONMOBILECHAT);
    TableChat::ChatBtnClick();
}

void Panel_Chat_05::Build() {
    // The base class makes the chat button, so it can be looked up only afterwards, by its
    // object's name. OnFrame uses the pointer unchecked and relies on a match.
    TableChat::Build();
    for (auto* button : object->AllBelow<Button>())
        if (button->object->name == "ChatBtnClick") m_pChatBtn = button;
    On<ArrangementSent>(&Panel_Chat_05::EmoticonBtnSet);
}

// Changes only the look of the chat button, so that a tap can say why the chat can't be opened.
void Panel_Chat_05::OnFrame() {
    const char* look = Susun().MobileChat ? "BTN_CHAT_OFF" : "BTN_CHAT";
    m_pChatBtn->SetSprites(look, look, look, "BTN_CHAT_OFF");
}

void UIManager_05::Build() {
    BuildCloth();
    {
        const auto in = In(Layer({}, TableLayer::kHud)->object);
        BuildMarks();
        BuildTimer();
        BuildButtons();
        m_sprRoundImg = Image({150, 215}, "", {300, 76}, "Susun");
        m_sprRoundImg->object->Add<ClipPlayer>();
        HideBanner();
        // Reads `banner_` when it runs, so a banner that is on display changes with the language.
        // With no banner the lookup is skipped.
        InEveryLanguage([this] { m_sprRoundImg->SetSprite(banner_.empty() ? "" : GetLanguage(banner_)); });
    }
    BuildDialogs();
    On<OrderChecked>(&UIManager_05::EnableRuleChecker);
    On<ArrangementSent>(&UIManager_05::OnSent);
    On<TournamentBegun>(&UIManager_05::ClearTitle);
    // Has to come last, since it touches the buttons, the marks and the hint built above.
    Refresh();
}

void UIManager_05::BuildButtons() {
    {
        const auto atEdge = In(Held({-1, -1}));
        BuildPhrases({-496, -78});
    }
    const auto atEdge = In(Held({1, 0}));
    m_objXepButton = ButtonAt({kColumn, 140}, GAMELTEXTUIIDX::T_XEPXONGBTN, CALL(XepBaiXongBtnClick), {136, 78});
    m_btnChangeLine = IconAt({kColumn, 52}, "ICON_SWAP", CALL(ChangeLineBtnClick));
    BuildAuto({kColumn, -36});
    BuildMenu({588, 310}, {-75, 0}, CALL(MuteBtnClick));
    panelMenu->AddVibration();
}

void UIManager_05::BuildCloth() {
    {
        const auto in = In(Layer({}, TableLayer::kCloth)->object);
        BG = Photo({}, {1600, 1200}, "Textures/TABLE_36");
        const auto atTop = In(Held({0, 1}));
        m_sprLogo = Image({112, 332}, "TITLEGAME_Susun", {208, 40}, "Susun");
        m_strRoomTitle = Text({112, 298}, 260, {}, Style::kLight);
        m_strRoomTitle->SetEffect(Style::kInk, 3);
    }
    const auto in = In(Layer({}, TableLayer::kSeats)->object);
    // Lies where the player's cards would be, and asks the player to wait for the next hand.
    m_sprWaitImage = Image(Places_05::kCards[0], "", {420, 60}, "Susun");
    m_sprWaitImage->object->SetActive(false);
    InEveryLanguage([this] { m_sprWaitImage->SetSprite(GetLanguage("waiting")); });
    const auto atEdge = In(Held({-1, -1}));
    BuildChatLines({-520, -312});
}

// A mark to the left of each line shows whether the line is in order. The label below the mark names the line's rank.
void UIManager_05::BuildMarks() {
    mRuleCheck = Group({});
    const auto in = In(mRuleCheck.get());
    for (int line = 0; line < kLines; ++line) {
        // The height of a line is that of its first slot: 0, 5 or 10.
        const float y = Places_05::Arranging(line * 5).y;
        m_RuleSet[line] = Image({kMarks, y + 22}, "LABEL_O", {44, 44}, "Susun");
        m_RuleSet[line]->object->name = "m_RuleSet" + std::to_string(line + 1);
        names_[line] = Paragraph({kMarks, y - 28}, {84, 48}, {}, {16, Style::kIvory, "bold"});
    }
    BuildWeak();
    spr_JokboImg = Image({165, 186}, "F_JSP14", {}, "SusunHands");
    // The picture may have another size in each language, so it is fitted again after every
    // change.
    InEveryLanguage([this] {
        spr_JokboImg->SetSprite(GetLanguage("F_JSP14"));
        spr_JokboImg->MakePixelPerfect();
    });
    spr_JokboImg->object->Add<ClipPlayer>();
}

// Builds the hint that says why the arrangement can't be confirmed yet.
void UIManager_05::BuildWeak() {
    constexpr Color kRed{1, 0.42f, 0.36f};
    // Frame and text share one group, so that ShowWeak can switch them together. Only the frame
    // moves to the weak line; the text keeps its place.
    weak_ = Group({});
    const auto in = In(weak_.get());
    weakLine_ = Image({}, "LINE_OVER", {612, 180}, "Susun");
    weakLine_->SetTint(kRed);
    Image({Places_05::kArranging.x - 37, 194}, "OUTCOME_LOSS", {440, 46}, "Winner");
    lbWeak = Text({Places_05::kArranging.x - 37, 195}, 410, {}, {24, Color::Hex(0xFFB39A), "bold"});
}

void UIManager_05::ShowWeak() {
    // A negative `weak` means that no line is too weak. The confirm button's visibility is read
    // too, so Refresh must set that button before it calls this.
    const bool weak = order_.weak >= 0 && !Susun()._bAuto && m_objXepButton->object->ActiveSelf();
    weak_->SetActive(weak);
    if (!weak) return;
    weakLine_->object->SetLocalPosition({Places_05::kArranging.x, Places_05::Arranging(order_.weak * 5).y});
    lbWeak->SetText(TextOf(order_.weak == kBackLine ? GAMELTEXTUIIDX::T_WEAKBACK : GAMELTEXTUIIDX::T_WEAKMIDDLE));
}

// The countdown stands in the free corner beside the front line.
void UIManager_05::BuildTimer() {
    m_objGameTimer = Group({404, 76});
    const auto in = In(m_objGameTimer.get());
    Image({}, "BAR_BACK", {108, 24});
    spr_GameTimeBarPress = Image({}, "BAR_FILL", {108, 24});
    spr_TimeCount = Image({0, 40}, "", {}, "Digits");
    m_objGameTimer->SetActive(false);
}

// Hides title and ante, because the tournament's text takes their place.
void UIManager_05::ClearTitle() {
    m_sprLogo->object->SetActive(false);
    m_strRoomTitle->object->SetActive(false);
}

void UIManager_05::SetRoom() { m_strRoomTitle->SetText(cGlobalFunctions::GetMoneyString(Susun().stAnte)); }

void UIManager_05::Refresh() {
    // While auto is on, the confirm button stays visible but can't be used, and the button that
    // swaps lines disappears. Confirming also needs lines in order and a final check that hasn't
    // been sent yet.
    const bool making = CardManager_05::Instance->IsArranging() && !Susun().recJokbo;
    m_objXepButton->object->SetActive(making);
    m_objXepButton->SetUsable(order_.IsInOrder() && settled_ && !Susun()._bAuto);
    m_btnChangeLine->object->SetActive(making && !Susun()._bAuto);
    mRuleCheck->SetActive(CardManager_05::Instance->IsArranging() && marked_);
    ShowWeak();
}

void UIManager_05::OnConfirmed() {
    // The marks stay hidden until the next check result sets this again.
    marked_ = false;
    Refresh();
}

// Shows the result of checking the lines.
void UIManager_05::EnableRuleChecker(const OrderChecked& checked) {
    // A result that comes in after the arranging would bring the marks back during the showdown,
    // so it is dropped.
    if (Susun().gStep > GAME_STEP_05::IS_MAKE_WAIT) return;
    order_ = checked.order;
    settled_ = checked.final;
    marked_ = true;
    for (int line = 0; line < kLines; ++line) {
        m_RuleSet[line]->SetSprite(order_.right[line] ? "LABEL_O" : "LABEL_X");
        // The texts that name the ranks go from the highest down to the high card.
        constexpr int kHighCard = static_cast<int>(LTEXTHOLDEMIDX::T_JOKBO_TOP);
        // Ranks count up while the texts run down, hence the subtraction: rank 0 gives T_JOKBO_TOP
        // itself, rank 3 the text three entries before it.
        names_[line]->SetText(TextOf(static_cast<LTEXTHOLDEMIDX>(kHighCard - order_.ranks[line])));
        names_[line]->SetTint(order_.right[line] ? Style::kIvory : Color::Hex(0xFF9D7A));
    }
    // Read before the sign is switched, so that its clip plays only when it appears and not at
    // every further check.
    const bool shown = spr_JokboImg->object->ActiveSelf();
    spr_JokboImg->object->SetActive(order_.dragon);
    if (order_.dragon && !shown) spr_JokboImg->object->Get<ClipPlayer>()->Play("SpecialJokbo");
    Refresh();
}

// Disables the confirm button.
void UIManager_05::OnSent() {
    // The button stays disabled until a later check comes in as final, so one arrangement isn't
    // sent twice from here.
    settled_ = false;
    Refresh();
}

void UIManager_05::XepBaiXongBtnClick() { CardManager_05::Instance->OnSeletDown(); }
void UIManager_05::MuteBtnClick() { SoundSetting::GetInstance()->Show(); }
void UIManager_05::ChangeLineBtnClick() { CardManager_05::Instance->ChangeLine(); }

void UIManager_05::AutoBtnClick() {
    // In a death match auto can't be switched by hand; the player gets a message instead.
    if (cGlobalInfos::IsDeathMatch()) return Tell(GAMELTEXTUIIDX::T_NONAUTOMSG);
    AskForAuto();
}

void UIManager_05::AutoSet(bool onoff) {
    // Without a real change nothing may be touched, or the player's card selection would be reset
    // for no reason.
    if (onoff == IsAuto()) return;
    TakeAuto(onoff);
    CardManager_05& cards = *CardManager_05::Instance;
    cards.CardClickReset();
    if (!onoff) cards.StopAuto();
    cards.SetPlayerCardCol(!onoff && cards.IsArranging());
    cards.UpdateRuleCheck();
    Refresh();
}

void UIManager_05::LogoStart() {
    // Ends a fade that is still running, so that two of them don't pull at the same alpha.
    logo_.Stop();
    logo_ = Start(RuvoCoroutines::AlphaChange(m_sprLogo, 0.3f, 1, true, 1));
}

void UIManager_05::GameTimer(float time) {
    if (time <= 0) return StopTimer();
    // The packet may have waited in the queue, and that time is already gone: 50 seconds with 2
    // waited start at 48. If nothing is left, the countdown starts at 0 and ends in the next
    // frame.
    left_ = std::max(time - PacketTime::Waited(), 0.f);
    begun_ = Clock::Frame();
    m_objGameTimer->SetActive(true);
    ShowTime(left_);
}

void UIManager_05::StopTimer() {
    left_ = 0;
    m_objGameTimer->SetActive(false);
}

void UIManager_05::OnFrame() {
    TableHud::OnFrame();
    // The frame in which the countdown began is skipped, because the time passed in it lies before
    // the start.
    if (!m_objGameTimer->ActiveSelf() || begun_ == Clock::Frame()) return;
    left_ -= Clock::Passed();
    if (left_ > 0) return ShowTime(left_);
    // Only a countdown that runs out gets here. StopTimer alone, as called by GameTimer(0), makes
    // no sound.
    if (!bRoundstart) Announce(SOUNDIDX_05::GS_E_TIMEREND);
    StopTimer();
}

void UIManager_05::ShowTime(float left) {
    constexpr float kCounted = 10, kShaking = 4;
    // Above 25 seconds the bar has its normal look, above 10 it is gold, and from 10 down it is
    // red.
    spr_GameTimeBarPress->SetSprite(left > kLate ? "BAR_FILL" : left > kCounted ? "BAR_FILL_GOLD" : "BAR_FILL_RED");
    // With 25 seconds left the bar is half full; above 50 it just stays full.
    spr_GameTimeBarPress->SetFill(Sprite::Fill::kHorizontal, std::min(left / kFullBar, 1.f));
    // Digits appear for the last 10 seconds, rounded up: 9.3 shows 10 and 0.4 shows 1. Exactly
    // 10.0 would give 11, so the number is capped.
    spr_TimeCount->SetSprite(left > kCounted ? ""
                                             : "Num_Timer_" + std::to_string(std::min(static_cast<int>(left) + 1, 10)));
    spr_TimeCount->MakePixelPerfect();
    // In the last 4 seconds the timer swings between -5 and 5 degrees, once every 0.2 seconds. A
    // `beat` of 0 gives -5, 0.05 gives 0 and 0.1 gives 5; then it swings back.
    const float beat = std::fmod(left, 0.2f);
    m_objGameTimer->SetAngleZ(left > kShaking ? 0 : std::min(beat, 0.2f - beat) * 100 - 5);
}

void UIManager_05::WaitImageOn(bool on) {
    // Stops an earlier blinking first, so that repeated calls don't leave two loops running on the
    // same image.
    waiting_.Stop();
    m_sprWaitImage->object->SetActive(on);
    if (on) waiting_ = Start(RuvoCoroutines::AlphaOnOffLoop(m_sprWaitImage, 1, 1, true, true, 0));
}

void UIManager_05::ShowBanner(const std::string& sprite, const char* clip) {
    // The name is kept without its language, so that the callback in Build can look it up again.
    banner_ = sprite;
    m_sprRoundImg->SetSprite(GetLanguage(sprite));
    m_sprRoundImg->object->SetActive(true);
    m_sprRoundImg->object->Get<ClipPlayer>()->Play(clip);
}

void UIManager_05::HideBanner() {
    banner_.clear();
    m_sprRoundImg->object->SetActive(false);
}
