#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/app/loaders/AssetList.h"

namespace kestrune {

// The skills of hero classes, skill cards and transformed enemies, by their numbers.
class HeroSkillLoader : public Component {
  CONTENT(HeroSkillLoader);

 public:
  FIELD(std::vector<Ref<class Skill>>, ClassSkillList);
  FIELD(std::vector<Ref<class Skill>>, SummonSkillList);

  Ref<class Skill> GetClassSkill(int idx) const { return AssetAt(ClassSkillList, idx); }
  // The asset that is named like the card's row, with its `SkillID` set. Null for a number without a row.
  Ref<class Skill> GetSkill(int id) const;
  // Enemies cast the same cards.
  Ref<class Skill> GetEnemyHeroSkill(int id) const { return GetSkill(id); }
};

}  // namespace kestrune
