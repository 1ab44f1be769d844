#include "engine/base/Settings.h"

#include <functional>
#include <map>
#include <utility>

#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/SettingKeys.h"

namespace kestrune {

namespace {

struct Store {
  Files::Path file;
  std::map<std::string, Json, std::less<>> values;
  bool isChanged = false;
};

Store Load(Files::Path file) {
  Store store{std::move(file), {}, false};
  const auto text = Files::Read(store.file);
  if (!text) return store;
  std::string error;
  if (auto json = Json::Parse(*text, &error)) {
    for (auto& [key, value] : json->Members()) store.values.insert_or_assign(std::move(key), std::move(value));
  } else {
    Log::Warning("The device settings are unreadable and start anew: {}", error);
  }
  return store;
}

// The store of the present data folder.
Store& Current() {
  static Store store;
  static Files::Path folder;
  if (folder.native() != Files::DataFolder().native()) {
    folder = Files::DataFolder();
    store = Load(folder / "settings.json");
  }
  return store;
}

const Json& Find(std::string_view key) {
  static const Json none;
  const auto& values = Current().values;
  const auto found = values.find(key);
  return found == values.end() ? none : found->second;
}

void Set(std::string_view key, Json value) {
  Store& store = Current();
  const auto found = store.values.find(key);
  if (found == store.values.end()) {
    store.values.emplace(key, std::move(value));
  } else if (found->second != value) {
    found->second = std::move(value);
  } else {
    return;
  }
  store.isChanged = true;
}

}  // namespace

int Settings::GetInt(std::string_view key, int otherwise) {
  return Find(key).AsNumber<int>(otherwise);
}
float Settings::GetFloat(std::string_view key, float otherwise) {
  return Find(key).AsNumber<float>(otherwise);
}
std::string Settings::GetText(std::string_view key, std::string_view otherwise) {
  const Json& value = Find(key);
  return value.IsText() ? value.AsText() : std::string(otherwise);
}

void Settings::SetInt(std::string_view key, int value) {
  Set(key, value);
}
void Settings::SetFloat(std::string_view key, float value) {
  Set(key, value);
}
void Settings::SetText(std::string_view key, std::string_view value) {
  Set(key, value);
}

bool Settings::Has(std::string_view key) {
  return !Find(key).IsNull();
}

void Settings::Delete(std::string_view key) {
  Store& store = Current();
  if (const auto found = store.values.find(key); found != store.values.end()) {
    store.values.erase(found);
    store.isChanged = true;
  }
}

std::vector<std::string> SettingKeys() {
  std::vector<std::string> keys;
  for (const auto& [key, value] : Current().values) keys.push_back(key);
  return keys;
}

void Settings::DeleteAll() {
  Store& store = Current();
  store.isChanged = store.isChanged || !store.values.empty();
  store.values.clear();
}

void Settings::Flush() {
  Store& store = Current();
  if (!store.isChanged) return;
  JsonWriter writer;
  writer.BeginObject();
  for (const auto& [key, value] : store.values) value.WriteTo(writer.Key(key));
  writer.EndObject();
  store.isChanged = !Files::Write(store.file, writer.Text());
}

}  // namespace kestrune
