#pragma once

#include <string>
#include <vector>

namespace kestrune {

// The keys of all the device's settings.
std::vector<std::string> SettingKeys();

}  // namespace kestrune
