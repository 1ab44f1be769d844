#include "game/ui/RewardPicture.h"

#include "engine/ui/Image.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/RewardKey.h"
#include "game/data/TransformationData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/CharacterResourceData.h"
#include "game/data/records/CoworkerData.h"
#include "game/data/records/CustomizeData.h"
#include "game/data/records/HeroSkillData.h"
#include "game/data/records/ItemTableData.h"

namespace kestrune {

RewardPicture RewardPicture::Of(int key) {
  const Root& root = *Root::Instance();
  const GameData& tables = *root.GameData;
  switch (const auto [kind, id] = RewardKey(key); kind) {
    case RewardKind::Asset:
      if (const auto* row = tables.GetTableDataByID<ItemTableData>(id)) return {Sprite::Find(row->Icon), row->NameKey};
      break;
    case RewardKind::Costume:
      if (const auto* row = tables.GetTableDataByID<CustomizeData>(id))
        return {Sprite::Find(row->IconName), row->NameKey};
      break;
    case RewardKind::Dragon:
      if (const auto* dragon = root.TransformationData->GetData(id)) return {dragon->Image, dragon->NameKey};
      break;
    case RewardKind::Coworker:
      if (const auto* row = tables.GetTableDataByID<CoworkerData>(id)) {
        const auto* unit = tables.GetTableDataByID<CharacterData>(row->CharacterKey);
        const auto* looks = tables.GetTableDataByID<CharacterResourceData>(row->CharacterKey);
        if (unit && looks) return {Sprite::Find(looks->Icon), unit->NameKey, row->Grade};
      }
      break;
    case RewardKind::Skill:
      if (const auto* row = tables.GetTableDataByID<HeroSkillData>(id))
        return {Sprite::Find(row->SkillIcon), row->NameKey, row->Grade};
      break;
    case RewardKind::Ingredient:
    case RewardKind::Unknown: break;
  }
  return {};
}

}  // namespace kestrune
