#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// One skill of a hero in the arena, with its cooldown.
class PVPSkillSocket : public Component {
  CONTENT(PVPSkillSocket);

 public:
  FIELD(Ref<class Image>, SkillImg);
  FIELD(Ref<class Image>, CoolDownImg);
  FIELD(Ref<Object>, Selected);
  FIELD(Ref<class Label>, CoolDownTime);
  FIELD(Ref<class Label>, Level);
  FIELD(int, SlotIdx);

  // An empty slot, or a skill that the tables don't know, hides the socket.
  void Initialize(Ref<class HeroSkillExecutor> skills, int key, int level);
  void UpdateCoolDown();

  void OnFrame() override { UpdateCoolDown(); }

 private:
  Ref<HeroSkillExecutor> executor;
  float cooldown = 0;
};

}  // namespace kestrune
