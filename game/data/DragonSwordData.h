#pragma once

#include <vector>

#include "engine/scene/DataAsset.h"
#include "engine/skeleton/SkeletonData.h"
#include "game/data/StatType.h"

namespace kestrune {

struct DragonSwordDataContainer {
  RECORD(DragonSwordDataContainer);
  FIELD(int, DragonSwordIdx);
  // Counts the swords that come from events; -1 for the others.
  FIELD(int, SpecialSwordIdx, -1);
  FIELD(int, Namekey);
  FIELD(int, SkillTitleKey);
  FIELD(int, DescriptionKey);
  // The dragon sword level from which this sword can be chosen.
  FIELD(int, UnlockLevel);
  // The costume that puts it into the hero's hand.
  FIELD(int, CustomizeKey);
  // In percent.
  FIELD(float, BossDamage);
  FIELD(int, StatKey);
  FIELD(enum StatType, StatType);
  FIELD(float, StatValue);
  OPTIONAL_FIELD(Ref<class SkeletonData>, SkeletonData);
  OPTIONAL_FIELD(Ref<class Skill>, DragonSwordSkill);
};

// The dragon swords; their place in the list is their number.
class DragonSwordData : public DataAsset {
  CONTENT(DragonSwordData);

 public:
  FIELD(std::vector<DragonSwordDataContainer>, DataList);

  // Null and a log line for a number that no sword has.
  const DragonSwordDataContainer* GetData(int idx) const;
  const DragonSwordDataContainer* GetDataBySpecialIdx(int idx) const;
  int GetEventSwordCount() const;
};

}  // namespace kestrune
