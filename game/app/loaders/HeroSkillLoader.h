#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/app/loaders/AssetList.h"

namespace kestrune {

// Skills by the numbers of hero classes, skill cards and stages.
class HeroSkillLoader : public Component {
  CONTENT(HeroSkillLoader);

 public:
  FIELD(std::vector<Ref<class Skill>>, ClassSkillList);
  FIELD(std::vector<Ref<class Skill>>, HeroSkillList);
  FIELD(std::vector<Ref<class Skill>>, SummonSkillList);
  FIELD(std::vector<Ref<class Skill>>, EnemyHeroSkillList);

  Ref<class Skill> GetClassSkill(int idx) const { return AssetAt(ClassSkillList, idx); }
  Ref<class Skill> GetSkill(int idx) const { return AssetAt(HeroSkillList, idx); }
  Ref<class Skill> GetEnemyHeroSkill(int idx) const { return AssetAt(EnemyHeroSkillList, idx); }
  Ref<class Skill> GetSummonSkill(int idx) const { return AssetAt(SummonSkillList, idx); }
};

}  // namespace kestrune
