/*
 * Runs a queue of text lines through a sliding strip. ShowNext copies the front line to
 * _stPlayNowInfo, lets Dress lay it out and plays the clip that brings it in. That clip calls
 * OnStartPause, which starts the timer; when the time is up the leaving clip plays, and OnFinish
 * removes the line and shows the next or hides the strip. A shown line stays in the queue until
 * then, so IsEmpty and IsSameMessage take it into account. Lines are told apart by their text
 * alone.
 */
#include "app/popup/common/ticker.h"

#include <algorithm>

#include "app/popup/popup_manager.h"
#include "core/state/global_infos.h"
#include "engine/scene/world.h"
#include "net/session/game_socket_process.h"
#include "net/session/socket_process.h"
#include "ui/photo.h"

namespace {

constexpr int kDepth = 900;  // above ordinary windows, because they report their errors here
constexpr Vec2 kPhoto{40, 40};
constexpr int kOneLine = 40;

}  // namespace

void Ticker::Build() {
    object->Add<Panel>()->SetDepth(kDepth);
    const auto top = In(Held({0, 1}));
    stand = Group(place_);
    const auto there = In(stand.get());
    Panel* strip = Layer({});
    area_ = strip->object->Add<Collider>();
    area_->SetSize(static_cast<int>(size_.x), static_cast<int>(size_.y));
    area_->onClick = [this] { OnClose(); };
    m_aniShow = strip->object->Add<ClipPlayer>();
    // The clips report back under these two names. Without the bindings a line would neither start
    // its pause nor make way for the next.
    m_aniShow->Bind("OnStartPause", CALL(OnStartPause));
    m_aniShow->Bind("OnFinish", CALL(OnFinish));
    const auto in = In(strip->object);
    BuildStrip();
}

int Ticker::FindIdx(const std::string& strMsg) const {
    const auto found = std::find_if(_listScollMessage.begin(), _listScollMessage.end(),
                                    [&](const auto& line) { return line._strMessage == strMsg; });
    return found == _listScollMessage.end() ? -1 : static_cast<int>(found - _listScollMessage.begin());
}

void Ticker::ShowMessage(std::string msg, float fPauseTime, int nIsDisconnect, int nIsDisconnectTarget,
                         bool bIsImmediatelyShow, std::string strPhoto, int nForm) {
    if (IsSameMessage(msg)) return;
    // An urgent line goes even before the one on show, which still finishes first. With A on show,
    // B waiting and C urgent, the queue is C, A, B; OnFinish removes A and C comes next.
    _listScollMessage.insert(
        bIsImmediatelyShow ? _listScollMessage.begin() : _listScollMessage.end(),
        {fPauseTime, std::move(msg), std::move(strPhoto), nIsDisconnect, nIsDisconnectTarget, nForm});
    // A size of 1 means that nothing was on show. Otherwise OnFinish gets to the new line later.
    if (_listScollMessage.size() == 1) ShowNext();
}

void Ticker::ShowAnswer(std::string msg, float fPauseTime) {
    if (IsSameMessage(msg)) return;
    const auto old = std::ranges::find(_listScollMessage, true, &stSCROLLMESSAGE_INFO::_bAnswer);
    // The queue holds a text only once, so comparing texts is enough to tell whether the old
    // answer is on show.
    const bool shown = old != _listScollMessage.end() && old->_strMessage == _stPlayNowInfo._strMessage;
    if (old != _listScollMessage.end()) _listScollMessage.erase(old);
    // Otherwise the old answer's timer would send the new one away too early.
    if (shown) CancelLater(CALLED(OnPauseTimeIsUp));
    _listScollMessage.push_front({._fPauseTime = fPauseTime, ._strMessage = std::move(msg), ._bAnswer = true});
    // An answer on show is replaced at once. If another line is on show, the new answer waits at
    // the front until that line has left.
    if (shown || _listScollMessage.size() == 1) ShowNext();
}

void Ticker::ShowNext() {
    // The queue must not be empty here. The copy lets the queue change while the line is on show.
    _stPlayNowInfo = _listScollMessage.front();
    m_aniShow->object->SetActive(true);
    clips_ = Dress(_stPlayNowInfo);
    m_aniShow->Play(clips_ + "EnableScrollMessage");
}

