#pragma once

#include "game/skills/kit/Spawning.h"

// The red areas that show where a blow will land. "attack_area" fills one in 1.333 s, "area_blink" takes 0.667 s.

namespace kestrune {

// Fills a warning at that speed. Whoever has shown the warning returns it to the pool.
PlayedAnimation FillWarning(const Ref<Object>& warning, float speed = 1);
// A circle that fills once and then returns to the pool.
void WarnCircle(Ref<Template> area, Vec3 position, float scale = 1, float speed = 1);
// A bar or fan from a position along an angle. It grows from one scale to the other in 0.5 s, fills, blinks, and is
// gone after 2 s.
void WarnAlong(Ref<Template> area, Vec3 position, float degrees, Vec2 fromScale, Vec2 toScale);

}  // namespace kestrune
