/*
 * Plays what one seat sends to another, and the jackpot's show with this player as its holder.
 */
#include "engine/device/device.h"
#include "games/zivized/seats/player.h"
#include "ui/anim/action_emoticon.h"

void Player_01::EffEmoticonOn(int endPlayer, int emoIdx) {
    const Player_01& target = *players.at(endPlayer);
    if (emoIdx <= kFaces) return ThrowEmoticon(emoIdx, target);
    if (emoIdx > kLast) return;
    if (target.IsMe()) Device::Vibrate();
    // The actions follow the faces, so the id `kFaces` + 1 becomes action 0.
    AcEmoCol::Instance()->PlayActionEmoticon(EmoticonPos(), target.EmoticonPos(), emoIdx - kFaces - 1, endPlayer);
}

void Player_01::PlayerJackpot(float Movetime, Ref<Object> plate, Call near, Call there) {
    const JackpotMark::Holder holder{m_strPhotoname, nSex, IsMe()};
    jackpot_->Play(Movetime, holder, std::move(plate), std::move(near), std::move(there));
}
