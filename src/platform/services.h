#pragma once

// Creates the object that provides the device's services for the whole run, such as photos, purchases and uploads.
// Stand-ins play services that this machine lacks, in the way that the settings file says.
void AddServices();
