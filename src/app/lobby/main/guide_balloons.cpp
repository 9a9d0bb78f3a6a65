/*
 * Shows hint balloons over the main screen for a short while. Each of the three Set methods goes
 * through Begin, which hides the old balloons and restarts the timer, and then fills some places
 * with Say. OnFrame hides them all together once the time is up. Build has to run first, as the
 * other methods use its sprites and labels.
 */
#include "app/lobby/main/guide_balloons.h"

#include "core/global_functions.h"
#include "core/text_table.h"

namespace {

constexpr float kShownFor = 5;
// Indexed by Place. An empty entry puts its balloon at the origin.
constexpr Vec2 kPlaces[] = {{-470, 190}, {60, 200}, {95, -220}, {}, {-45, -220}, {}, {330, -190}};

// Replaces the first mark only, and leaves a text without the mark unchanged.
void Replace(std::string& text, std::string_view mark, const std::string& value) {
    if (const size_t at = text.find(mark); at != text.npos) text.replace(at, mark.size(), value);
}

}  // namespace

void GuideBalloons::Build() {
    for (int i = 0; i < COUNT; ++i) {
        m_sprBallon[i] = Image(kPlaces[i], "BALLOON", {320, 80});
        const auto in = In(m_sprBallon[i]->object);
        m_lbBallon[i] = Paragraph({0, 0}, {280, 60}, {}, {22, Style::kInk});
        m_sprBallon[i]->object->SetActive(false);
    }
}

void GuideBalloons::Hide() {
    _bBallonAni = false;
    for (const auto& balloon : m_sprBallon) balloon->object->SetActive(false);
}

void GuideBalloons::Begin() {
    Hide();
    // Set after Hide, because Hide clears this flag.
    _bBallonAni = true;
    _fBallonTime = 0;
}

void GuideBalloons::Say(Place place, std::string text) {
    m_lbBallon[place]->SetText(text);
    // Measured after the text is set: a printed height of 44.6 becomes 44 + 40 = 84.
    m_sprBallon[place]->SetHeight(static_cast<int>(m_lbBallon[place]->PrintedSize().y) + 40);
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
    // Begin has already hidden the earlier balloons, so a count of 0 leaves none on the screen.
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
