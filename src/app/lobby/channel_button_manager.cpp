/*
 * Shows the player's current channel on a button and up to three other channels in a list that
 * opens beside it. Two messages from the server feed it, one with the channels and one with how
 * full they are. Each is stored and followed by Refresh, which combines both, so they may arrive
 * in either order. A tap on a channel asks the server to change, and the list closes after that
 * tap, after a tap elsewhere or after three seconds of rest.
 */
#include "app/lobby/channel_button_manager.h"

#include "core/text/tables/app.h"
#include "net/session/session_requests.h"

namespace {

constexpr int kMostOthers = 3, kGauge = 270;
constexpr Vec2 kSize{392, 76}, kOther{132, 76};
constexpr float kUntilFirstOpen = 0.5f, kUntilClosed = 3;

std::string ChannelName(int level) {
    constexpr LTEXTUIIDX kNames[] = {LTEXTUIIDX::T_CHANNEL_FREE, LTEXTUIIDX::T_CHANNEL_AMA, LTEXTUIIDX::T_CHANNEL_PRO,
                                     LTEXTUIIDX::T_CHANNEL_VIP};
    // Levels count from 1, the table from 0. Any other level, such as the -1 of an unused button,
    // has an empty name.
    return level >= 1 && level <= 4 ? TextOf(kNames[level - 1]) : "";
}

}  // namespace

void cChannelButtonManager::Build() {
    Button* main = ButtonAt({}, {}, CALL(OnMainButtonClick), kSize, Style::kGreenButton);
    {
        const auto in = In(main->object);
        m_lbChannel = Text({0, 14}, kGauge, {}, {28, Style::kIvory, "bold"});
        m_lbNowChannelGage = BarAt({0, -15}, {kGauge, 14}, "BAR_FILL_GOLD");
        Image({34 - kSize.x / 2, 3}, "ARROW_LEFT", {36, 36});
    }
    m_others = Layer({}, 0, 1)->object;
    const auto in = In(m_others.get());
    // The three buttons take 3 * 132 = 396 and the plate is 404 wide, which leaves a margin of 4
    // on either side.
    Image({-kSize.x - 2, 0}, "PLATE_DARK", {kSize.x + 12, kSize.y + 8});
    while (m_arrItemChannelButtons.size() < kMostOthers) AddItem();
    m_others->SetActive(false);
    InEveryLanguage([this] { Refresh(); });
}

// Adds a button for another channel.
void cChannelButtonManager::AddItem() {
    const int place = static_cast<int>(m_arrItemChannelButtons.size()), room = static_cast<int>(kOther.x) - 32;
    ItemChannelButton item;
    // Places run from left to right, with centres at -526, -394 and -262. The last button ends at
    // -196, the left edge of the main button. `place` is also the index that a click passes on, so
    // the buttons must keep their order in the array.
    item.m_btnChannel = ButtonAt({-kSize.x / 2 - kOther.x * (kMostOthers - 0.5f - static_cast<float>(place)), 0}, {},
                                 CALL(OnChannelItemClick, place), kOther, Style::kIvoryButton);
    const auto in = In(item.m_btnChannel->object);
    item.m_lbChannel = Text({0, 14}, room, {}, {24, Style::kInk, "bold"});
    item.m_sprChanelPorogress = BarAt({0, -15}, {static_cast<float>(room), 14}, "BAR_FILL_GOLD");
    m_arrItemChannelButtons.push_back(item);
}

void cChannelButtonManager::OnCreate() {
    On<R_00_REF_CHANNELLEVEL01>(&cChannelButtonManager::SetChannelInfo);
    On<R_00_REF_CHLVCCUINFO01>(&cChannelButtonManager::SetChannelInfo);
}

void cChannelButtonManager::SetChannelInfo(const R_00_REF_CHANNELLEVEL01& channels) {
    _info = channels.lCHLVLIST;
    Refresh();
    // Clearing the flag while reading it lets the list open by itself at most once, however many
    // channel lists arrive.
    if (std::exchange(_bOnesChannelBtn, false)) Start(OnesChannel());
}

void cChannelButtonManager::SetChannelInfo(const R_00_REF_CHLVCCUINFO01& crowds) {
    _channelInfo = crowds.lCHLVCCULIST;
    Refresh();
}

// Opens the list, so that the player sees the other channels.
Routine cChannelButtonManager::OnesChannel() {
    co_await Seconds(kUntilFirstOpen);
    OpenChannel(true);
}

void cChannelButtonManager::Refresh() {
    // Turns a percentage into the gauge's share, so 45 becomes 0.45. A level without an entry
    // gives 0.
    const auto crowd = [this](int level) {
        float share = 0;
        for (const auto& one : _channelInfo)
            if (one.nCHLV == level) share = static_cast<float>(one.nPERCENT) / 100;
        return share;
    };
    int current = 1;
    size_t others = 0;
    // Cleared first, so that a button whose channel is no longer listed is hidden below.
    for (auto& item : m_arrItemChannelButtons) item.m_nMyCHLV = -1;
    // With channels 1 to 4 and 2 as the current one, the buttons get 1, 3 and 4. Others beyond the
    // number of buttons are left out.
    for (const auto& channel : _info) {
        if (channel.nCURRENTSET == 1)
            current = channel.nCHANNELLEVEL;
        else if (others < m_arrItemChannelButtons.size())
            m_arrItemChannelButtons[others++].m_nMyCHLV = channel.nCHANNELLEVEL;
    }
    m_lbChannel->SetText(ChannelName(current));
    m_lbNowChannelGage->SetValue(crowd(current));
    for (const auto& item : m_arrItemChannelButtons) {
        item.m_btnChannel->object->SetActive(item.m_nMyCHLV != -1);
        item.m_lbChannel->SetText(ChannelName(item.m_nMyCHLV));
        item.m_sprChanelPorogress->SetValue(crowd(item.m_nMyCHLV));
    }
}

void cChannelButtonManager::OpenChannel(bool bOpen) {
    // Refresh fills the buttons from the front, so an unused first one means that there are no
    // others. Build must have made the buttons before this runs.
    const bool hasOthers = m_arrItemChannelButtons.front().m_nMyCHLV != -1;
    _bIsOpenChannelButtons = bOpen && hasOthers;
    _fBtnTime = 0;
    m_others->SetActive(_bIsOpenChannelButtons);
}

void cChannelButtonManager::OnChannelItemClick(int nIdx) {
    // Only sends the request. The main button keeps its channel until the server sends a new list.
    SessionRequests::req_ChangeChannel(m_arrItemChannelButtons[nIdx].m_nMyCHLV);
    OpenChannel(false);
}

void cChannelButtonManager::OnFrame() {
    if (!_bIsOpenChannelButtons) return;
    // A tap on anything else that takes taps closes the list.
    const auto* touched = Input::Down() ? Collider::Topmost(Input::PointerInWorld()) : nullptr;
    if (touched && !touched->object->Above<cChannelButtonManager>()) return OpenChannel(false);
    for (const auto& item : m_arrItemChannelButtons) {
        const auto state = item.m_btnChannel->GetState();
        // A pointer on one of the channels restarts the count, so the list stays open while the
        // player is choosing.
        if (state == Button::State::kOver || state == Button::State::kPressed) _fBtnTime = 0;
    }
    _fBtnTime += Clock::Step();
    if (_fBtnTime >= kUntilClosed) OpenChannel(false);
}
