#pragma once

// The scene "Login", where the app starts.
void BuildLoginScene();
