#pragma once
#include "engine/scene/object.h"

// Makes what lives as long as the app: the popup stack.
void AddPopupManagers();

// Makes the windows that every scene has, below its "UI Root".
void AddCommonPopups(Object* uiRoot);

// The back key, for a scene: false where nothing else has a use for it.
bool PopupsTakeBackKey();
