#pragma once

#include <string>
#include <string_view>

namespace kestrune {

// Logins and purchases travel encrypted: a plain "http:" or "ws:" address is only taken as it is on this machine.
std::string SecureAddress(std::string_view address);

}  // namespace kestrune
