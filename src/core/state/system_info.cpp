/*
 * Shows the kind of connection and its strength as two icons, both taken from one text split at
 * slashes. SetSystemInfo needs the sprites that Build makes. A text without exactly three pieces,
 * or with a level that is not a number, leaves the icons as they were.
 */
#include "core/state/system_info.h"

#include <fmt/format.h>

#include <algorithm>
#include <vector>

#include "engine/base/text.h"

namespace {

// The pieces point into the given text and hold only as long as it does. Empty ones are dropped,
// so "WIFI//0" gives two pieces and is rejected.
std::vector<std::string_view> Pieces(std::string_view text) {
    std::vector<std::string_view> pieces;
    while (!text.empty()) {
        const auto piece = text.substr(0, text.find('/'));
        if (!piece.empty()) pieces.push_back(piece);
        // The last piece has no slash after it: for "0", min(2, 1) removes 1 character.
        text.remove_prefix(std::min(piece.size() + 1, text.size()));
    }
    return pieces;
}

}  // namespace

void cSystemInfo::Build() {
    object->Add<Panel>()->SetDepth(900);
    const auto icon = [&](const char* name, float x) {
        auto* sprite = Object::Make(name, object, {x, 0})->Add<Sprite>();
        sprite->SetAtlas("Common");
        return sprite;
    };
    m_sprNetwork = icon("m_sprNetwork", -24);
    m_sprSignal = icon("m_sprSignal", 24);
}

void cSystemInfo::OnCreate() {
    _g_Instance = this;
    object->SetActive(false);
}

void cSystemInfo::SetSystemInfo(std::string_view strSystemInfo) {
    const auto pieces = Pieces(strSystemInfo);
    if (pieces.size() != 3) return;
    const auto type = pieces[0];
    const auto wifi = NumberFrom(pieces[1]), mobile = NumberFrom(pieces[2]);
    if (!wifi || !mobile) return;

    std::string signal = "ICON_NONETWORK";
    // "WIFI/5/0" shows ICON_WIFI_3, and level 0 shows ICON_WIFI_1.
    if (type == "WIFI") signal = fmt::format("ICON_WIFI_{}", std::clamp(*wifi, 1, 3));
    if (type == "LTE" || type == "3G") signal = fmt::format("ICON_NETWORK_{}", *mobile);
    m_sprNetwork->SetSprite(fmt::format("ICON_{}", type));
    m_sprSignal->SetSprite(signal);
    m_sprNetwork->MakePixelPerfect();
    m_sprSignal->MakePixelPerfect();
    if (m_Test) m_Test->SetText(fmt::format("{} {} {}", type, *wifi, *mobile));
}
