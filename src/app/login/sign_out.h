#pragma once

// Ends the session and leads back to the login scene.
void SignOut();
