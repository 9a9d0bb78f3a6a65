#pragma once

// Makes what does the device's services for the app, for the whole run: photos, purchases, videos, uploads. What this
// machine lacks of a phone is played by stand-ins, as the settings file wants them.
void AddServices();
