/*
 * Builds a menu whose items rest at the place of the button that opens it and slide out in the
 * order they were added. OnMenu flips bMenuOn and then brings depth, plate, captions and positions
 * into line with it. A tap on an item runs its action and then OnMenu, so choosing something
 * closes the menu. The switches keep no state here: ShowSettings picks their pictures from Config,
 * and so has to run after each change.
 */
#include "games/table/hud/side_menu.h"

#include <algorithm>
#include <cmath>

#include "core/state/global_infos.h"
#include "core/state/screen_manager.h"
#include "core/store/config.h"
#include "core/text/tables/card_table.h"
#include "engine/device/device.h"
#include "engine/device/window.h"
#include "games/table/hud/table_sound.h"
#include "games/table/layers.h"
#include "ui/anim/ruvo.h"

namespace {

constexpr int kOnTop = 100;

constexpr std::pair<std::string_view, GAMELTEXTUIIDX> kNames[]{
    {"BTN_EXIT", GAMELTEXTUIIDX::T_MENU_EXIT},        {"BTN_STANDUP", GAMELTEXTUIIDX::T_MENU_STANDUP},
    {"BTN_GUIDE", GAMELTEXTUIIDX::T_MENU_GUIDE},      {"BTN_HISTORY", GAMELTEXTUIIDX::T_MENU_HISTORY},
    {"BTN_SOUND", GAMELTEXTUIIDX::T_SOUNDPOPUPTITLE}, {"BTN_VOICE", GAMELTEXTUIIDX::T_MENU_VOICE},
    {"BTN_VIBRATE", GAMELTEXTUIIDX::T_MENU_VIBRATE},  {"BTN_FULL", GAMELTEXTUIIDX::T_MENU_SCREEN},
    {"bt_color", GAMELTEXTUIIDX::T_MENU_COLOR}};

bool IsOn(int setting) { return Config::getInt(setting) == 1; }

void Show(const Ref<Button>& button, const std::string& sprite) {
    // Null is normal here, since each table adds only the switches it wants.
    if (button) button->SetSprites(sprite, sprite + "_OVER", sprite + "_OVER", sprite);
}

}  // namespace

void SideMenu::Build() {
    panel_ = object->Add<Panel>();
    panel_->SetDepth(TableLayer::kHud);
    panel_->SetSortingOrder(kOnTop);  // above everything else in its layer
    menuBtn = IconAt({}, "BTN_TOGGLE", CALL(OnMenu), {}, "Table");
    // Keeps this button in front of the items that rest beneath it, both for the eye and for taps.
    menuBtn->object->Get<Sprite>()->SetDepth(kOnTop);
    menuBtn->object->Get<Collider>()->SetDepth(kOnTop);
    // Inside the menu's button, so that a server that hides the button hides the whole menu.
    const auto in = In(menuBtn->object);
    plate_ = Image({}, "SEAT_PAD", {}, "Table");
    plate_->object->SetActive(false);
}

Button* SideMenu::AddItem(std::string_view sprite, Call onClick) {
    // Must be read before the next statement moves onClick away.
    const std::string name = onClick.Name();
    const auto act = [this, onClick = std::move(onClick)] {
        onClick();
        // OnMenu toggles, so an action that closed the menu itself would make this call open it
        // again.
        OnMenu();
    };
    const auto in = In(menuBtn->object);
    Button* item = IconAt({}, sprite, Call(this, name, act), {}, "Table");
    items_.push_back(item);
    Name(*item, sprite);
    return item;
}

void SideMenu::Name(const Button& item, std::string_view sprite) {
    const auto* name = std::ranges::find(kNames, sprite, &std::pair<std::string_view, GAMELTEXTUIIDX>::first);
    // A sprite that isn't in kNames gets no caption.
    if (name == std::end(kNames)) return;
    // As a child of its item, the caption slides along with it.
    const auto in = In(item.object);
    const Style::Type type{16, Style::kIvory, "bold"};
    names_.push_back(IsRow() ? Text({0, -49}, 74, name->second, type)
                             : Text({-46, 0}, 92, name->second, Style::Right({18, Style::kIvory, "bold"})));
    names_.back()->object->SetActive(false);
}

void SideMenu::AddSettings(const Call& soundWindow) {
    btnMute = AddItem("BTN_SOUND", soundWindow ? soundWindow : CALL(muteBtnClick));
    if (!soundWindow) btnMuteVoice = AddItem("BTN_VOICE", CALL(muteVoiceBtnClick));
    if (!cGlobalInfos::IsPlatformMobile()) m_BtnScreen = AddItem("BTN_FULL", CALL(OnScreen));
}

