#pragma once

#include <map>

#include "engine/base/Json.h"
#include "game/data/CustomizeType.h"
#include "game/data/HeroClass.h"
#include "game/state/documents/RecordForms.h"

namespace kestrune {

// Another player's Property document. That player's game may be newer, older or broken.
class Profile {
 public:
  // From one entry of the list that `GetOtherPlayerData` brings.
  explicit Profile(const Json& entry);

  int AccountID = 0;
  // Whether the player has saved anything, and whether that holds a document.
  bool HasData = false, HasDocument = false;

  // False, with the field as it was, when the document lacks the key or its value does not fit.
  template <class T>
  bool Read(std::string_view key, T& field) const {
    if (document[key].IsNull()) return false;
    try {
      T value{};
      ReadJson(document[key], value);
      field = std::move(value);
      return true;
    } catch (const DocumentError&) {
      return false;
    }
  }
  bool ReadClass(HeroClass& heroClass) const;
  std::map<CustomizeType, int> ReadCostumes() const;

  // What this game can show in the place of a class or costumes that it does not know.
  static HeroClass KnownClass(int number);
  static std::map<CustomizeType, int> KnownCostumes(std::map<CustomizeType, int> costumes);

 private:
  Json document;
};

}  // namespace kestrune
