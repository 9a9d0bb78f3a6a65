/*
 * Lays out the domino table's displays and runs their animations. Build puts the cloth parts in
 * the seat layer and the rule, die and menus in the layer for controls. ShowRoom later fills in
 * the ante and switches on the parts that the room's rule needs. The boneyard's counter follows
 * the DeckCounted announcement, while other displays change when a method is called. A throw runs
 * through DiceAnimation, which waits for Throw, shows the result and ends in ShowDice, so the die
 * finishes in the same state as one that was placed without a throw.
 */
#include "games/domino/ui/hud.h"

#include "core/store/config.h"
#include "core/text/global_functions.h"
#include "core/text/language.h"
#include "core/text/tables/domino.h"
#include "core/text/tables/holdem.h"
#include "games/domino/sounds.h"
#include "games/domino/timers.h"
#include "games/table/layers.h"
#include "games/table/tournament/death_match.h"
#include "ui/anim/cc.h"
#include "ui/anim/over.h"
#include "ui/anim/ruvo.h"

namespace {

// The plate for the mission, the resting die and the light behind it share kDie, so they have to
// move together.
constexpr Vec2 kDeck{560, 203}, kDie{466, 300};
// The die is thrown at scale 1 and rests at this one, so its 130 units become 78 on the plate.
constexpr float kDieRests = 0.6f;

void SetLooks(const Ref<Button>& button, const std::string& sprite) {
    button->SetSprites(sprite, sprite + "_OVER", sprite + "_OVER", sprite);
}

}  // namespace

void UIManager_37::Build() {
    {
        // These parts lie on the cloth, so that bones and coins fly over them.
        const auto in = In(Layer({}, TableLayer::kSeats)->object);
        BuildDeck();
        BuildOwnPoints();
        BuildWaiting();
        const auto atEdge = In(Held({-1, 1}));
        BuildRoom();
        BuildChatLines({-520, 218});
    }
    {
        const auto in = In(Layer({}, TableLayer::kHud)->object);
        BuildRule();
        BuildDice();
        BuildMenus();
        // The white sheet starts fully transparent, and EarthQuake raises its alpha for the flash.
        m_WhiteBG = Image({}, "WALL", {1800, 1200});
        m_WhiteBG->SetColor({1, 1, 1, 0});
    }
    BuildDialogs();
}

void UIManager_37::BuildMenus() {
    {
        const auto atEdge = In(Held({-1, 1}));
        BuildPhrases({-504, -10});
    }
    {
        const auto atFoot = In(Held({1, -1}));
        BuildAuto({584, -304});
    }
    const auto atEdge = In(Held({1, 0}));
    BuildMenu({590, 310}, {-75, 0}, CALL(MuteBtnClick));
    panelMenu->AddVibration();
    colorBtn_ = panelMenu->AddItem("bt_color", CALL(OnColorClick));
    // Needs colorBtn_, so it has to come after the item was added.
    ShowSettings();
}

void UIManager_37::BuildRoom() {
    constexpr Vec2 kTitle{224, 43};
    spr_title = Image({-516, 328}, "TITLEGAME_Domino", kTitle, "Domino");
    {
        const auto inTitle = In(spr_title->object);
        // The lit picture is a child of the title with the same size, so it covers the title
        // exactly and disappears with it in ClearTitle.
        m_sprLogoChange = Image({}, "TITLEGAME_Domino_OVER", kTitle, "Domino");
        m_sprLogoChange->SetAlpha(0);
    }
    m_lbRoomAnti = Text({-500, 290}, 260, {}, Style::kLight);
    m_lbRoomAnti->SetEffect(Style::kInk, 3);
    On<TournamentBegun>(&UIManager_37::ClearTitle);
}

void UIManager_37::BuildWaiting() {
    m_sprWaitImage = Group({34, -272});
    const auto in = In(m_sprWaitImage.get());
    Image({}, "PLATE_DARK", {480, 64});
    waiting_ = Text({}, 440, LTEXTHOLDEMIDX::M_GAMEWAIT, Style::kLight);
    ShowWaitImage(false);
}

// Hides title and ante, because a tournament shows its ante and round there.
void UIManager_37::ClearTitle() {
    spr_title->object->SetActive(false);
    m_lbRoomAnti->object->SetActive(false);
}

