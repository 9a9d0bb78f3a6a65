/*
 * Offers the player a new buy-in and sends the answer. SetInfo fills the window from the server's
 * offer, sets _fTime and opens it. OnFrame then counts down until a button is pressed or the time
 * is up. Answer sends the choice, while running out of time just closes the window. Both ways pass
 * through EnableWindow, which withdraws the AnswerAwaited that SetInfo announced. The cash row and
 * button are built for families other than 38, and the other methods test m_btnCash to learn
 * whether they exist.
 */
#include "games/table/tournament/rebuy_panel.h"

#include <algorithm>

#include "core/state/global_infos.h"
#include "core/text/global_functions.h"
#include "core/text/tables/app.h"
#include "core/text/tables/card_table.h"
#include "core/text/tables/holdem.h"
#include "engine/device/audio.h"
#include "games/table/hud/table_hud.h"
#include "games/table/hud/table_sound.h"
#include "games/table/layers.h"
#include "games/table/room/packet_time.h"
#include "games/table/room/room_link.h"
#include "games/table/seat/coin_flight.h"
#include "games/table/seat/seats.h"

namespace {
constexpr Vec2 kButton{260, 84};
}

void Panel_DMBuyIn::Build() {
    using enum LTEXTHOLDEMIDX;
    constexpr float kRow = 48;
    const bool cash = RoomFamily() != 38;
    const int rows = cash ? 5 : 4;
    const Vec2 size = cash ? Vec2{880, 640} : Vec2{640, 540};
    Window(size, DM_ROUND);
    float y = size.y / 2 - 140;
    // The plate is centred on the rows: with five of them its middle lies 96 below the first, and
    // it is 262 high.
    Image({0, y - kRow * static_cast<float>(rows - 1) / 2}, "PAD_MONEY",
          {size.x - 80, kRow * static_cast<float>(rows) + 22}, "Rewards");
    // Each call fills one line and moves y down by a row, so the order of the calls is the order
    // on screen. The name has to be placed first, because placing the value changes y. What is
    // left in y afterwards positions the timer and the message.
    const auto row = [&](Words name) {
        Text({70 - size.x / 2, y}, 300, std::move(name), Style::Left(Style::kLight));
        return Text({size.x / 2 - 70, std::exchange(y, y - kRow)}, 260, {}, Style::Right({28, {}, "bold"}));
    };
    m_lbMyGold = row(DM_MYGOLD);
    if (cash) m_lbMyCash = row(GAMELTEXTUIIDX::T_DMMYCASH);
    m_lbAnti = row(DM_ANTI);
    m_lbBuyInMoney = row(LTEXTUIIDX::DM_BUYIN);
    m_lbBuyIn = row(GAMELTEXTUIIDX::T_YOUGET);
    m_sprTimer = Image({0, y - 34}, "", {80, 64}, "Digits");
    m_lbGiveUpMsg = Text({0, y - 92}, static_cast<int>(size.x) - 80, {}, Style::kSmall);
    m_btnMoney = ButtonAt({0, 92 - size.y / 2}, DM_GOLDBUYIN, CALL(OnMoney), kButton);
    // Comes after m_btnMoney, whose position BuildCash copies. The buttons lie on top of each
    // other until PlaceButtons spreads them out.
    if (cash) BuildCash();
    m_btnGiveUp = ButtonAt({0, 92 - size.y / 2}, DM_GIVEUP, CALL(OnGiveUp), kButton, Style::kRedButton);
}

void Panel_DMBuyIn::BuildCash() {
    m_btnCash = ButtonAt(m_btnMoney->object->LocalPosition(), GAMELTEXTUIIDX::T_DMCASHBUYIN, CALL(OnCash), kButton);
    CaptionOf(m_btnCash.get())->object->SetLocalPosition({0, 18});
    const auto in = In(m_btnCash->object);
    Image({-34, -16}, "PEMBER", {28, 28});
    m_lbBuyInCash = Text({-14, -16}, 130, {}, Style::Left(Style::kCaption));
}

void Panel_DMBuyIn::PlaceButtons() {
    constexpr float kApart = 276;
    std::vector<Button*> shown{m_btnMoney.get(), m_btnGiveUp.get()};
    // Domino doesn't offer the premium currency while the lobby hides the piggy bank's button.
    const auto& fee = cGlobalInfos::GetSaveMoney();
    const bool cash = m_btnCash && (RoomFamily() != 37 || !fee || fee->nBTN_RECEIVE != 0);
    if (m_btnCash) m_btnCash->object->SetActive(cash);
    if (cash) shown.insert(shown.begin() + 1, m_btnCash.get());
    // Centres the row whatever its length: two buttons stand at -138 and 138, three at -276, 0 and
    // 276.
    float x = -kApart * static_cast<float>(shown.size() - 1) / 2;
    for (const Button* button : shown)
        button->object->SetLocalPosition({std::exchange(x, x + kApart), button->object->LocalPosition().y});
}

