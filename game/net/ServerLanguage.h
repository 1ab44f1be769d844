#pragma once

#include <string_view>

namespace kestrune {

// The code of the device's language in texts that the server sends: "kr", "jp", "vi", "cs", "ct" or "en".
std::string_view ServerLanguage();

}  // namespace kestrune
