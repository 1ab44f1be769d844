#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The button of one skill slot, with its cooldown.
class SkillSocket : public Component {
  CONTENT(SkillSocket);

 public:
  FIELD(Ref<Object>, Locked);
  FIELD(Ref<Object>, Unlocked);
  FIELD(Ref<Object>, Empty);
  FIELD(Ref<class Image>, SkillImg);
  FIELD(Ref<class Image>, SlotBG);
  FIELD(Ref<class Image>, CoolDownImg);
  FIELD(Ref<class Image>, WaitCoolDownImg);
  FIELD(Ref<class Label>, CoolDownTime);
  FIELD(Ref<class Label>, WaitCoolDownTime);
  FIELD(Ref<class Button>, SkillBtn);
  FIELD(Ref<class Button>, EmptyBtn);
  FIELD(Ref<class Skeleton>, Effect);
  FIELD(int, SlotIdx);

  // The id of the skill; -1 for an empty slot.
  virtual void Initialize(int key);
  virtual void UpdateCoolDown();
  // The tutorial has not reached the slot yet.
  bool IsLocked() const;

  void OnCreate() override { BindUIEventListener(); }
  void OnFrame() override { UpdateCoolDown(); }

 protected:
  virtual void BindUIEventListener();
  void ShowCoolDown();

  float cooldown = 0;
  Ref<class HeroSkillExecutor> executor;
};

}  // namespace kestrune
