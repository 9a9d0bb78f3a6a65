#pragma once
#include "engine/object.h"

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

// Makes the managers that every scene relies on, before there is a scene. The last of them opens the login scene.
void AddCoreManagers();
