#pragma once

#include "game/ui/information/InformationCard.h"

namespace kestrune {

struct DragonSwordDataContainer;

// A dragon sword and its skill.
class SwordInformation : public InformationCard {
  CONTENT(SwordInformation);

 public:
  FIELD(Ref<class Skeleton>, SwordAnim);
  FIELD(Ref<class Label>, Name);
  FIELD(Ref<class Label>, SkillTitle);
  FIELD(Ref<class Label>, SkillDesc);
  FIELD(Ref<class Image>, Icon);

  const DragonSwordDataContainer* data = nullptr;
  int dragonSword = 0;

  bool Initialize(int sword);
};

}  // namespace kestrune
