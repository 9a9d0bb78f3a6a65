#pragma once

// The scene "Login", where every run of the app starts and to which signing out returns.
void BuildLoginScene();
