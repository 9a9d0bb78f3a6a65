#pragma once

// Creates the object that provides the device's services, such as photos, purchases and uploads.
void AddServices();