void UIManager_37::BuildDeck() {
    m_pDominoCount = Group(kDeck);
    const auto in = In(m_pDominoCount.get());
    Image({}, "PLATE_DARK", {118, 62});
    Image({-32, 0}, "b0", {22, 44}, "Bones");
    m_sprBoneCount10 = Image({8, 0}, "", {26, 38}, "Digits");
    m_sprBoneCount1 = Image({}, "", {26, 38}, "Digits");
    On<DeckCounted>(&UIManager_37::BoneCountSet);
    // Both digits were made without a sprite or a final position, so this call gives them a valid
    // state before the first count is announced.
    BoneCountSet({0});
}

void UIManager_37::BuildOwnPoints() {
    m_pMyBoneCount = Group({-420, -320});
    const auto in = In(m_pMyBoneCount.get());
    Image({}, "PLATE_DARK", {74, 52});
    m_sprMyBoneCount10 = Image({-13, 0}, "", {26, 38}, "Digits");
    m_sprMyBoneCount1 = Image({}, "", {26, 38}, "Digits");
    // The plate stays hidden until MyBoneCountSet has points to show.
    m_pMyBoneCount->SetActive(false);
}

// Adds up both halves of the bones in hand 0. The bones 6-5 and 3-0 make 14, shown as
// "BoneCount_1" and "BoneCount_4". Below 10 the first digit is blank and the second moves to the
// middle of the plate. An empty hand shows 0.
void UIManager_37::MyBoneCountSet() {
    int points = 0;
    for (const auto& bone : CardManager_37::Instance->hands[0]) points += bone->bone.nFIRST + bone->bone.nSECOND;
    m_pMyBoneCount->SetActive(true);
    m_sprMyBoneCount10->SetSprite(points > 9 ? "BoneCount_" + std::to_string(points / 10 % 10) : "");
    m_sprMyBoneCount1->SetSprite("BoneCount_" + std::to_string(points % 10));
    m_sprMyBoneCount1->object->SetLocalPosition({points > 9 ? 12.f : 0.f, 0});
}

void UIManager_37::BuildRule() {
    m_pMissionInfo = Group(kDie);
    const auto in = In(m_pMissionInfo.get());
    Image({0, -10}, "PLATE_DARK", {124, 112});
    missionRule_ = Group({});
    {
        const auto inMission = In(missionRule_.get());
        auto* mission = Image({0, -50}, "", {104, 27}, "Domino");
        InEveryLanguage(
            [mission = Ref(mission)] { mission->SetSprite(cGlobalFunctions::SetImageLanguage("LABEL_MISSION")); });
    }
    passRule_ = Group({});
    // Opened after the mission's block has ended, so that the pictures below belong to passRule_
    // and are switched together with it.
    const auto inPass = In(passRule_.get());
    auto* pass = Image({0, 16}, "", {104, 38}, "Domino");
    InEveryLanguage([pass = Ref(pass)] { pass->SetSprite(InLanguage("PASS_", Ending::kFigure)); });
    Image({-24, -34}, "GLYPH_MINUS", {26, 26});
    Image({14, -34}, "COIN", {44, 44});
}

void UIManager_37::BuildDice() {
    constexpr Vec2 kBurst{40, 40}, kGlow{150, 150};
    // Made before the die, so that the light lies behind it.
    m_sprDice9Img = Image(kDie, "LIGHT_EFFECT_0", kGlow, "Jackpot");
    m_sprDice9Img->SetAlpha(0);
    for (auto& burst : m_sprDiceEff) {
        burst = Image({}, "LIGHT_EFFECT_0", kBurst, "Jackpot");
        burst->SetAlpha(0);
    }
    m_sprDice = Image(kDie, "", {130, 130}, "Domino");
    ShowDice(-1);
}

