#pragma once

// Makes the scenes of all tables known.
void AddTableScenes();
