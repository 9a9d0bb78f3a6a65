#pragma once
#include "engine/scene/object.h"

// For a manager that lives as long as the app: the first of its kind stays, whatever the scene; a later one goes with
// its object. True for the one that stays.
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
