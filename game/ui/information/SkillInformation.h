#pragma once

#include "game/ui/information/InformationCard.h"

namespace kestrune {

struct HeroSkill;

// Shows a skill at the level that the player's card has, or at level 1 if there is none.
class SkillInformation : public InformationCard {
  CONTENT(SkillInformation);

 public:
  FIELD(Ref<class Label>, SkillDescription);
  FIELD(Ref<class Label>, SkillLevel);
  FIELD(Ref<class Label>, SkillName);
  FIELD(Ref<class Label>, SkillGrade);
  FIELD(Ref<class Label>, SkillDamage);
  FIELD(Ref<class Label>, SkillDuration);
  FIELD(Ref<class Label>, SkillCoolDown);
  FIELD(Ref<class Label>, BonusStatText);
  FIELD(Ref<class Image>, SkillIcon);
  FIELD(Ref<class Image>, SkillBG);
  FIELD(Ref<class Image>, SkillTip);

  int skillId = 0;

  bool Initialize(int id);
  bool SetInfo(int id);
};

}  // namespace kestrune
