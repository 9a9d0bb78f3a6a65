#pragma once
#include <string>

// Whether a secret in this address reaches only its server: over https, or a practice page on this machine.
bool IsPrivatePage(const std::string& address);
