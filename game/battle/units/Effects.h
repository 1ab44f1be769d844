#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

class Template;

// Where the pooled things of a battle lie while they are in use.
Object* BattleObject();

// An effect from the pool, upright, standing in the world or hanging on an object.
Ref<Object> ShowEffect(Ref<Template> effect, Vec3 place, float scale = 1);
Ref<Object> HangEffect(Ref<Template> effect, Object* holder, Vec3 localPlace = {});
// The same for an effect that was taken from the pool already.
Ref<Object> PlaceEffect(Ref<Object> effect, Vec3 place, float scale = 1);
Ref<Object> HangEffect(Ref<Object> effect, Object* holder, Vec3 localPlace = {});

}  // namespace kestrune
