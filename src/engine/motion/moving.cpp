/*
 * Hooks the motion of all kinds into the world's frame, once and after its routines.
 */
#include "engine/motion/moving.h"

#include "engine/device/audio.h"
#include "engine/motion/clip_player.h"
#include "engine/motion/figure.h"
#include "engine/motion/particles.h"
#include "engine/motion/tween.h"
#include "engine/scene/world.h"

void StartMotion() {
    static const bool joined = [] {
        World::afterRoutines.push_back([] {
            // Tweens go before clips, so a place that a tween sets becomes the resting pose of a
            // clip in the same frame.
            Tween::RunFrame();
            Moving<Figure>::RunFrame();
            Moving<ClipPlayer>::RunFrame();
            Moving<Particles>::RunFrame();
            Moving<AudioSource>::RunFrame();
        });
        return true;
    }();
    (void)joined;
}
