#pragma once

#include <functional>
#include <string_view>

#include "engine/scene/Ref.h"

namespace kestrune {

class Image;
class Object;
class Sprite;

// How equipment, jewels and runes look and move.

std::string_view GradeName(int grade);
// The square frame of equipment and jewels, and the round one of runes and relics.
Ref<Sprite> ItemFrame(int grade);
Ref<Sprite> RoundFrame(int grade);

// The icon falls into its holder, which shakes. The holder rests at the anchored position (0, 0).
void DropIn(Ref<Image> icon, Ref<Object> holder, std::function<void()> landed);
// Ends that at once.
void StopDropIn(Ref<Image> icon, Ref<Object> holder);
// Ends the tweens of an object that rests at the anchored position (0, 0), and puts it back there.
void ResetPose(Ref<Object> object);

}  // namespace kestrune
