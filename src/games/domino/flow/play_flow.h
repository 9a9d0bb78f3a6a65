/*
 * Declares the view that turns the server's messages about a hand into what the table shows.
 * GameMain_37::Build adds it to the table's object and gives it the same handler table that the
 * room registers its own handlers in. The _rec_ methods receive the messages, and steps that take
 * time to show run as coroutines.
 */
#pragma once
#include "games/domino/hand/card_manager.h"
#include "games/table/room/packet_handlers.h"
#include "protocol/room/seats.h"

// Shows a hand from the draw for the lead to its last bone.
class PlayFlow_37 : public View {
public:
    explicit PlayFlow_37(PacketHandlers& handlers);

private:
    // Messages about the lead and the draw for it.
    void _rec_CurrentSun(const R_37_CURRENTSUN& sun);
    void _rec_ChoiceSun(const R_37_CHOICE_SUN& choice);
    void _rec_ChoiceBone(const R_37_CHOICE_BONE& pick);
    void _rec_ChoiceResult(const R_37_CHOICERESULT& result);

    void _rec_DivideCard(const R_37_DIVIDE& deal);
    void _rec_SetMission(const R_37_SETMISSION& mission);
    void _rec_CurrentTurn(const R_37_CURRENTTURN& turn);
    void _rec_BoneReg(const R_37_BONEREG& reg);
    void _rec_BoneRegError(const R_37_BONEREGERROR&);
    void _rec_GetBoneFromDeck(const R_37_GETBONEFROMDECK& drawn);
    void _rec_BonePass(const R_37_BONEPASS& pass);
    void _rec_PassPanalty(const R_37_PASSPANALTY& penalty);
    void _rec_MissionState(const R_37_MISSIONSTATE& state);

    static void ShowTurn(int serial, float seconds);
    void CurrentTurn(const R_37_CURRENTTURN& turn);
    void MissionState(const R_37_MISSIONSTATE& state);
    // The coroutines take their message by value: a reference could dangle once the caller has
    // returned while the coroutine is still waiting.
    Routine SetMission(R_37_SETMISSION mission);
    Routine BoneReg(R_37_BONEREG reg);
    Routine cr_GetBoneFromDeck(R_37_GETBONEFROMDECK drawn);
    Routine PassRoutine(R_37_BONEPASS pass);
    Routine cr_PassPanalty(R_37_PASSPANALTY penalty);
    Routine MovePenalty(R_37_PASSPANALTY penalty, float fade);
};
