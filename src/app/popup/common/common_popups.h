#pragma once
#include "engine/scene/object.h"

// Creates the popup stack, which lives as long as the app.
void AddPopupManagers();

// Creates the windows that every scene has, below its "UI Root".
void AddCommonPopups(Object* uiRoot);

// Lets the loading circle and the open windows take the back key. Returns false if the scene may use it.
bool PopupsTakeBackKey();
