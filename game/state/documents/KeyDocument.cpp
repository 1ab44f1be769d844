#include "game/state/documents/KeyDocument.h"

namespace kestrune {
namespace {

// Of a key that stands twice the last one counts.
const Json* Find(const Json& document, const DocumentKey& key) {
  const std::string number = std::to_string(key.number);
  const Json* found = nullptr;
  for (const auto& [name, value] : document.Members())
    if (name == key.name || name == number) found = &value;
  return found;
}

}  // namespace

void WriteKeys(std::span<const DocumentKey> keys, const UserData& state, JsonWriter& json) {
  json.BeginObject();
  for (const DocumentKey& key : keys) key.write(json.Key(key.name), state);
  json.EndObject();
}

void ReadKeys(std::span<const DocumentKey> keys, const Json& document, UserData& state) {
  if (!document.IsObject()) throw DocumentError("an object is expected");
  for (const DocumentKey& key : keys) {
    try {
      if (key.read) key.read(Find(document, key), state);
    } catch (const DocumentError& error) {
      throw DocumentError(std::string(key.name) + ": " + error.what());
    }
  }
}

const UserData& BlankState() {
  static const UserData blank{StateTables{}};
  return blank;
}

}  // namespace kestrune
