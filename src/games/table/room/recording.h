#pragma once

// For developers, through the settings file: "record": true records what happens at tables, and "replay" names such a
// recording, below the data folder, that plays instead of the login screen.
void AddRecording();