void UIManager_37::ShowRoom() {
    using enum DOMINOLTEXTUIIDX;
    // The order must follow emRULE_37 from 1 on: rule 1 takes entry 0, T_DRAW, and rule 4 takes
    // entry 3, T_PASSPAY.
    static constexpr DOMINOLTEXTUIIDX kRules[] = {T_DRAW, T_BLOCK, T_MISSION, T_PASSPAY};
    static_assert(!IsRule(emRULE_37(std::size(kRules) + 1)), "a rule has no name");
    InEveryLanguage([this] {
        // Rule and ante are read inside the function, so a later change of language writes the
        // text from the room's current values. An ante of 0 leaves the text empty.
        const emRULE_37 rule = Domino().nRULE1;
        const std::string name = IsRule(rule) ? TextOf(kRules[static_cast<int>(rule) - 1]) : "";
        m_lbRoomAnti->SetText(Domino().stAnte ? cGlobalFunctions::GetMoneyString(Domino().stAnte) + "   [FFE63C]" + name
                                              : "");
    });
    using enum emRULE_37;
    const bool mission = Domino().Has(DRAW_MISSION), pass = Domino().Has(BLOCK_PANALTY);
    m_pDominoCount->SetActive(HasDeck(Domino().nRULE1));
    // One plate serves both features, so it is shown if either applies, and the two groups on it
    // are switched separately.
    m_pMissionInfo->SetActive(mission || pass);
    missionRule_->SetActive(mission);
    passRule_->SetActive(pass);
}

void UIManager_37::LogoStart(float time) {
    // Stops a show that is still running, so that two routines don't change the same alpha. The
    // time is halved because LightTitle passes it on twice: 3 seconds become two parts of 1.5.
    lighting_.Stop();
    lighting_ = Start(LightTitle(time / 2));
}

Routine UIManager_37::LightTitle(float time) {
    co_await RuvoCoroutines::AlphaMinOnOffLoop(m_sprLogoChange, 0.5f, time, time, true, false, 1);
    m_sprLogoChange->SetAlpha(0);
}

// Splits the count into two digits: 14 shows 1 at x 8 and 4 at x 32. A count below 10 leaves the
// tens blank and puts its digit at 20, midway between the two places.
void UIManager_37::BoneCountSet(const DeckCounted& deck) {
    const bool tens = deck.count > 9;
    const auto digit = [](int value) { return "draw_num_" + std::to_string(value % 10); };
    m_sprBoneCount10->SetSprite(tens ? digit(deck.count / 10) : "");
    m_sprBoneCount1->SetSprite(digit(deck.count));
    m_sprBoneCount1->object->SetLocalPosition({tens ? 32.f : 20.f, 0});
}

void UIManager_37::ShowDice(int number) {
    m_sprDice->object->SetActive(number >= 0);
    // Sprites from "dice_10" on are the results, while the lower numbers up to 8 are the frames of
    // the throw. For -1 the name doesn't matter, because the die is hidden.
    m_sprDice->SetSprite("dice_" + std::to_string(number + 10));
    m_sprDice->object->SetLocalPosition(kDie);
    m_sprDice->object->SetLocalAngles({});
    m_sprDice->object->SetLocalScale({kDieRests, kDieRests, 1});
}

// Moves the die from kFrom to the middle in a straight line and adds a bounce that shrinks to
// nothing. At half time the frame is 4, the line is at {-210, 130} and the bounce adds about 78 to
// the height.
Routine UIManager_37::Throw(float time) {
    constexpr int kFrames = 8;
    constexpr Vec2 kFrom{-420, 260};
    // Starts at -1 so that frame 0 counts as a new one.
    int shown = -1;
    co_await Over(GroupTimers(Timers_37::kSetMissioneList)(time), [&](float share) {
        const int frame = std::min(static_cast<int>(share * kFrames), kFrames);
        const float bounce = std::abs(std::sin(share * 9)) * (1 - share) * 160;
        m_sprDice->object->SetLocalPosition(kFrom * (1 - share) + Vec2{0, bounce});
        // The position changes with each call, but sprite, sound and flash are due just once per
        // frame.
        if (std::exchange(shown, frame) == frame) return;
        m_sprDice->SetSprite("dice_" + std::to_string(frame));
        // Frames 4, 6 and 8 touch the cloth and use flashes 0, 1 and 2. Frame 8 comes when the
        // share reaches 1, and it has the closing sound.
        if (frame < 4 || frame % 2) return;
        Announce(frame == kFrames ? SOUNDIDX_37::E_DiceFinish : SOUNDIDX_37::E_DicePing);
        Bounce(m_sprDiceEff[frame / 2 - 2]);
    });
}

