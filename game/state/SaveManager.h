#pragma once

#include <algorithm>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/scene/Component.h"
#include "game/data/Item.h"
#include "game/state/UserData.h"

namespace kestrune {

// Through it every change of the player's state is made: it writes and remembers what the next save must bring.
class SaveManager : public Component {
  CONTENT(SaveManager);

 public:
  using DataType = UserData::DataType;

  template <class T>
  static void SetValue(T& field, std::type_identity_t<T> value, DataType type) {
    field = std::move(value);
    AddChangedDataType(type);
  }
  template <class T>
  static void SetAssetEncrypted(T& field, std::type_identity_t<T> value, Item type) {
    field = value;
    AddChangedAssetType(type);
  }
  template <class List>
  static void SetListIdx(List& list, int index, typename List::value_type value, DataType type) {
    list.at(index) = std::move(value);
    AddChangedDataType(type);
  }
  template <class Map>
  static void SetDictionaryValue(Map& dict, const typename Map::key_type& key, typename Map::mapped_type value,
                                 DataType type) {
    dict.insert_or_assign(key, std::move(value));
    AddChangedDataType(type);
  }
  template <class T>
  static void AddToList(std::vector<T>& list, std::type_identity_t<T> value, DataType type) {
    list.push_back(std::move(value));
    AddChangedDataType(type);
  }
  // Takes the first one out.
  template <class T>
  static void RemoveFromList(std::vector<T>& list, const std::type_identity_t<T>& value, DataType type) {
    if (const auto found = std::ranges::find(list, value); found != list.end()) list.erase(found);
    AddChangedDataType(type);
  }
  template <class Map>
  static void RemoveFromDictionary(Map& dict, const typename Map::key_type& key, DataType type) {
    dict.erase(key);
    AddChangedDataType(type);
  }
  template <class Collection>
  static void ClearList(Collection& list, DataType type) {
    list.clear();
    AddChangedDataType(type);
  }
  template <class Map>
  static void ClearDictionary(Map& dict, DataType type) {
    ClearList(dict, type);
  }

  // For changes that are made in place.
  static void AddChangedDataType(DataType type);
  static void AddChangedAssetType(Item type);

  // Saves what changed; the caller is held until it has been sent when it must be done now.
  void Save(bool isSync = false);
};

}  // namespace kestrune