void SideMenu::AddVibration() { vibrateBtn = AddItem("BTN_VIBRATE", CALL(VibrateBtnClick)); }

void SideMenu::OnStart() { ShowSettings(); }

void SideMenu::ShowSettings() {
    // Without a voice switch the sound button stands for both settings, so with effects off and
    // voices on it still shows BTN_SOUND.
    const bool voices = IsOn(CONFIGIDX::SOUND_VOICE), sounds = IsOn(CONFIGIDX::SOUND_EFF) || (!btnMuteVoice && voices);
    Show(btnMute, sounds ? "BTN_SOUND" : "BTN_SOUND_OFF");
    Show(btnMuteVoice, voices ? "BTN_VOICE" : "BTN_VOICE_OFF");
    Show(vibrateBtn, IsOn(CONFIGIDX::VIBRATE) ? "BTN_VIBRATE" : "BTN_VIBRATE_OFF");
    Show(m_BtnScreen, IsOn(CONFIGIDX::FULL_SCREEN) ? "BTN_FULL" : "BTN_MINI");
}

void SideMenu::OnMenu() {
    bMenuOn = !bMenuOn;
    // At some tables the menu opens over the jackpot's plate.
    panel_->SetDepth(bMenuOn ? TableLayer::kJackpot + 1 : TableLayer::kHud);
    ShowSettings();
    ShowPlate();
    // Slides from an earlier tap must stop first, or two would pull one item to different places.
    // The new ones start from the current position, so a quick second tap turns the items round
    // midway.
    for (Running& move : std::exchange(moving_, {})) move.Stop();
    for (const auto& name : names_) name->object->SetActive(bMenuOn);
    float place = 0;
    for (const auto& button : items_) {
        Object* item = button->object;
        // Skipped before `place` is raised, so a hidden item leaves no gap: with a step of {80, 0}
        // and the second of three hidden, the others go to 80 and 160.
        if (!item->ActiveSelf()) continue;
        const Vec3 to = bMenuOn ? Vec3(step_ * ++place) : Vec3();
        moving_.push_back(Start(RuvoCoroutines::ObjMove(item, 0.3f, item->LocalPosition(), to)));
    }
}

void SideMenu::ShowPlate() {
    constexpr float kAround = 92, kRowNames = 18, kColumnNames = 96;
    const auto shown = std::ranges::count_if(items_, [](const auto& item) { return item->object->ActiveSelf(); });
    const Vec2 way = step_ * static_cast<float>(shown);
    plate_->object->SetActive(bMenuOn);
    // In a taller window the menu lies further above the table, where a long background would cut faces in half.
    const float taller = UIRoot::Current()->VisibleSize().y - 720;
    // A rowFoot of 60 in a window 740 high leaves 60 - 20 = 40; the names' 18 is the least. In a
    // column the extra space lies to the left, where the captions are.
    const Vec2 names = IsRow() ? Vec2{0, std::max(kRowNames, rowFoot - taller)} : Vec2{kColumnNames, 0};
    // Three items with a step of {80, 0} and names of {0, 18} give a centre of {120, -9} and a
    // size of 332 by 110.
    plate_->object->SetLocalPosition((way - names) * 0.5f);
    plate_->SetSize(static_cast<int>(std::abs(way.x) + kAround + names.x),
                    static_cast<int>(std::abs(way.y) + kAround + names.y));
}

void SideMenu::OnFrame() {
    const auto touched = [](const Ref<Button>& button) { return button->GetState() != Button::State::kNormal; };
    // Presses on the menu's own buttons are left out because their clicks call OnMenu themselves;
    // a second call would undo the first.
    if (bMenuOn && Input::Down() && !touched(menuBtn) && std::ranges::none_of(items_, touched)) OnMenu();
}

void SideMenu::muteBtnClick() {
    const bool mute = Config::getInt(CONFIGIDX::SOUND_EFF) != 0;
    TableSound::Instance->EffMute(mute);
    ShowSettings();
    if (!mute) AudioClip::PlayOnce("CLICK");  // the tap itself was still muted
}

void SideMenu::muteVoiceBtnClick() {
    TableSound::Instance->VoiceMute(Config::getInt(CONFIGIDX::SOUND_VOICE) != 0);
    ShowSettings();
}

void SideMenu::VibrateBtnClick() {
    const bool on = !IsOn(CONFIGIDX::VIBRATE);
    Config::setInt(CONFIGIDX::VIBRATE, on);
    if (on) Device::Vibrate();
    ShowSettings();
}

void SideMenu::OnScreen() {
    cScreenMgr::SetFullScreen(Config::getInt(CONFIGIDX::FULL_SCREEN) != 0);
    ShowSettings();
}
