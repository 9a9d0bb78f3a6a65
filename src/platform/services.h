#pragma once

// Creates the objects that provide the device's services for the whole run: photos, purchases, videos, uploads.
// Stand-ins play what only a phone has, as the settings file says.
void AddServices();
