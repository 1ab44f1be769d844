#pragma once

#include <string_view>

namespace kestrune {

// Whether an address such as "http://localhost:8300/" leads to a server on this machine.
bool IsThisMachine(std::string_view address);

}  // namespace kestrune
