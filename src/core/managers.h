#pragma once

// Makes the managers that every scene relies on. One of them opens the login scene.
void AddCoreManagers();
