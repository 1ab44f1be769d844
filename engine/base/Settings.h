#pragma once

#include <string>
#include <string_view>

namespace kestrune {

// Small values that the device keeps from run to run, by key. A value of another kind reads as the default.
// Changes stand in memory at once and reach the disk with the next Flush; main thread only.
class Settings {
 public:
  static int GetInt(std::string_view key, int otherwise = 0);
  static float GetFloat(std::string_view key, float otherwise = 0);
  static std::string GetText(std::string_view key, std::string_view otherwise = {});

  static void SetInt(std::string_view key, int value);
  static void SetFloat(std::string_view key, float value);
  static void SetText(std::string_view key, std::string_view value);

  static bool Has(std::string_view key);
  static void Delete(std::string_view key);
  static void DeleteAll();

  static void Flush();
};

}  // namespace kestrune