void Ticker::OnFinish() {
    // The connections close only after the line has left the strip, so the player has had time to
    // read it.
    if (_stPlayNowInfo._nDisconnect == 1) Disconnect(_stPlayNowInfo._nDisconnectTarget);
    // Searches for the line, because another one may have been put before it meanwhile.
    if (const int shown = FindIdx(_stPlayNowInfo._strMessage); shown >= 0)
        _listScollMessage.erase(_listScollMessage.begin() + shown);
    IsEmpty() ? m_aniShow->object->SetActive(false) : ShowNext();
}

void Ticker::Disconnect(int target) {
    if (target != 2) cSocketProcess::ResetConnection();
    if (target != 1) cGameSocketProcess::ResetConnection();
}

void Ticker::OnClose() {
    // The timer runs only while the line stands still, so a waiting timer tells a resting line
    // from a sliding one. It is cancelled before the direct call, or the leaving clip would be
    // started twice.
    if (!IsWaiting(CALLED(OnPauseTimeIsUp))) return;
    CancelLater(CALLED(OnPauseTimeIsUp));
    OnPauseTimeIsUp();
}

Label* Ticker::Line() { return Paragraph({0, 2}, {Room(), size_.y - 10}, {}, Style::kLight); }

void Ticker::Say(Label& label, const std::string& text) const {
    // The label first gets the full room, so that the text wraps there, and then shrinks to the
    // printed width plus the margin: 300 becomes 316. ShowJackpot and PlaceQuestMarks rely on this
    // width to put things beside the text.
    label.SetWidth(static_cast<int>(Room()));
    label.SetText(text);
    constexpr int kMargin = 16;
    label.SetWidth(static_cast<int>(label.PrintedSize().x) + kMargin);
}

void Ticker::SetWidth(float width) {
    // PANEL_ScrollMessage calls this in each frame with a line, so an unchanged width has to cost
    // nothing.
    if (size_.x == width) return;
    size_.x = width;
    area_->SetWidth(static_cast<int>(width));
    // The text has to wrap anew, because Room depends on the width: 940 leaves 828, 496 leaves
    // 384. The returned prefix is dropped, so the line leaves with the clips it came in with.
    Dress(_stPlayNowInfo);
}

void Ticker::BuildJackpot() {
    const auto in = In(Group({kPhoto.x / 2, 0}));  // so that photo and text together are in the middle
    m_lbJackPotMessage = Line();
    m_texJackPotUser = Photo({}, kPhoto);
}

void Ticker::ShowJackpot(const stSCROLLMESSAGE_INFO& line) {
    Say(*m_lbJackPotMessage, line._strMessage);
    ShowPhoto({.picture = m_texJackPotUser, .name = line._strPhoto, .fresh = true, .fade = false});
    // Puts the photo 3 units left of the text. A label 316 wide and a photo 40 wide give -158 - 20
    // - 3 = -181.
    const int left = -m_lbJackPotMessage->Width() / 2 - m_texJackPotUser->Width() / 2 - 3;
    m_texJackPotUser->object->SetLocalPosition({static_cast<float>(left), 0});
}

// Places the strip to suit the scene and an open mini game or window.
void PANEL_ScrollMessage::OnFrame() {
    if (IsEmpty()) return;
    SetWidth(aside ? kNarrow : kWide);
    if (aside) return stand->SetPosition(aside->Position());
    constexpr float kSmall = 0.75f, kTop = 358, kBelowHeader = 217, kBesideButtons = -119;
    const bool window = cPopupManager::gInstance->Count() > 0;
    const float grown = window ? kSmall : 1;
    stand->SetLocalScale({grown, grown, 1});
    const std::string& scene = World::CurrentScene();
    // The strip's upper edge stays at kTop whatever its scale. At full size the middle is at 358 -
    // 28 = 330, at 0.75 it is at 358 - 21 = 337.
    if (window || scene == cGlobalInfos::_g_strLoginSceneName)
        return stand->SetLocalPosition({0, kTop - grown * Size().y / 2});
    stand->SetLocalPosition({scene == cGlobalInfos::_g_strMainSceneName ? kBesideButtons : 0, kBelowHeader});
}

void PANEL_ScrollMessage::BuildStrip() {
    m_sprBg = Image({}, "SCROLL_POPUP", Size());
    m_lbMessage = Line();
    BuildJackpot();
}

