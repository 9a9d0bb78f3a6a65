/*
 * Hooks motion into the world's loop: the first StartMotion call adds one callback, which steps
 * tweens before the four kinds of Moving.
 */
#include "engine/moving.h"

#include "engine/audio.h"
#include "engine/motion.h"
#include "engine/world.h"

void StartMotion() {
    static const bool joined = [] {
        World::afterRoutines.push_back([] {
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
