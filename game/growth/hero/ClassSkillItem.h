#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

struct HeroClassSkillData;

// The icon of a skill that comes with the hero's class.
class ClassSkillItem : public Component {
  CONTENT(ClassSkillItem);

 public:
  FIELD(Ref<Object>, Locked);
  FIELD(Ref<Object>, Unlocked);
  FIELD(Ref<Object>, Selected);
  FIELD(Ref<class Image>, IconSprite);

  // Null shows a lock.
  void Initialize(const HeroClassSkillData* skill);
  const HeroClassSkillData* Data() const { return data; }

 private:
  const HeroClassSkillData* data = nullptr;
};

}  // namespace kestrune
