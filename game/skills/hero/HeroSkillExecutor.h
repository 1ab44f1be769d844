#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/skills/hero/Skill.h"

namespace kestrune {

// The card skills of a hero, by slot. They are cast in turn while the hero attacks, or one by one from the skill
// buttons.
class HeroSkillExecutor : public Component {
  CONTENT(HeroSkillExecutor);

 public:
  static constexpr int SlotCount = 5;
  // After every cast no slot can be used for so long.
  static constexpr float WaitSeconds = 1;

  std::vector<Ref<Skill>> HeroSkillList{SlotCount};
  // The seconds that are left; ready at 0 or below.
  std::vector<float> SkillCoolDownList = std::vector<float>(SlotCount);
  float WaitCoolDown = 0;

  // Null empties the slot, but its cooldown runs on.
  void SetSkill(Ref<Skill> skill, int idx);
  // The next usable slot in turn; the cooldown buff counts only here.
  void UseSkill();
  void UseSkill(int skillIdx);

  bool IsUsableSkill(int skillIdx) const;
  bool IsAllSkillEmpty() const;
  // Regardless of WaitCoolDown.
  bool IsAllSkillUnsable() const;
  void UpdateSkillIdx() { currSkillIdx = (currSkillIdx + 1) % SlotCount; }

  void OnCreate() override;
  void OnFrame() override;

 private:
  bool IsReady(int slot) const { return HeroSkillList[slot] && SkillCoolDownList[slot] <= 0; }
  bool CanCast() const;
  void Cast(int slot, float coolDownFactor);
  void ShowArenaMarker(int slot) const;

  int currSkillIdx = 0;
  Ref<Player> player;
};

}  // namespace kestrune
