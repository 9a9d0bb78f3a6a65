#pragma once

// Ends the session and leads back to the login scene, where somebody else can sign in.
void SignOut();
