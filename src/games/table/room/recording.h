#pragma once

// For developers, by the settings file: "record": "yes" writes every stay at a table down, and "replay" names such a
// recording, below the data folder, that plays in place of the login screen.
void AddRecording();
