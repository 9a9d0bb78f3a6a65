#pragma once

// Ends the session and opens the login scene. A stored id and password stay.
void SignOut();
