/*
 * Follows the chain of laid dominoes and finds where a bone may go. UpdateChain applies one laid
 * bone to the open places, while RebuildChain works out the same kind of joins from the full state
 * of a running hand. ChoosePlace turns a player's choice into a place number and relies on Fits to
 * compare pips. Nothing is stored here: the caller keeps the places and the chain and must pass
 * lists that match, because places name bones by nIDX.
 */
#include "protocol/room/domino.h"

#include <algorithm>

namespace {

// The pointer leads into chain, so it holds only until that list changes. An unknown nIDX gives
// null.
const st37_BONE* Find(const List<st37_BONE>& chain, int nIDX) {
    const auto found = std::ranges::find_if(chain, [&](const auto& bone) { return bone.nIDX == nIDX; });
    return found == chain.end() ? nullptr : &*found;
}

}  // namespace

BoneJoin UpdateChain(List<st37_REGPLACE>& places, const st37_UPDATE_BONECHAIN& update) {
    const st37_REGPLACE& target = update.stTARGET_PLACE_INFO;
    places.insert(places.end(), update.lNEW_PLACE_INFOS.begin(), update.lNEW_PLACE_INFOS.end());
    // The used place closes: with places 3 and 4 open, a bone laid at 4 that brings 5 leaves 3 and
    // 5. As this runs after the insertion, a new place with the target's number would go too.
    std::erase_if(places, [&](const auto& place) { return place.nREGPLACE_NO == target.nREGPLACE_NO; });

    const st37_BONECHAIN_NODE& node = update.stREG_CHAIN_INFO;
    // A bone that touches no other is the first of the chain, so nONTO stays -1 and nHALF stays
    // BS_NONE.
    if (node.nFIRSTIDX == -1 && node.nSECONDIDX == -1) return {update.stREG_BONE};
    return {update.stREG_BONE, target.nBONEIDX, static_cast<emBONESEQ_37>(target.nBONESEQ)};
}

std::vector<BoneJoin> RebuildChain(const st37_STATE_BONECHAIN& state) {
    std::vector<BoneJoin> chain;
    List<st37_BONE> laid;
    // Adds the bone if the half is 1 or 2 and the neighbour is already laid; otherwise it changes
    // nothing, and the caller can try the other neighbour.
    const auto join = [&](const st37_BONE& bone, int neighbour, int half) {
        if (half < 1 || half > 2 || !Find(laid, neighbour)) return false;
        chain.push_back({bone, neighbour, static_cast<emBONESEQ_37>(half)});
        return true;
    };
    for (size_t i = 0; i < state.lREG_BONES.size(); ++i) {
        const st37_BONE& bone = state.lREG_BONES[i];
        if (i == 0) {
            // The first bone is taken without looking at its node, whose neighbours can only have
            // been laid later.
            chain.push_back({bone});
        } else {
            // Node i describes bone i, so without a node the rest of the bones can't be placed and
            // the chain ends here.
            if (i >= state.lCHAIN_INFOS.size()) break;
            const st37_BONECHAIN_NODE& node = state.lCHAIN_INFOS[i];
            // A node may also name a neighbour that was laid later. If bone 9 lies between 2 and 5
            // and 2 came after it, the join with 2 fails because laid lacks it, and 9 joins 5. A
            // bone skipped here isn't added to laid, so bones that touch nothing else are skipped
            // as well.
            if (!join(bone, node.nFIRSTIDX, node.nFIRSTSEQ) && !join(bone, node.nSECONDIDX, node.nSECONDSEQ)) continue;
        }
        laid.push_back(bone);
    }
    return chain;
}

bool Fits(const st37_BONE& bone, const st37_REGPLACE& place, const List<st37_BONE>& chain) {
    const st37_BONE* end = Find(chain, place.nBONEIDX);
    if (!end) return false;
    // Any half other than BS_FIRST counts as the second. At the second half of a 3-5 the pips are
    // 5, so a 5-1 fits either way round.
    const int pips = place.nBONESEQ == emBONESEQ_37::BS_FIRST ? end->nFIRST : end->nSECOND;
    return bone.nFIRST == pips || bone.nSECOND == pips;
}

std::optional<int> ChoosePlace(const st37_BONE& bone, int nBONEIDX, bool left, const List<st37_REGPLACE>& places,
                               const List<st37_BONE>& chain) {
    // With no open place this is the first bone, and nBONEIDX isn't checked.
    if (places.empty()) return 0;
    // Both ends of a double fit alike while it lies alone, so the chosen side decides.
    const bool bySide = chain.size() == 1 && chain[0].nFIRST == chain[0].nSECOND;
    const auto side = left ? emBONESEQ_37::BS_FIRST : emBONESEQ_37::BS_SECOND;
    // Takes the first place at the chosen bone that fits. On a lone 3-5, a 5-1 goes to the 5
    // whatever side was chosen; on a lone 4-4, a 4-1 goes to the half that `left` names.
    for (const st37_REGPLACE& place : places) {
        if (place.nBONEIDX != nBONEIDX || (bySide && !(place.nBONESEQ == side))) continue;
        if (Fits(bone, place, chain)) return place.nREGPLACE_NO;
    }
    return {};
}
