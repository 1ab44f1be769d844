#pragma once

#include "game/ui/information/InformationCard.h"

namespace kestrune {

struct TransformationDataContainer;

// A dragon that comes from an event.
class DragonInformation : public InformationCard {
  CONTENT(DragonInformation);

 public:
  FIELD(Ref<class Skeleton>, DragonAnim);
  FIELD(Ref<class Label>, DragonName);
  FIELD(Ref<class Label>, DragonCond);
  FIELD(Ref<class Label>, SkillTitle);
  FIELD(Ref<class Label>, SkillDesc);
  FIELD(Ref<class Label>, StatName);
  FIELD(Ref<class Label>, StatValue);
  FIELD(Ref<class Image>, Icon);

  const TransformationDataContainer* data = nullptr;
  int dragonIdx = 0;

  bool Initialize(int specialDragonIdx);
};

}  // namespace kestrune
