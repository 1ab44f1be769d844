#include "harness/SaveMarkCheck.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/ui/Button.h"
#include "game/state/PlayedRoot.h"
#include "game/state/SaveManager.h"
#include "game/state/documents/Topics.h"

namespace kestrune {
namespace {

using DataType = UserData::DataType;

struct Key {
  DataType topic;
  std::string_view name;
};

// Copies of other topics for other players to see, and values that are put right anew at every use.
constexpr Key UnmarkedKeys[] = {
    {DataType::Property, "Equipments"},
    {DataType::Property, "EquippedCoworker"},
    {DataType::Property, "EquippedHeroSkill"},
    {DataType::Property, "EquippedDragonRelics"},
    {DataType::Property, "Dragons"},
    {DataType::Property, "CostumeDic"},
    {DataType::Property, "Nickname"},
    {DataType::Property, "DragonExp"},
    {DataType::Property, "MembershipStar"},
    {DataType::Time, "Assets"},
    {DataType::Time, "AreAssetsListed"},
    {DataType::Time, "SaveCount"},
    {DataType::Time, "SavedBy"},
};

// Long runs press thousands of buttons: after so many checks in one game, only a sample is made.
constexpr int FullChecks = 200, SampleEvery = 25;

bool IsDue() {
  static Ref<Root> counted;
  static int checks = 0;
  if (!counted) checks = 0;
  counted = Root::Instance();
  return ++checks <= FullChecks || checks % SampleEvery == 0;
}

bool IsUploaded(DataType topic) {
  return !UserData::GetSaveTable(topic).empty();
}

const bool checksPresses = (Button::AroundPress = [](const std::function<void()>& press) {
  const SaveMarkCheck check;
  press();
}, true);

}  // namespace

std::function<void(const std::string&)> SaveMarkCheck::OnFault;

std::string SaveMarkCheck::Difference(DataType topic, const std::string& before, const std::string& after) {
  const Json old = Json::Parse(before).value_or(Json()), now = Json::Parse(after).value_or(Json());
  if (!old.IsObject() || !now.IsObject()) return "its list";
  std::string keys = old.Members().size() > now.Members().size() ? "a removed entry " : "";
  for (const auto& [name, value] : now.Members()) {
    const auto isThis = [&](const Key& key) { return key.topic == topic && key.name == name; };
    if (old[name] != value && std::ranges::none_of(UnmarkedKeys, isThis)) keys += name + " ";
  }
  return keys;
}

SaveMarkCheck::SaveMarkCheck() {
  const Root* root = PlayedRoot();
  if (!root || !IsLoaded(*root) || !IsDue()) return;
  state = root->UserData;
  for (const DataType topic : AllTopics) documents.push_back(IsUploaded(topic) ? state->GetSaveData(topic) : "");
  for (int code = int(Item::Gold); code <= int(LastItem); ++code) assets.push_back(state->GetAsset(Item(code)));
  topicMoment = root->SaveManger->ChangedDataTypes.Now();
  assetMoment = root->SaveManger->ChangedAssetTypes.Now();
}

SaveMarkCheck::~SaveMarkCheck() {
  if (!state || !IsPlayed(state.Get()) || !state->DataInit) return;
  const auto report = [](const std::string& what) {
    const std::string fault = what + " has changed without a save mark";
    OnFault ? OnFault(fault) : Log::Error("{}", fault);
  };
  const SaveManager& saves = *Root::Instance()->SaveManger;
  for (std::size_t i = 0; i < documents.size(); ++i) {
    const DataType topic = AllTopics[i];
    if (!IsUploaded(topic) || saves.ChangedDataTypes.WasMarkedSince(topic, topicMoment)) continue;
    const std::string document = state->GetSaveData(topic);
    if (document == documents[i]) continue;
    if (const std::string keys = Difference(topic, documents[i], document); !keys.empty())
      report(fmt::format("The topic {} ( {})", NameOf(topic), keys));
  }
  for (std::size_t i = 0; i < assets.size(); ++i) {
    const Item asset = Item(int(Item::Gold) + int(i));
    if (state->GetAsset(asset) != assets[i] && !saves.ChangedAssetTypes.WasMarkedSince(asset, assetMoment))
      report(fmt::format("The asset {}", NameOf(asset)));
  }
}

}  // namespace kestrune