void UIManager_37::Bounce(const Ref<Sprite>& burst) {
    const GroupTimers timer("AniSpriteEnd");
    // Copies the die's place at the moment of the hit, so the flash stays there while the die
    // moves on. Both have the same parent, so local positions match.
    burst->object->SetLocalPosition(m_sprDice->object->LocalPosition());
    CC::Scale(burst, {1, 1, 1}, {5, 5, 1}, timer(0.5f));
    CC::AlphaTween(burst, 1, 0, timer(0.5f));
}

void UIManager_37::GlowDie(float time) {
    CC::AlphaPingPongTween(m_sprDice9Img, 1, GroupTimers(Timers_37::kMissionMove)(time));
}

Routine UIManager_37::DiceAnimation(float delay, int number) {
    using enum EM_TIME_37;
    const GroupTimers timer(Timers_37::kSetMissioneList);
    co_await Delay(timer(delay));
    m_sprDice->object->SetActive(true);
    // ShowDice leaves the die at its resting scale, so it has to be enlarged again before a throw.
    m_sprDice->object->SetLocalScale({1, 1, 1});
    co_await Throw(SecondsOf(MISSION_THROW_DICE));
    m_sprDice->SetSprite("dice_" + std::to_string(number + 10));
    co_await Delay(timer(SecondsOf(MISSION_SHOW_DICE)));
    Announce(SOUNDIDX_37::E_Jackpot_mark_Centermove);
    const float back = SecondsOf(MISSION_RETURN_DICE);
    // Turning and shrinking aren't awaited; they run beside the move below, which takes equally
    // long. 720 degrees are two full turns, so the die arrives upright and ShowDice can reset its
    // angles without a visible jump.
    CC::Rotation(m_sprDice, {}, {0, 0, 720}, timer(back));
    CC::Scale(m_sprDice, {kDieRests, kDieRests, 1}, timer(back));
    co_await CC::MoveLocal(m_sprDice, kDie, timer(back), Curve::Smooth());
    ShowDice(number);
    CC::AlphaTween(m_sprDice9Img, 1, 0, timer(back));
}

void UIManager_37::ShowWaitImage(bool on) {
    m_sprWaitImage->SetActive(on);
    // Stopping first keeps a repeated call from starting a second blinking loop on the same label.
    blinking_.Stop();
    if (on) blinking_ = Start(RuvoCoroutines::AlphaOnOffLoop(waiting_, 1, 1, true, true, 1));
}

void UIManager_37::SidePopupOff() {
    Announce(SidePopupOpened{});
    ProfilePanel::Instance->UserInfoPanleOff();
    GuidePanel::Instance->OnClose();
    // The check keeps a menu that is already closed out of this.
    if (panelMenu->IsOpen()) panelMenu->OnMenu();
}

// Shakes the parent of this object and flashes white, both fading out together. Half way through,
// the white has an alpha of 0.4 and the reach is 4.5 instead of 9.
Routine UIManager_37::EarthQuake() {
    constexpr float kTime = 0.3f, kReach = 9;
    const Ref<Object> table = object->Parent();
    co_await Over({"EarthQuake", kTime}, [&](float share) {
        m_WhiteBG->SetAlpha((1 - share) * 0.8f);
        if (table) table->SetLocalPosition(Vec2{std::sin(share * 40), std::cos(share * 33)} * (kReach * (1 - share)));
    });
    // Puts the table back at its origin once the shaking is over.
    if (table) table->SetLocalPosition({});
}

void UIManager_37::ShowAuto() {
    TableHud::ShowAuto();
    // The hand is reset and the choice dropped just when automatic play is on; switching it off
    // leaves them as they are.
    if (!IsAuto()) return;
    CardManager_37::Instance->BoneReSet();
    CardManager_37::Instance->DropChoice();
}

void UIManager_37::ShowSettings() {
    SetLooks(colorBtn_, Config::getInt(CONFIGIDX::BONE_COLOR) ? "bt_color" : "bt_color_black");
}

void UIManager_37::MuteBtnClick() { SoundSetting::GetInstance()->Show(); }

void UIManager_37::OnColorClick() {
    // The setting works as a switch: 0 becomes 1 and other values become 0. It is stored before
    // ShowSettings, which reads it back to choose the button's sprites.
    Config::setInt(CONFIGIDX::BONE_COLOR, !Config::getInt(CONFIGIDX::BONE_COLOR));
    ShowSettings();
    Announce(BoneColorChanged{});
}
