#pragma once

#include <string_view>

namespace kestrune {

// What this build calls itself towards servers and stores.
struct AppInfo {
  static constexpr std::string_view Version = "1.0.0", Identifier = "game.kestrune.client";
};

}  // namespace kestrune
