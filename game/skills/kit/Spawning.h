#pragma once

#include "engine/scene/Template.h"
#include "engine/skeleton/Skeleton.h"
#include "game/battle/units/Effects.h"

// Pooled things of skills. ShowEffect and HangEffect come with this header.

namespace kestrune {

class Player;

// Shows a pooled object in the world, and returns its component.
template <class T>
Ref<T> Spawn(Ref<Template> source, Vec3 position, float scale = 1) {
  return ShowEffect(source, position, scale)->Get<T>();
}
// Turned about the view axis; one that points to the left is flipped, so that it stays upright.
Ref<Object> ShowTurned(Ref<Template> effect, Vec3 position, float degrees, float scale = 1);
// At the unit's feet and mirrored like it, but left behind when the unit moves.
Ref<Object> ShowFacing(Ref<Template> effect, const Player& unit);
// On the unit: it moves, turns and grows with it. Null for an empty template.
Ref<Object> AttachEffect(Ref<Template> effect, Player& unit, float scale = 1);
// The effect moves with the unit, but does not turn with it. Its template needs a PosUpdater.
Ref<Object> FollowEffect(Ref<Template> effect, const Player& unit, Vec3 offset = {});
// The cloud in which summoned things come and go.
void ShowPuff(Vec3 position, float scale = 1);

// The first skeleton on the object or below it.
Skeleton& FigureOf(const Ref<Object>& object);
// "on" once, then "idle" in a loop.
void PlayOpening(Skeleton& figure);

// Back to the pool: now, after a time, or when an animation has been played once. Harmless when the pool is gone.
void ReturnToPool(Ref<Object> object);
void ReturnAfter(Ref<Object> object, float seconds);
void ReturnAfter(Ref<Object> object, PlayedAnimation animation);

}  // namespace kestrune
