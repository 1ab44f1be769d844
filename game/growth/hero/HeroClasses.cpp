#include "game/growth/hero/HeroClasses.h"

#include <algorithm>

#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/ClassCostumeData.h"
#include "game/state/UserData.h"

namespace kestrune {

const HeroClassData& ClassRow(int heroClass) {
  static const HeroClassData none;
  const auto* row = Root::Instance()->GameData->GetTableDataByID<HeroClassData>(heroClass);
  return row ? *row : none;
}

const HeroClassData& CurrentClassRow() {
  return ClassRow(int(Root::Instance()->UserData->HeroClass));
}

std::vector<CustomSetting> ClassOutfit(HeroClass heroClass) {
  const Root& root = *Root::Instance();
  const auto rows = root.GameData->TableDataDic<ClassCostumeData>();
  const auto row = std::ranges::find(rows, heroClass, &ClassCostumeData::HeroClass);
  if (row == rows.end()) return {};
  using enum CustomizeType;
  std::map<CustomizeType, int> outfit{{Weapon, row->Weapon}, {Shield, row->Shield}, {Head, row->Head},
                                      {Neck, row->Neck},     {Armor, row->Armor},   {Face, row->Face},
                                      {Hair, row->Hair}};
  for (const auto& [type, id] : root.UserData->CustomizeDic)
    if (type == Face || type == Hair) outfit[type] = id;
  return CostumesOf(outfit);
}

}  // namespace kestrune
