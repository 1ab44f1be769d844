#include "harness/monkey/StateChecks.h"

#include <fmt/format.h>

#include "game/state/documents/Topics.h"
#include "harness/SaveMarkCheck.h"
#include "harness/SavedState.h"

namespace kestrune {

std::string FindSaveDifference(UserData& state, Database& serverData) {
  const auto saved = LoadSavedState(state, serverData);
  UserData& loaded = *saved;
  if (!loaded.DataInit) return "it cannot be loaded: " + loaded.LoadError;

  for (int code = int(Item::Gold); code <= int(LastItem); ++code)
    if (const Item asset = Item(code); loaded.GetAsset(asset) != state.GetAsset(asset))
      return fmt::format("{} is {}, but saved as {}", NameOf(asset), state.GetAsset(asset), loaded.GetAsset(asset));
  for (const UserData::DataType topic : AllTopics) {
    if (UserData::GetSaveTable(topic).empty()) continue;
    const std::string played = state.GetSaveData(topic), saved = loaded.GetSaveData(topic);
    if (played == saved) continue;
    if (const std::string keys = SaveMarkCheck::Difference(topic, played, saved); !keys.empty())
      return fmt::format("the topic {} ( {})\n    played: {}\n    loaded: {}", NameOf(topic), keys, played, saved);
  }
  return {};
}

}  // namespace kestrune
