#include "game/ui/RewardPicture.h"

#include "engine/ui/Image.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/TransformationData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/CharacterResourceData.h"
#include "game/data/records/CoworkerData.h"
#include "game/data/records/CustomizeData.h"
#include "game/data/records/HeroSkillData.h"
#include "game/data/records/ItemTableData.h"

namespace kestrune {

namespace {

constexpr int FirstDragon = 700001, FirstCoworker = 750001, FirstSkill = 800001;

}  // namespace

RewardPicture::Kind RewardPicture::KindOf(int key) {
  if (key >= 300001 && key <= 400000) return Kind::Asset;
  if (key < 500000 || key > 850000) return Kind::Unknown;
  if (key < FirstDragon) return Kind::Costume;
  if (key < FirstCoworker) return Kind::Dragon;
  return key < FirstSkill ? Kind::Coworker : Kind::Skill;
}

RewardPicture RewardPicture::Of(int key) {
  const Root& root = *Root::Instance();
  const GameData& tables = *root.GameData;
  switch (KindOf(key)) {
    case Kind::Asset:
      if (const auto* row = tables.GetTableDataByID<ItemTableData>(key)) return {Sprite::Find(row->Icon), row->NameKey};
      break;
    case Kind::Costume:
      if (const auto* row = tables.GetTableDataByID<CustomizeData>(key))
        return {Sprite::Find(row->IconName), row->NameKey};
      break;
    case Kind::Dragon:
      if (const auto* dragon = root.TransformationData->GetData(key - FirstDragon))
        return {dragon->Image, dragon->NameKey};
      break;
    case Kind::Coworker:
      if (const auto* row = tables.GetTableDataByID<CoworkerData>(key - FirstCoworker)) {
        const auto* unit = tables.GetTableDataByID<CharacterData>(row->CharacterKey);
        const auto* looks = tables.GetTableDataByID<CharacterResourceData>(row->CharacterKey);
        if (unit && looks) return {Sprite::Find(looks->Icon), unit->NameKey, row->Grade};
      }
      break;
    case Kind::Skill:
      if (const auto* row = tables.GetTableDataByID<HeroSkillData>(key - FirstSkill))
        return {Sprite::Find(row->SkillIcon), row->NameKey, row->Grade};
      break;
    case Kind::Unknown: break;
  }
  return {};
}

}  // namespace kestrune
