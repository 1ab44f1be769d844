#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/scene/DataAsset.h"
#include "engine/scene/Template.h"
#include "engine/skeleton/SkeletonData.h"
#include "game/data/StatType.h"

namespace kestrune {

// All about one dragon: its own form, and that of the hero who becomes one with it.
struct TransformationDataContainer {
  RECORD(TransformationDataContainer);
  FIELD(int, DragonIdx);
  // Counts the dragons that come from events; -1 for the others.
  FIELD(int, SpecialDragonIdx, -1);
  FIELD(int, NameKey);
  FIELD(int, SkillTitleKey);
  FIELD(int, SkillDescrKey);
  // The dragon level at which it joins.
  FIELD(int, UnlockLevel);
  FIELD(int, CharacterKey);
  FIELD(int, RewardIdx);
  FIELD(float, RespawnTime);
  // In percent, with the text that names the stat.
  FIELD(enum StatType, StatType);
  FIELD(float, StatValue);
  FIELD(int, StatKey);
  FIELD(Ref<Sprite>, Image);
  OPTIONAL_FIELD(Ref<class SkeletonData>, SkeletonData);
  OPTIONAL_FIELD(Ref<class SkeletonData>, SkillSkeletonData);
  OPTIONAL_FIELD(Ref<class SkeletonData>, SkillBtnSkeletonData);
  OPTIONAL_FIELD(Ref<class Skill>, TransformSkill);
  OPTIONAL_FIELD(Ref<Template>, AttackFx);
  OPTIONAL_FIELD(Ref<Template>, HitFx);
  // Without one it strikes from near.
  OPTIONAL_FIELD(Ref<Template>, Projectile);
  OPTIONAL_FIELD(Ref<Template>, PlayerPrefab);
};

// The dragons; their place in the list is their number.
class TransformationData : public DataAsset {
  CONTENT(TransformationData);

 public:
  FIELD(std::vector<TransformationDataContainer>, DataList);

  // Null and a log line for a number that no dragon has.
  const TransformationDataContainer* GetData(int idx) const;
  const TransformationDataContainer* GetDataBySpecialIdx(int idx) const;
  int GetEventDragonCount() const;
};

}  // namespace kestrune
