#pragma once

namespace kestrune {

// Takes remarks and discards them. What somebody has to read goes to the engine's `Log`.
struct DLog {
  static void Log(const auto&) {}
};

}  // namespace kestrune
