#pragma once

#include <fmt/format.h>

#include <string>

#include "game/app/Root.h"
#include "game/data/Item.h"
#include "game/state/UserData.h"
#include "game/state/documents/Topics.h"

namespace kestrune {

// Everything that the player has and has reached, to tell whether anything has come of a deed.
inline std::string SavedState() {
  UserData& user = *Root::Instance()->UserData;
  std::string all;
  for (const UserData::DataType topic : AllTopics)
    if (topic != UserData::DataType::Time) all += user.GetSaveData(topic);
  for (const auto& [name, item] : NamesOf(Item{}).All()) all += fmt::format(",{}", user.GetAsset(Item(item)));
  return all;
}

}  // namespace kestrune
