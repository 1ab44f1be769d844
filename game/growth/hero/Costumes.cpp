#include "game/growth/hero/Costumes.h"

#include <algorithm>

#include "game/app/Root.h"
#include "game/data/DragonSwordData.h"
#include "game/data/GameData.h"
#include "game/data/records/ClassCostumeData.h"
#include "game/state/UserData.h"

namespace kestrune {

using enum CustomizeType;

namespace {

// The ids stand in the order of the slots.
std::vector<CustomSetting> InSlotOrder(const std::vector<int>& ids) {
  std::map<CustomizeType, int> worn;
  for (std::size_t slot = 0; slot < ids.size(); ++slot) worn[CustomizeType(slot)] = ids[slot];
  return CostumesOf(worn);
}

}  // namespace

std::vector<CustomSetting> WornCostumes() {
  return CostumesOf(Root::Instance()->UserData->CustomizeDic);
}

std::vector<CustomSetting> CostumesOf(const std::map<CustomizeType, int>& worn) {
  std::vector<CustomSetting> costumes;
  for (const auto& [type, id] : worn) {
    CustomSetting& costume = costumes.emplace_back();
    costume.Type = type;
    costume.ID = id;
  }
  return costumes;
}

std::vector<CustomSetting> ClassCostumes(HeroClass heroClass, bool changeFace) {
  const Root& root = *Root::Instance();
  const auto rows = root.GameData->TableDataDic<ClassCostumeData>();
  const auto row = std::ranges::find(rows, heroClass, &ClassCostumeData::HeroClass);
  if (row == rows.end()) return {};

  const UserData& user = *root.UserData;
  const DragonSwordDataContainer* sword =
      user.DragonSword == -1 ? nullptr : root.DragonSwordData->GetData(user.DragonSword);
  std::vector<int> ids{sword ? sword->CustomizeKey : row->Weapon, row->Shield, row->Head, row->Neck, row->Armor};
  if (changeFace)
    ids.insert(ids.end(), {row->Face, row->Hair});
  else if (user.CustomizeDic.contains(Face) && user.CustomizeDic.contains(Hair))
    ids.insert(ids.end(), {user.CustomizeDic.at(Face), user.CustomizeDic.at(Hair)});
  return InSlotOrder(ids);
}

}  // namespace kestrune
