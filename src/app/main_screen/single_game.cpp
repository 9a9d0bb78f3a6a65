/*
 * Animates, places, dresses and labels the buttons of the main screen. Two of the classes build
 * sprite names for the player's language and apply them through Dress: one checks the language on
 * every frame, the other sets it on start and whenever SetLanguage is called. The setters at the
 * end keep an optional record and write its value on a label.
 */
#include "app/main_screen/single_game.h"

#include "core/state/global_infos.h"
#include "core/text/global_functions.h"
#include "core/text/language.h"
#include "engine/motion/tween.h"
#include "net/session/session_requests.h"
#include "ui/anim/ruvo.h"

namespace {
void Dress(Button& button, const std::string& normal, const std::string& over, const std::string& disabled) {
    button.SetSprites(normal, over, over, disabled);
}
}  // namespace

void ItemMainBtn::OnStart() {
    // The second part turns only if there is a first one, and in the opposite direction.
    if (!first) return;
    Start(RuvoCoroutines::RotateZRoop(first, 10, false));
    if (second) Start(RuvoCoroutines::RotateZRoop(second, -10, false));
}

void ItemMainBtn::Swell(float from, float to) {
    // Sets the starting size outright, so the motion begins there whatever size the button had
    // before.
    object->SetLocalScale({from, from, 1});
    Tween::Scale(object, {to, to, 1}, 0.3f);
}

void ItemMainBtn::EnterLobby() { SessionRequests::req_EnterLobby(cGlobalInfos::GetGameCode()); }

void GameBtnPosSet::OnStart() {
    constexpr float kTop = 460;
    // An empty slot still takes up its place. If `between` is 100, the button at index 2 stands at
    // 460 - 200 = 260 whether or not index 1 is filled.
    for (size_t i = 0; i < gameBtns.size(); ++i)
        if (const auto& button = gameBtns[i])
            button->SetLocalPosition({button->LocalPosition().x, kTop - between * static_cast<float>(i)});
}

void SingleZivizedMainBtn::OnStart() {
    Apply();
    if (auto* figure = object->Get<SkeletonAnimationHandler>()) figure->SetIdle();
}

void SingleZivizedMainBtn::Apply() {
    // Remembers the language that the sprites are for. OnFrame compares against it and calls Apply
    // again only after a change.
    language_ = PlayerLanguage();
    const std::string normal = InLanguage("zivized_main_bt", Ending::kPlainEnglish), over = normal + "_over";
    Dress(*object->Get<Button>(), normal, over, over);
}

void SingleZivizedMainBtn::OnFrame() {
    if (PlayerLanguage() != language_) Apply();
}

void DominoMainButtonInitializer::OnStart() { SetLanguage(PlayerLanguage()); }

void DominoMainButtonInitializer::SetLanguage(int lang) {
    // Without a sprite name the button keeps the pictures it has.
    if (spritename.empty()) return;
    // "_over" is added before InLanguage is applied, whereas SingleZivizedMainBtn adds it to the
    // result. The sprite names must follow the matching order.
    const auto normal = InLanguage(spritename, Ending::kPlainEnglish, lang),
               over = InLanguage(spritename + "_over", Ending::kPlainEnglish, lang);
    Dress(*object->Get<Button>(), normal, over, normal);
}

// The amount arrives in two halves, which are joined into one 64-bit number before formatting. An
// empty record replaces the stored one but leaves the last text on the label.
void ItemStartButtonInfos::SetAntiInfo(std::optional<st00_GPSANTE01> info) {
    ante = std::move(info);
    if (ante)
        m_lbInfo->SetText(
            cGlobalFunctions::GetMoneyString(cGlobalFunctions::Get_INT64(ante->nANTEMONEY_H, ante->nANTEMONEY_L)));
}

// Writes to the same label as the other two setters, so the latest call with a record decides what
// is shown.
void ItemStartButtonInfos::SetPlayerInfo(std::optional<st00_GPSPLAYER01> info) {
    player = std::move(info);
    if (player) m_lbInfo->SetText(std::to_string(player->nCOUNT));
}

void ItemStartButtonInfos::SetOptionInfo(std::optional<st00_GPSOPTION01> info) {
    option = std::move(info);
    if (option) m_lbInfo->SetText(option->szFILTERNAME);
}
