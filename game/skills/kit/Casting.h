#pragma once

#include "engine/skeleton/Skeleton.h"
#include "game/battle/units/Player.h"
#include "game/skills/hero/Skill.h"

namespace kestrune {

// A skill whose cast is a routine on its caster. The routine ends with the caster's object, so it may keep the
// reference.
class RoutineSkill : public Skill {
  CONTENT(RoutineSkill);

 public:
  void Execute(Player& caster) const override { caster.StartRoutine(SkillRoutine(caster)); }

 protected:
  virtual Routine SkillRoutine(Player&) const { return {}; }
};

// The caster's target; null when it has none or a dead one.
Player* TargetOf(const Player& caster);
// Turns to its target, if it has one.
void FaceTarget(Player& caster);

// --- Animations of the caster. A dead one keeps its death: nothing is played, and a wait for it is over at once.
PlayedAnimation Play(Player& caster, std::string_view animation, bool loop = false);
PlayedAnimation PlayNext(Player& caster, std::string_view animation, bool loop = false);
// Calls back at each event key, or at those of one name. An animation without such a key is logged as an error.
PlayedAnimation PlayWithKeys(Player& caster, std::string_view animation, std::function<void()> atKey,
                             std::string_view key = {}, bool loop = false);

// --- Ends of a cast.
// Returns the caster to idle when the animation completes.
void IdleAfter(const Skill& skill, Player& caster, PlayedAnimation animation);
// For a cast that cannot begin: back to idle, and the slot that holds the skill is ready again after the seconds.
void RetrySoon(const Skill& skill, Player& caster, float seconds);
// Stuns even a boss.
void SelfStun(Player& caster, float seconds);

// --- What is heard and seen of a cast.
void Speak(Player& caster, int textId);
// Texts that the casters of several skills shout.
namespace Shouts {
inline constexpr int Burn = 105021, FaceTheGuardian = 105027, StandBack = 105028, TakeThis = 105029;
}
void PlaySound(std::string_view name);
void ShakeCamera(float intensity, float seconds);

}  // namespace kestrune
