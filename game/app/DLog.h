#pragma once

namespace kestrune {

// Takes remarks and discards them. What somebody has to read goes to the engine's `Log`.
struct DLog {
  static void Log(const auto&) {}
  static void LogWarning(const auto&) {}
  static void LogError(const auto&) {}
  static void LogFormat(const auto&, const auto&...) {}
};

}  // namespace kestrune