std::string PANEL_ScrollMessage::Dress(const stSCROLLMESSAGE_INFO& line) {
    const bool jackpot = line._nForm == 2 || !line._strPhoto.empty();
    m_sprBg->SetWidth(static_cast<int>(Size().x));
    m_sprBg->SetSprite(jackpot ? "SCROLL_POPUP_JACKPOT" : "SCROLL_POPUP");
    // Both labels are set for each line, so that no text of the previous kind remains.
    m_lbJackPotMessage->SetText("");
    m_texJackPotUser->SetEnabled(jackpot);
    Say(*m_lbMessage, jackpot ? "" : line._strMessage);
    if (jackpot) {
        ShowJackpot(line);
        return "";
    }
    // Say has just laid out the text, so its printed height tells one row from several. A jackpot
    // line has returned before this and uses the clips without a prefix.
    return m_lbMessage->PrintedSize().y < kOneLine ? "Line1Normal" : "Line2Normal";
}

Object* PANEL_GameScrollMessage::BuildPart(std::string_view back, const std::function<void()>& build) {
    Object* part = Group({});
    const auto in = In(part);
    Image({}, back, Size());
    build();
    // The part stays hidden until Dress chooses it.
    part->SetActive(false);
    return part;
}

void PANEL_GameScrollMessage::BuildStrip() {
    m_objBaseScroll = BuildPart("SCROLL_POPUP", [this] { m_lbMessage = Line(); });
    m_objQuestScroll = BuildPart("SCROLL_POPUP", [this] {
        m_lbQuestMessage = Line();
        m_sprQuestDayMark = Image({}, "MARK_QUEST_DAY");
        m_sprQuestSpecialMark = Image({}, "MARK_QUEST_SPECIAL");
    });
    m_objJackpotScroll = BuildPart("SCROLL_POPUP_JACKPOT", [this] { BuildJackpot(); });
}

std::string PANEL_GameScrollMessage::Dress(const stSCROLLMESSAGE_INFO& line) {
    const int kind = line._nForm;
    const bool quest = kind == 1 || kind == 10 || kind == 11;
    m_lbMessage->SetText("");
    m_lbJackPotMessage->SetText("");
    if (kind == 0) Say(*m_lbMessage, line._strMessage);
    if (kind == 2) ShowJackpot(line);
    if (quest) {
        Say(*m_lbQuestMessage, line._strMessage);
        // Form 1 gives only the day mark, form 10 only the special mark, and form 11 both.
        PlaceQuestMarks(kind != 10, kind != 1);
    }
    if (kind == 0 || kind == 2 || quest) {
        m_objBaseScroll->SetActive(kind == 0);
        m_objQuestScroll->SetActive(quest);
        m_objJackpotScroll->SetActive(kind == 2);
    }
    return "";
}

// Places the marks side by side, to the left of the text.
void PANEL_GameScrollMessage::PlaceQuestMarks(bool day, bool special) {
    m_sprQuestDayMark->SetEnabled(day);
    m_sprQuestSpecialMark->SetEnabled(special);
    constexpr float kGap = 3;
    // The text moves right by half the space that the marks take, so that the whole group is in
    // the middle. With marks 30 and 40 wide, x is 3 + 15 + 20 = 38.
    float x = (day && special ? kGap : 0.f) + (day ? m_sprQuestDayMark->Width() / 2 : 0) +
              (special ? m_sprQuestSpecialMark->Width() / 2 : 0);
    float halfWidth = m_lbQuestMessage->Width() * 0.5f;
    m_lbQuestMessage->object->SetLocalPosition({x, 0});
    for (Sprite* mark : {m_sprQuestDayMark.get(), m_sprQuestSpecialMark.get()}) {
        if (!mark->Enabled()) continue;
        // Here x is the middle of the neighbour on the right and halfWidth is half its width. With
        // a text 216 wide at 38, the day mark lands at 38 - 108 - 15 - 3 = -88 and the special
        // mark at -88 - 15 - 20 - 3 = -126. The group then reaches from -146 to 146.
        x -= halfWidth + mark->Width() * 0.5f + kGap;
        halfWidth = mark->Width() * 0.5f;
        mark->object->SetLocalPosition({x, 0});
    }
}
