#include "games/zivized/seats/player.h"

#include "core/text/global_functions.h"
#include "engine/base/characters.h"
#include "games/zivized/flow/table_messages.h"
#include "games/zivized/layers.h"
#include "games/zivized/table_events.h"
#include "games/zivized/ui/sound.h"
#include "ui/anim/action_emoticon.h"
#include "ui/anim/ruvo.h"
#include "ui/photo.h"

namespace {

constexpr float kSlide = 1.5f, kBlink = 1;
constexpr Vec2 kPhoto{143, 143}, kPad{152, 184}, kPadAt{0, -16};
constexpr Vec2 kBeyondEdge[]{{-300, 0}, {300, 0}, {0, 300}, {-300, 0}};

// A name that can still be read at the width of a seat.
std::string Shortened(const std::string& name) {
    constexpr size_t kMost = 16;
    const auto starts = CharacterStarts(name);
    return starts.size() > kMost + 1 ? name.substr(0, starts[kMost - 2]) + "..." : name;
}

}  // namespace

int Player_01::FindIdxBySerial(int serial) {
    for (int seat = 0; seat < PositionManager_01::kSeats; ++seat)
        if (serial >= 0 && players[seat] && players[seat]->nSERIAL == serial) return seat;
    return -1;
}

int Player_01::FindIdxByID(const std::string& id) {
    for (int seat = 0; seat < PositionManager_01::kSeats; ++seat)
        if (!id.empty() && players[seat] && players[seat]->szID() == id) return seat;
    return -1;
}

Player_01* Player_01::FindBySerial(int serial) {
    const int seat = FindIdxBySerial(serial);
    return seat < 0 ? nullptr : players[seat].get();
}

void Player_01::Build() {
    players[_nPos] = this;
    const Vec2 at = PositionManager_01::Instance->tr_TexturePos[_nPos]->LocalPosition();
    BuildPad(at);
    BuildMarks(at);
    BuildEmoticons(at, TableLayer::kEffects);
    viewCard = Group(at, "ViewCnt_01")->Add<ViewCnt_01>();
    m_ItemChat =
        Group(at, "ItemGameChatBalloon")->Add<ItemGameChatBalloon>(_nPos == 2 ? -108.f : 76.f, TableLayer::kChat);
    jackpot_ = Group(at, "JackpotMark")->Add<JackpotMark>(TableLayer::kEffects);
}

void Player_01::BuildPad(Vec2 at) {
    const auto in = In(Layer(at, TableLayer::kPlayers)->object);
    sprUserPad = Image(kPadAt, "SEAT_PAD", kPad, "Table");
    sprUserPad->SetAlpha(DimPad());
    sprUserPad_BG = Image(kPadAt, "SEAT_PAD_TURN", kPad, "Table");
    sprUserPad_BG->object->SetActive(false);
    StartPos = kBeyondEdge[_nPos];
    movePanel = Group(StartPos);
    {
        const auto inPanel = In(movePanel.get());
        texProfile = Photo({}, kPhoto);
        Image({0, -57}, "SEAT_NAME", {kPhoto.x, 30}, "Table");
        lbChatName = Text({0, -57}, 132, {}, {20, Style::kIvory, "bold"});
        lbMoney = Text({0, -89}, 138, {}, {24, {}, "bold"});
        auto* touch = Group(kPadAt, "UserInfoCall")->Add<Collider>();
        touch->SetSize(static_cast<int>(kPad.x), static_cast<int>(kPad.y));
        touch->SetDepth(NextDepth());
        touch->onClick = CALL(UserInfoCall);
    }
    sprTimeBar = Image(kPadAt, "TURN_FRAME", {}, "Table");
    sprTimeBar->object->SetActive(false);
}

void Player_01::OnStart() {
    if (auto* thrown = AcEmoCol::Instance(); thrown && IsMe())
        thrown->ownSeat = [](int seat) -> std::optional<bool> {
            if (seat < 0 || seat >= PositionManager_01::kSeats) return {};
            return players[seat]->IsMe();
        };
}

void Player_01::TakeSeat(const CHAIR<40>& chair) {
    Hand().szID = chair.stUSER.szID;
    nSERIAL = chair.stUSER.nSERIAL;
    nSex = chair.nSEX;
    m_strPhotoname = chair.stPHOTO.szPHOTO;
    sprBooking->object->SetActive(chair.nEXIT == 1);
    lbChatName->SetText(Shortened(szID()));
    l_Money = chair.stHAVEMONEY.stHAVEMONEY;
    moneyChangeRoutine.Stop();
    ShowMoney();
    if (!szID().empty()) ShowPhoto(texProfile.get(), m_strPhotoname, nSex, IsMe());
}

void Player_01::PlayerStateSetting(int state) {
    using enum USERSTATE_01;
    constexpr int kSitsOut = 99;
    sitState = static_cast<USERSTATE_01>(state);
    if ((state >= 0 && state <= static_cast<int>(US_INIT)) || state == kSitsOut)
        Hand().bPlaying = sitState == US_PLAY || sitState == US_DIS;
    switch (sitState) {
        case US_NONE:
        case US_OBSERVER:
            if (!szID().empty()) MoveUserPanel(false);
            Hand().szID.clear();
            readyRoop.Stop();
            sprReady->SetAlpha(0);
            break;
        case US_SIT:
            BlinkReady();
            break;
        case US_PLAY:
            readyRoop.Stop();
            enableReadyMark(false);
            break;
        case US_INIT:
            Announce(VoiceLine{SOUNDIDX_ZIVIZED::M_FirstGame, nSex, 1});
            Hand().szID.clear();
            BlinkReady();
            break;
        default:
            break;
    }
}

void Player_01::BlinkReady() {
    if (!readyRoop) readyRoop = Start(RuvoCoroutines::AlphaOnOffLoop(sprReady, kBlink, kBlink, true, true, 0));
}

void Player_01::MoveUserPanel(bool bIngame) {
    if (!IsShown()) return;
    moving_.Stop();
    fadingPad_.Stop();
    if (!bIngame && !szID().empty()) Announce(SeatEmptied{std::exchange(Hand().szID, "")});
    const Vec3 from = movePanel->LocalPosition(), to = bIngame ? Vec3{} : StartPos;
    const float alpha = sprUserPad->Alpha();
    if (from != to) moving_ = Start(RuvoCoroutines::ObjMove(movePanel, kSlide, from, to));
    fadingPad_ = Start(RuvoCoroutines::AlphaChange(sprUserPad, alpha, bIngame ? 1 : DimPad(), true, kSlide));
}

void Player_01::BookingOnOff(bool onoff) {
    Announce(onoff ? SOUNDIDX_01::GS_EXIT_BOOKING : SOUNDIDX_01::GS_EXIT_BOOKING_CANCLE);
    sprBooking->object->SetActive(onoff);
}

void Player_01::ShowMoney() { lbMoney->SetText(cGlobalFunctions::GetMoneyString(l_Money)); }

void Player_01::UserInfoCall() {
    Announce(SOUNDIDX_01::CS_CLICK);
    Announce(SidePopupOpened{});
    SendToTable<S_REQ_USERINFO>([this](auto& request) { request.szID = szID(); });
}
