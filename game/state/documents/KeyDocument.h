#pragma once

#include <functional>
#include <span>

#include "game/state/UserData.h"
#include "game/state/documents/RecordForms.h"

namespace kestrune {

// One member of a document that is an object of named keys. A list of these drives both its writing and its reading.
struct DocumentKey {
  enum Form {
    Plain = 0,
    // The value's JSON stands inside a text.
    Quoted = 1,
    // A list that is cut or filled up to the length it has for a new player.
    Fixed = 2,
    // A text of digits; anything else reads as the value of a new player.
    Time = 4,
    Required = 8,
    // Written for other players, and never read back.
    NotRead = 16,
  };

  // Old documents have the number in the place of the name.
  int number;
  std::string_view name;
  std::function<void(JsonWriter&, const UserData&)> write;
  // Gets null for an absent key.
  std::function<void(const Json*, UserData&)> read{};
};

void WriteKeys(std::span<const DocumentKey> keys, const UserData& state, JsonWriter& json);
// Unknown keys are skipped.
void ReadKeys(std::span<const DocumentKey> keys, const Json& document, UserData& state);

// A new player's state, made without any tables.
const UserData& BlankState();

// An absent key reads as `absent`, or else as the value of a new player.
template <class T>
DocumentKey FieldKey(int number, std::string_view name, T UserData::* field, int form = DocumentKey::Plain,
                     std::type_identity_t<std::optional<T>> absent = {}) {
  DocumentKey key{number, name, [=](JsonWriter& json, const UserData& state) {
                    form& DocumentKey::Quoted ? void(json.Value(ToJsonText(state.*field)))
                                              : WriteJson(json, state.*field);
                  }};
  if (form & DocumentKey::NotRead) return key;
  key.read = [=](const Json* json, UserData& state) {
    T& value = state.*field;
    const T& usual = absent ? *absent : BlankState().*field;
    if (!json) {
      if (form & DocumentKey::Required) throw DocumentError("it is missing");
      value = usual;
      return;
    }
    if constexpr (std::same_as<T, std::string>)
      if (form & DocumentKey::Time) return ReadJson(*json, TimeText<std::string>{value, usual});
    ReadJson(*json, value);
    if constexpr (requires { value.emplace_back(); }) {
      if (!(form & DocumentKey::Fixed)) return;
      while (value.size() < usual.size()) value.push_back(usual[value.size()]);
      value.resize(usual.size());
    }
  };
  return key;
}

// The server keeps the assets apart from the documents and takes them by a request of their own, and either request may
// get through alone. So the documents bring the amounts that belong to them, and those count during play. The last save
// of a session hands over to the server's list (AreAssetsListed).
DocumentKey AssetsKey(int number);

}  // namespace kestrune

// The key that is named like its field: KEY(number, Field, form, absent).
#define KEY(number, Field, ...) FieldKey(number, #Field, &UserData::Field __VA_OPT__(, ) __VA_ARGS__)