void Panel_DMBuyIn::SetInfo(const R_DMREBUYIN<38>& info) {
    SetTitle(TextOf(LTEXTHOLDEMIDX::DM_ROUND) + " " + std::to_string(info.nROUND));
    m_lbMyGold->SetText(cGlobalFunctions::GetMoneyString(info.stMYMONEY));
    m_lbAnti->SetText(cGlobalFunctions::GetMoneyString(info.stANTE));
    m_lbBuyInMoney->SetText(cGlobalFunctions::GetMoneyString(info.stNEEDBUYIN));
    m_lbBuyIn->SetText(cGlobalFunctions::GetMoneyString(info.stBUYIN));
    m_btnMoney->SetUsable(info.nBUYINBTN == 1);
    if (m_btnCash) {
        m_lbMyCash->SetText(cGlobalFunctions::GetCashString(info.nMYCASH, m_lbMyCash.get()));
        m_lbBuyInCash->SetText(cGlobalFunctions::GetCashString(info.nPRICE));
        m_btnCash->SetUsable(info.nCASHBTN == 1);
        m_lbGiveUpMsg->SetText(info.stMYCURBUYIN == info.stNEEDBUYIN ? "" : info.szMSG);
    }
    PlaceButtons();
    m_sprTimer->SetSprite("");  // so that the first digit ticks even if the last offer ended with the same one
    // One step comes off so that ten seconds begin with the digit 9. The time since the last frame is added because
    // OnFrame takes it off again.
    const float left = static_cast<float>(info.nREMAINSEC / 1000) - PacketTime::Waited() - Clock::Step();
    // With 10000 milliseconds, no waiting and a step of 0.02, the next OnFrame arrives at 9.98 and
    // shows the 9. An offer that comes too late starts at 0 and closes soon after it has opened.
    _fTime = std::max(left, 0.f) + Clock::Passed();
    OpenApart(TableLayer::kGuide);
    Announce(AnswerAwaited{true});
}

void Panel_DMBuyIn::OnFrame() {
    // A negative time means that no offer is running, either because it was answered or because it
    // ran out.
    if (_fTime < 0) return;
    _fTime -= Clock::Passed();
    if (_fTime < 0) return EnableWindow(false);
    // Cutting off the fraction makes the last second show 0. The sprite's name also serves as
    // memory, so the tick sounds once for each digit.
    const std::string digit = "NUM_TIMER_" + std::to_string(static_cast<int>(_fTime));
    if (digit == m_sprTimer->SpriteName()) return;
    m_sprTimer->SetSprite(digit);
    TableSound::Instance->EffPlay(AudioClip::Find("DM_BUYIN_BG"), 1);
}

// Once the window is closed, the back key works again.
void Panel_DMBuyIn::EnableWindow(bool on) {
    Popup::EnableWindow(on);
    if (!on) Announce(AnswerAwaited{false});
}

void Panel_DMBuyIn::OnMoney() {
    if (RoomFamily() == 37) FlyCoins(*m_btnMoney);  // elsewhere the coins fly once the server has agreed
    Answer(1);
}

void Panel_DMBuyIn::OnCash() {
    FlyCoins(*m_btnCash);
    Answer(2);
}

void Panel_DMBuyIn::FlyCoins(const Button& pressed) const {
    constexpr int kCoins = 20;
    const TableSeat* own = Seats::At(0);
    // Without a seat of one's own there is nowhere to fly to, but the answer is still sent.
    if (!own) return;
    const Vec3 from = pressed.object->Position(), to = own->lbMoney->object->Position();
    CoinFlight::Instance->CoinEff(from, to, kCoins, 1, 0, (from + to) * 0.5f + Vec3{0, 0.3f});
}

void Panel_DMBuyIn::Answer(int code) {
    // Stops OnFrame's countdown first, or it would later run out and close the window once more.
    _fTime = -1;
    TableSound::Instance->EffPlay(AudioClip::Find(code ? "DM_BUYIN" : "CS_CLICK"), 1);
    // The request is a different type for each family, so a generic lambda fills and sends
    // whichever one the switch creates.
    const auto answer = [=](auto request) {
        request.nREQCODE = code;
        request.send();
    };
    switch (RoomFamily()) {
        case 36:
            answer(S_REQ_DMREBUYIN<36>());
            break;
        case 37:
            answer(S_REQ_DMREBUYIN<37>());
            break;
        default:
            answer(S_REQ_DMREBUYIN<38>());
    }
    EnableWindow(false);
}
