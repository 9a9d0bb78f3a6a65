#pragma once

// Builds the scene "Login", where the app starts.
void BuildLoginScene();
