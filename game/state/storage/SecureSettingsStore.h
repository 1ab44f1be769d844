#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace kestrune {

// Device settings whose names are hidden and whose values are encrypted. One that was tampered with, or that is of
// another kind, reads as the default.
class SecureSettingsStore {
 public:
  static void SetInt(std::string_view key, int value) { SetLong(key, value); }
  static void SetLong(std::string_view key, std::int64_t value);
  static void SetFloat(std::string_view key, float value);
  static void SetBool(std::string_view key, bool value) { SetSecurityValue(key, value ? "True" : "False"); }

  static std::string GetString(std::string_view key, std::string_view defaultValue = {});
  static int GetInt(std::string_view key, int defaultValue = 0);
  static std::int64_t GetLong(std::string_view key, std::int64_t defaultValue = 0);
  static float GetFloat(std::string_view key, float defaultValue = 0);
  static bool GetBool(std::string_view key, bool defaultValue = false);

  static void SetSecurityValue(std::string_view key, std::string_view value);
  // Empty when there is none to be trusted.
  static std::string GetSecurityValue(std::string_view key);

  // Only what was written here.
  static void DeleteAll();
  static void Save();

  // MD5, as 32 hexadecimal digits.
  static std::string MakeHash(std::string_view text);
  // To and from Base64. What cannot be decrypted gives an empty text.
  static std::string Encrypt(std::string_view text);
  static std::string Decrypt(std::string_view text);
};

}  // namespace kestrune
