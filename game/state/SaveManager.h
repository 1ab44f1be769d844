#pragma once

#include <algorithm>
#include <concepts>
#include <functional>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/scene/Component.h"
#include "game/data/Item.h"
#include "game/state/ChangeMarks.h"
#include "game/state/UserData.h"

namespace kestrune {

// Every change of the player's state goes through this class, which remembers what the next save must bring.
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
  static void SetEncrypted(T& field, std::type_identity_t<T> value, DataType type) {
    SetValue(field, std::move(value), type);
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
  // Removes the first equal element. A record that cannot be compared must be the list's own element, not a copy.
  template <class T>
  static void RemoveFromList(std::vector<T>& list, const std::type_identity_t<T>& value, DataType type) {
    const auto isMeant = [&value](const T& item) {
      if constexpr (std::equality_comparable<T>) return item == value;
      return &item == &value;
    };
    if (const auto found = std::ranges::find_if(list, isMeant); found != list.end()) list.erase(found);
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

  // What the server has not accepted yet.
  ChangeMarks<DataType, DataType::Property, DataType::Account> ChangedDataTypes;
  ChangeMarks<Item, Item::Gold, LastItem> ChangedAssetTypes;
  void ClearChangedDataTypes() { ChangedDataTypes.Clear(); }
  void ClearChangedAssetType();

  // Seconds since the last save, counted by the autosave.
  float Time = 0;
  void ResetSavetime() { Time = 0; }

  // Saves what has changed. `isSync` blocks the caller until that has been sent, for a few seconds at most.
  void Save(bool isSync = false);
  // Saves at the end of the frame, once for all that ask, unless another save has brought everything by then. For
  // rewards that the player has seen, and for payments that the server knows of: a killed game must not undo them.
  static void SaveSoon();
  // Tells the player, once, when the account file cannot be written: a guest would be lost at the next start.
  void SaveAccount();
  void SaveAsset(bool isSync);
  // Calls back once the server has accepted the topics, or at once when none has changed.
  void SaveDatas(bool isSync, std::function<void()> callback = {});

 private:
  void SaveLocally();
  Routine SaveAtEndOfFrame();

  // The last change that a save has been asked to bring.
  std::uint64_t savedUpTo = 0;
  RoutineHandle soon;
  bool hasWarnedOfAccount = false;
  // True during a blocking save, which sends the list of the assets itself.
  bool holdsCaller = false;
};

}  // namespace kestrune
