#pragma once

// Creates the objects that provide the device's services for the whole run: photos, purchases, videos, uploads.
// If this machine lacks a service, a stand-in plays it; the settings file says how the stand-ins behave.
void AddServices();
