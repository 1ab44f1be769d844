#pragma once

#include "engine/tween/Tween.h"
#include "game/skills/kit/Guards.h"

namespace kestrune {

// --- Parts that several enemy skills share.

// An arc through the air, over whatever lies between.
Routine JumpTo(Player& caster, Vec3 point, float height, float seconds);
// A quick jump whose height and length go by the distance to the target.
Routine PounceTo(Player& caster, Vec3 point, float targetDistance);

// The warning follows the caster's target at that speed, and `landing` moves along with it.
Routine ChaseTarget(const Player& caster, const Borrowed& warning, float speed, float seconds, Vec3& landing);
// Drops the unit from straight above, beginning at its present height.
Tween DropOnto(Player& unit, Vec3 landing, float seconds);

// Shows for 2 s the bar along which a dash will go, and returns the dash's direction.
Vec3 WarnOfDash(Ref<Template> bar, const Player& caster, const Player& target);
// An accelerating run that throws aside friend and foe, and hits each foe twice at most.
Routine Dash(Player& caster, Vec3 direction, float seconds, Ref<Template> hitFx);

// A warning bar to the target's side and, after 2 s, "skill_1" and the zone of a GorillaSkillFx along it.
Routine SmashSideways(const class Skill& skill, Player& caster, Ref<Template> bar, Ref<Template> zone, int speechText);

// A warning that keeps its size on the caster and moves with it. When it has filled, it goes and the blow follows.
void WarnAroundCaster(Ref<Template> area, Player& caster, float speed, std::function<void()> blow);

}  // namespace kestrune
