#include "game/state/storage/SecureSettingsStore.h"

#include <fmt/format.h>
#include <openssl/evp.h>

#include "engine/base/Cipher.h"
#include "engine/base/Settings.h"
#include "game/data/Deployment.h"
#include "game/state/documents/JsonForms.h"

namespace kestrune {
namespace {

constexpr int KeyBytes = 32, BlockBytes = 16, Rounds = 1000;
constexpr std::size_t HashLen = 32;
// The hidden names of all entries, one after the other.
constexpr std::string_view NamesKey = "SecureSettings";

const unsigned char* Bytes(std::string_view text) {
  return reinterpret_cast<const unsigned char*>(text.data());
}
unsigned char* Room(std::string& text) {
  return reinterpret_cast<unsigned char*>(text.data());
}

std::string ToBase64(std::string_view bytes) {
  std::string text(bytes.size() / 3 * 4 + 5, 0);
  text.resize(EVP_EncodeBlock(Room(text), Bytes(bytes), int(bytes.size())));
  return text;
}

std::string FromBase64(std::string_view text) {
  std::string bytes(text.size(), 0);
  const int filled = text.ends_with("==") ? 2 : text.ends_with("=") ? 1 : 0;
  bytes.resize(std::max(0, EVP_DecodeBlock(Room(bytes), Bytes(text), int(text.size())) - filled));
  return bytes;
}

std::string Derive(std::string_view setting, int count) {
  const std::string phrase = Deployment::Get(setting), salt = Deployment::Get("SETTINGS_SALT");
  std::string bytes(count, 0);
  PKCS5_PBKDF2_HMAC_SHA1(phrase.data(), int(phrase.size()), Bytes(salt), int(salt.size()), Rounds, count, Room(bytes));
  return bytes;
}

// The key, then the start vector.
std::string_view Secret() {
  static const std::string secret = Derive("SETTINGS_VALUE_PHRASE", KeyBytes + BlockBytes);
  return secret;
}

std::string HiddenName(std::string_view key) {
  static const std::string saltForKey = ToBase64(Derive("SETTINGS_NAME_PHRASE", BlockBytes));
  return SecureSettingsStore::MakeHash(std::string(key) + saltForKey);
}

}  // namespace

std::string SecureSettingsStore::MakeHash(std::string_view text) {
  std::string digest(HashLen / 2, 0), digits;
  EVP_Digest(text.data(), text.size(), Room(digest), nullptr, EVP_md5(), nullptr);
  for (const unsigned char byte : digest) digits += fmt::format("{:02x}", byte);
  return digits;
}

std::string SecureSettingsStore::Encrypt(std::string_view text) {
  return ToBase64(Cipher::Encrypt(text, Secret().substr(0, KeyBytes), Secret().substr(KeyBytes)));
}

std::string SecureSettingsStore::Decrypt(std::string_view text) {
  return Cipher::Decrypt(FromBase64(text), Secret().substr(0, KeyBytes), Secret().substr(KeyBytes)).value_or("");
}

void SecureSettingsStore::SetSecurityValue(std::string_view key, std::string_view value) {
  const std::string name = HiddenName(key), names = Settings::GetText(NamesKey);
  if (names.find(name) == std::string::npos) Settings::SetText(NamesKey, names + name);
  Settings::SetText(name, Encrypt(std::string(value) + MakeHash(value)));
}

std::string SecureSettingsStore::GetSecurityValue(std::string_view key) {
  const std::string text = Decrypt(Settings::GetText(HiddenName(key)));
  if (text.size() < HashLen) return "";
  const std::string value = text.substr(0, text.size() - HashLen);
  return text.ends_with(MakeHash(value)) ? value : "";
}

void SecureSettingsStore::SetLong(std::string_view key, std::int64_t value) {
  SetSecurityValue(key, std::to_string(value));
}
void SecureSettingsStore::SetFloat(std::string_view key, float value) {
  SetSecurityValue(key, fmt::format("{}", value));
}

std::string SecureSettingsStore::GetString(std::string_view key, std::string_view defaultValue) {
  const std::string value = GetSecurityValue(key);
  return value.empty() ? std::string(defaultValue) : value;
}
int SecureSettingsStore::GetInt(std::string_view key, int defaultValue) {
  return ParseNumber<int>(GetSecurityValue(key)).value_or(defaultValue);
}
std::int64_t SecureSettingsStore::GetLong(std::string_view key, std::int64_t defaultValue) {
  return ParseNumber<std::int64_t>(GetSecurityValue(key)).value_or(defaultValue);
}
float SecureSettingsStore::GetFloat(std::string_view key, float defaultValue) {
  return ParseNumber<float>(GetSecurityValue(key)).value_or(defaultValue);
}
bool SecureSettingsStore::GetBool(std::string_view key, bool defaultValue) {
  const std::string value = GetSecurityValue(key);
  return value == "True" || (value != "False" && defaultValue);
}

void SecureSettingsStore::DeleteAll() {
  const std::string names = Settings::GetText(NamesKey);
  for (std::size_t place = 0; place < names.size(); place += HashLen) Settings::Delete(names.substr(place, HashLen));
  Settings::Delete(NamesKey);
}

void SecureSettingsStore::Save() {
  Settings::Flush();
}

}  // namespace kestrune
