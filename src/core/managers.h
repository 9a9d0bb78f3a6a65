#pragma once

// Makes the managers that every scene relies on, before there is a scene. The last of them opens the login scene.
void AddCoreManagers();
