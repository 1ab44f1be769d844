/*
 * Switches between a lock and the skill's icon. It keeps the pointer it is given for Data, so the
 * row has to outlive that use.
 */
#include "game/growth/hero/ClassSkillItem.h"

#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "game/data/records/HeroClassSkillData.h"

namespace kestrune {

REGISTER(ClassSkillItem);

void ClassSkillItem::Initialize(const HeroClassSkillData* skill) {
  data = skill;
  Locked->SetShown(!skill);
  Unlocked->SetShown(skill);
  if (skill) IconSprite->Sprite = Sprite::Find(skill->IconSprite);
}

}  // namespace kestrune
