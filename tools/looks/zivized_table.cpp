/*
 * Puts a player back into a hand that is under way, by loading the game scene and handing it
 * messages. Resumed stores the game code and room first, loads the scene, then sends chairs, game
 * state and current turn through Tell. Chair and Play build the parts of those messages.
 */
#include "engine/scene/world.h"
#include "games/zivized/flow/game_main.h"
#include "tests/games/zivized/zivized_deck.h"
#include "tools/looks/looks.h"

namespace {

template <class Message>
void Tell(const Message& message) {
    // Despite its name, get writes the message into the empty body. The handler is then looked up
    // by the message id and reads from that body, so the scene must have registered its handlers
    // before.
    ByteBuffer body;
    message.get(body);
    GameMain_01::Instance->m_evtFuncDic.at(static_cast<int>(Message::id))(body);
}

template <int Server>
CHAIR<Server> Chair(int serial, const char* name, int money) {
    CHAIR<Server> chair{.stUSER = {serial, name}, .nSEX = serial % 2, .nSTATE = 3};
    chair.stHAVEMONEY.stHAVEMONEY.nLO = money;
    return chair;
}

zivized::STATE_PATTERN Play(PT_ZIVIZED pattern, const char* cards) {
    zivized::STATE_PATTERN play{static_cast<int>(pattern), {}};
    for (const CardFace& face : Deal(cards)) play.lCARDS.push_back({face.No, face.Type});
    return play;
}

// The player comes back in the middle of a hand.
template <int Server>
void Resumed(Driver& driver) {
    using enum PT_ZIVIZED;
    cGlobalInfos::SetGameCode(std::to_string(Server));
    // Server 41 seats four and server 40 two; names has four entries, which is the limit for
    // nMAXUSER.
    R_INTOROOMOK<Server> room{.nMAXUSER = Server == 41 ? 4 : 2, .nSERIAL = 0, .nRULE1 = 2};
    room.stANTE.nLO = 10'000;
    cGlobalInfos::SetIntoRoomInfo(room);
    World::Load("Game41");
    driver.Run(0.2);
    R_CHAIRSTATE<Server> chairs;
    zivized::R_GAMESTATE<Server> state{.nSTEP = static_cast<int>(GAME_STEP_ZIVIZED::IS_REG_WAIT)};
    const char* names[] = {"Ana", "Budi", "Citra", "Dewi"};
    for (int serial = 0; serial < room.nMAXUSER; ++serial) {
        chairs.lCHAIRS.push_back(Chair<Server>(serial, names[serial], 1'234'500 * (serial + 1)));
        state.lUSERSTATE.push_back({.stUSER = {serial, names[serial]}, .nISPLAYER = 3});
        // Serial 0 holds ten named cards, none of which is among the pairs in lREG below; the
        // others get CardList(9).
        for (const CardFace& face : serial ? CardList(9) : Deal("4S 5C 6D 7H 9C JD QS KH AS 2C"))
            state.lUSERSTATE.back().lCARDS.push_back({face.No, face.Type});
    }
    state.lREG = {Play(PT_PAIR, "3D 3H"), Play(PT_PAIR, "7D 7S"), Play(PT_PAIR, "10D 10H")};
    state.nMISSION_TYPE = static_cast<int>(MISSION_TYPE_ZIVIZED::M_T_TRIPLE);
    state.stMISSIONPOS.nSERIAL = 1;
    Tell(chairs);
    Tell(state);
    Tell(zivized::R_CURRENTTURN<Server>{.nSTEP = 17, .stUSER = {0, names[0]}, .nTIME = 20'000});
}

const Looks table{{"zivized_table_resumed", Resumed<41>, 2}, {"zivized_table_duel", Resumed<40>, 2}};

}  // namespace
