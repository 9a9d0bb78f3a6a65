#include "platform/device/stand_in.h"

#include <map>

#include "app/popup/loading.h"
#include "app/popup/popup_manager.h"
#include "core/store/launch_settings.h"
#include "core/text/language.h"
#include "engine/base/main_thread.h"
#include "engine/device/window.h"
#include "engine/input/input.h"

namespace {

constexpr int kDepth = 3000;  // above the loading overlay
constexpr Vec2 kSize{820, 420};
constexpr double kMoment = 0.1, kLate = 12;

}  // namespace

Manner MannerOf(std::string_view setting) {
    static const std::map<std::string, Manner, std::less<>> manners{{"works", Manner::kWorks},
                                                                    {"refuses", Manner::kRefuses},
                                                                    {"slow", Manner::kSlow},
                                                                    {"breaks off", Manner::kBreaksOff},
                                                                    {"answers twice", Manner::kAnswersTwice}};
    const auto found = manners.find(LaunchSettings::all[setting]);
    // The text must match exactly: an empty, unknown or misspelled setting gives kAbsent.
    return found == manners.end() ? Manner::kAbsent : found->second;
}

// A refusal is delivered just like a success, after 0.1, so `answer` itself has to carry the
// refusal.
void Reply(Manner manner, const Call& answer) {
    if (manner == Manner::kBreaksOff) return;
    Object* messenger = Object::Make("Reply");
    // A slow answer may come after a change of scene, so its carrier has to outlive the scene.
    messenger->KeepAcrossScenes();
    auto* voice = messenger->Add<Component>();
    voice->Later(manner == Manner::kSlow ? kLate : kMoment, answer);
    if (manner == Manner::kAnswersTwice) voice->Later(2 * kMoment, answer);
    // The carrier stays for 24, twice the longest delay of 12, so no answer is cut off.
    messenger->DestroyAfter(2 * kLate);
}

// `choices` needs at least one entry, because closing the card looks one up in any case.
PracticeCard* PracticeCard::Show(Words title, Words text, std::vector<Choice> choices) {
    auto* card = Object::Make("PracticeCard", UIRoot::Current()->object)
                     ->Add<PracticeCard>(std::move(title), std::move(text), std::move(choices));
    cPopupManager::gInstance->AddPopup(card->object, {card, &PracticeCard::EnableWindow}, nullptr, false, true, kDepth);
    card->object->Get<Panel>()->SetSortingOrder(kDepth);
    return card;
}

void PracticeCard::Build() {
    object->Add<Panel>();
    Wall();
    Image({}, "SHADOW", kSize + Vec2{96, 96});
    Image({}, "PLATE", kSize);
    Image({0, kSize.y / 2 - 36}, "PLATE_TITLE", {kSize.x, 72});
    Text({0, kSize.y / 2 - 34}, 700, title_, Style::kTitle);
    m_lbText = Paragraph({0, 40}, {720, 150}, text_, Style::kMessage);
    Text({0, -66}, 720,
         ByLanguage({"Just practice: nothing leaves this device.",
                     "Hanya latihan: tidak ada yang keluar dari perangkat ini."}),
         Style::kSmall);
    // Centres the row of buttons: three stand at -250, 0 and 250, two at -125 and 125, and a
    // single one at 0. A step of 250 leaves 20 between buttons that are 230 wide.
    const float step = 250, first = -step * static_cast<float>(choices_.size() - 1) / 2;
    for (size_t i = 0; i < choices_.size(); ++i)
        ButtonAt({first + step * static_cast<float>(i), -140}, choices_[i].caption, CALL(OnChoice, static_cast<int>(i)),
                 {230, 80}, i == 0 ? Style::kGoldButton : Style::kIvoryButton);
}

// While the loading circle is shown, the card has to check the back key itself.
void PracticeCard::OnFrame() {
    if (Input::Released(Key::kBack) && PANEL_Loading::g_Instance->IsLoadingActive())
        cPopupManager::gInstance->DeletePopup(object);
}

void PracticeCard::OnChoice(int choice) {
    // Must be set before the popup is deleted, because EnableWindow reads it. If the card closes
    // without a button, the default choice still stands.
    choice_ = static_cast<size_t>(choice);
    cPopupManager::gInstance->DeletePopup(object);
}

// Runs the choice only after this card has gone, because it may open a window.
void PracticeCard::EnableWindow(bool bIsEnable) {
    if (bIsEnable) return;
    MainThread::Post(choices_[choice_].then);
    object->Destroy();
}
