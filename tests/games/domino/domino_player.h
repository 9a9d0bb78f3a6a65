#pragma once
#include "games/domino/flow/game_main.h"
#include "games/domino/hand/card_manager.h"
#include "games/domino/table_scene.h"
#include "games/domino/ui/choice.h"
#include "games/table/room/room_link.h"
#include "tests/core/core_fixture.h"
#include "tests/games/practice_player.h"

// Plays for Ana at the practice server's domino table, and records what the server sent about the bones and the money.
class DominoPlayer : public PracticePlayer {
public:
    explicit DominoPlayer(PracticeServer& server) : PracticePlayer(server, "37", "Game37", BuildDominoScene) {}

    void Join(int players, emRULE_37 rule) { PracticePlayer::Join(100, static_cast<int>(rule), players); }

    std::set<int> heard;  // ids of the messages received

    // The bones as the server sent them: Ana's own, the number at each seat, and the chain.
    struct Held {
        std::set<int> own;
        std::map<int, size_t> held;
        std::vector<int> chain;
    };
    Held bones, found;  // the bones now, and as they were when the server last sent the table's state

private:
    std::string Step() const override {
        return fmt::format("step {}, {} bones, {} turn", static_cast<int>(Domino().gStep),
                           CardManager_37::Instance->hands[0].size(), Domino().m_bMyTurn ? "own" : "no");
    }
    void Listen() override {
        states = 0;
        for (auto& [id, handler] : Handlers())
            handler = [this, id = id, then = handler](ByteBuffer& body) {
                heard.insert(id);
                then(body);
            };
        const auto take = [this](int serial, const List<st37_BONE>& some) {
            bones.held[serial] += some.size();
            if (serial != Domino().nMySerial) return;
            for (const st37_BONE& bone : some) bones.own.insert(bone.nIDX);
        };
        Hear<R_37_DIVIDE>([=, this](const auto& deal) {
            bones = {};
            for (const auto& share : deal.lUSERS) take(share.stUSER.nSERIAL, share.lBONES);
        });
        Hear<R_37_GETBONEFROMDECK>([=](const auto& drawn) { take(drawn.stUSER.nSERIAL, drawn.lBONES); });
        Hear<R_37_GAMESTATE>([=, this](const auto& state) {
            ++states;
            bones = {};
            for (const auto& user : state.lUSERSTATE) take(user.stUSER.nSERIAL, user.lBONES);
            for (const auto& bone : state.stREG_BONE_INFO.lREG_BONES) bones.chain.push_back(bone.nIDX);
            found = bones;
        });
        Hear<R_37_BONEREG>([this](const auto& reg) {
            --bones.held[reg.stREG.stUSER.nSERIAL];
            bones.own.erase(reg.stREG.stREG_BONE.nIDX);
            bones.chain.push_back(reg.stREG.stREG_BONE.nIDX);
        });
        Hear<R_37_BONEREGERROR>([this](const auto&) { sent_ = false; });
        Hear<R_37_PASSPANALTY>([this](const auto& penalty) {
            money[penalty.stGET.nSERIAL] = penalty.stGET_HAVEMONEY.stHAVEMONEY;
            money[penalty.stLOST.nSERIAL] = penalty.stLOSE_HAVEMONEY.stHAVEMONEY;
        });
        Hear<R_37_RESULT>([this](const auto& result) {
            ++hands;
            for (const auto& entry : result.lUSER) money[entry.stUSER.nSERIAL] = entry.stHAVEMONEY.stHAVEMONEY;
        });
    }
    // Picks a bone in the draw for the lead. On Ana's turn, taps a lit bone and then one side of the board.
    void Act() override {
        if (Domino().gStep == GAME_STEP_37::IS_CHOICE_CARD && !Domino().m_bMyTurn) {
            S_37_CHOICE_BONE pick;
            pick.nCHOICE = picks_++ / 20 % 7;
            pick.send();
        }
        if (!Domino().m_bMyTurn) sent_ = false;
        if (!Domino().m_bMyTurn || !Domino().m_bRaycastStep || Domino()._bAuto || sent_) return;
        for (const auto& bone : CardManager_37::Instance->hands[0]) {
            if (!bone->IsMarked()) continue;
            onTurn();
            sent_ = true;
            bone->touch->onClick();
            BoneCenterArray_37::Instance->onTap({++picks_ % 2 ? 400.f : -400.f, 0});
            return;
        }
    }

    int picks_ = 0;
    bool sent_ = false;
};
