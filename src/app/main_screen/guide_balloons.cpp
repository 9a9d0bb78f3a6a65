/*
 * Builds the balloons once, hidden, and later fills and shows the few that a login or a quest
 * count calls for. Each setter first calls Begin, which clears what was shown and restarts a
 * single timer, and then calls Say for each balloon it wants, so a new set replaces the old one.
 * OnFrame hides the whole set together when the timer runs out. The widget arrays and kBalloons
 * share the index Place.
 */
#include "app/main_screen/guide_balloons.h"

#include "core/text/global_functions.h"
#include "core/text/tables/app.h"

namespace {

constexpr float kShownFor = 5;
constexpr int kMargin = 15;
// The place and shape of a balloon. It lies above its button, unless `below` or `beside` is set.
struct Balloon {
    Vec2 edge, at;
    int width;
    float tail;  // how far the tail is to the right of `at`
    bool below;
    bool beside = false;
    Pivot From() const { return beside ? Pivot::kRight : below ? Pivot::kTop : Pivot::kBottom; }
};
// Indexed by Place, so the order must follow that enum; the empty entries stand for UNUSED and
// UNUSED2. For OPTION the tail lies at x -318 + 162 = -156, the same x that BottomButton gives
// place 2: -352 + 98 * 2.
constexpr Balloon kBalloons[] = {{{-1, 1}, {-478, 226}, 280, -98, true},   {{-1, 1}, {34, 226}, 300, 0, true},
                                 {{0, -1}, {10, -238}, 176, -60, false},   {},
                                 {{0, -1}, {-318, -238}, 376, 162, false}, {},
                                 {{1, 0}, {384, -52}, 160, 8, false, true}};

// Changes the first occurrence only. A text without the mark stays as it is, so a caller can try
// marks that the text may lack.
void Replace(std::string& text, std::string_view mark, const std::string& value) {
    if (const size_t at = text.find(mark); at != text.npos) text.replace(at, mark.size(), value);
}

}  // namespace

void GuideBalloons::Build() {
    for (int i = 0; i < COUNT; ++i) {
        const Balloon& look = kBalloons[i];
        const auto side = In(Held(look.edge));
        m_sprBallon[i] = Image(look.at, "BALLOON", {static_cast<float>(look.width), 80});
        m_sprBallon[i]->SetPivot(look.From());
        m_sprBallon[i]->object->SetLocalPosition(look.at);
        const auto in = In(m_sprBallon[i]->object);
        // The tail is placed from the balloon's pivot, on the edge facing the button, so it stays
        // put when Say changes the height.
        Sprite* tail = Image({look.tail, look.beside ? 0 : look.below ? 8.f : -8.f}, "BALLOON_TAIL");
        tail->object->SetAngleZ(look.beside ? 90 : look.below ? 180 : 0);
        m_lbBallon[i] = Paragraph({}, {look.width - 2.f * kMargin, 60}, {}, {22, Style::kInk});
        m_lbBallon[i]->SetFlow(Label::Flow::kWrap);
        m_lbBallon[i]->SetPivot(Pivot::kTopLeft);
        m_sprBallon[i]->object->SetActive(false);
    }
}

void GuideBalloons::Hide() {
    _bBallonAni = false;
    for (const auto& balloon : m_sprBallon) balloon->object->SetActive(false);
}

void GuideBalloons::Begin() {
    Hide();
    _bBallonAni = true;
    _fBallonTime = 0;
}

// Shows a text in a balloon that is high enough for it.
void GuideBalloons::Say(Place place, std::string text) {
    m_lbBallon[place]->SetText(text);
    const int high = static_cast<int>(m_lbBallon[place]->PrintedSize().y);
    // The divisions drop fractions, so the height grows in steps: a text 22 high gives (0 + 15) *
    // 1 + 65 = 80, one 60 high gives (1 + 15) * 3 + 65 = 113.
    const int height = (high / 40 + 15) * (high / 20) + 65;
    m_sprBallon[place]->SetHeight(height);
    const Balloon& look = kBalloons[place];
    const Pivot from = look.From();
    const int left = from == Pivot::kRight ? look.width : look.width / 2;
    const float middle = from == Pivot::kRight ? 0 : static_cast<float>(from == Pivot::kTop ? -height : height) / 2;
    // The label hangs from its top left corner, so it starts half the text's height above the
    // balloon's middle.
    m_lbBallon[place]->object->SetLocalPosition({static_cast<float>(kMargin - left), middle + high / 2.f});
    m_sprBallon[place]->object->SetActive(true);
}

void GuideBalloons::SetFirstLogin(const R_00_DATA_MAIUIDEINFO01& guide) {
    Begin();
    Say(PHOTO, TextOf(LTEXTUIIDX::M_MAINIMAGE));
    std::string safe = TextOf(LTEXTUIIDX::M_MAINSAFELEVEL);
    Replace(safe, "@level", std::to_string(guide.nSAFEUSELEVEL));
    Say(SAFE, safe);
    Say(OPTION, TextOf(LTEXTUIIDX::M_MAINOPTION));
}

void GuideBalloons::SetTodayFirstLogin(const R_00_DATA_MAIUIDEINFO01& guide) {
    Begin();
    Say(PHOTO, TextOf(guide.nINPHOTOREVIEW > 0 ? LTEXTUIIDX::M_MAINIMAGEING : LTEXTUIIDX::M_MAINIMAGE));
    Say(SAVEMONEY, TextOf(LTEXTUIIDX::M_MAINSAVEMONEY));
    std::string safe = TextOf(guide.nUNLOCKEDSAFE < 1 ? LTEXTUIIDX::M_MAINSAFELEVEL : LTEXTUIIDX::M_MAINSAFEMONEY);
    Replace(safe, "@level", std::to_string(guide.nSAFEUSELEVEL));
    Replace(safe, "@money", std::to_string(cGlobalFunctions::Get_INT64(guide.nSAFEMONEY_H, guide.nSAFEMONEY_L)));
    Say(SAFE, safe);
}

void GuideBalloons::SetEnterMain(int nCount) {
    Begin();
    // Begin has already cleared older balloons, so a count of 0 leaves none on show.
    if (nCount <= 0) return;
    std::string quest = TextOf(LTEXTUIIDX::M_MAINQEUST);
    Replace(quest, "@quest", std::to_string(nCount));
    Say(QUEST, quest);
}

void GuideBalloons::OnFrame() {
    if (!_bBallonAni) return;
    _fBallonTime += Clock::Step();
    if (_fBallonTime > kShownFor) Hide();
}
