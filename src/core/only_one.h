#pragma once
#include "engine/scene/object.h"

// Keeps a single manager: the first one stays across scenes, a later one destroys its own object. Returns whether
// `self` stays.
template <class Manager>
bool OnlyOne(Ref<Manager>& one, Manager* self) {
    if (one) {
        self->object->Destroy();
        return false;
    }
    one = self;
    self->object->KeepAcrossScenes();
    return true;
}
