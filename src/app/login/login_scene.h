#pragma once

// The scene "Login", where the app starts and to which signing out returns.
void BuildLoginScene();
