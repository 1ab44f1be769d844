#pragma once

#include <functional>

#include "engine/scene/Ref.h"

namespace kestrune {

class Image;
class Object;

// How equipment, jewels and runes move.

// The icon falls into its holder, which shakes. The holder rests at the anchored position (0, 0).
void DropIn(Ref<Image> icon, Ref<Object> holder, std::function<void()> landed);
// Ends a running DropIn at once.
void StopDropIn(Ref<Image> icon, Ref<Object> holder);
// Ends the tweens of an object that rests at the anchored position (0, 0), and puts it back there.
void ResetPose(Ref<Object> object);

}  // namespace kestrune
