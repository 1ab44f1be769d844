#pragma once

#include <string>

#include "engine/draw/Input.h"

namespace kestrune {

class Phone;

// What a finger does on a phone's screen, in pixels. Each returns when the game has had the frames that it takes.
namespace Gestures {

void Tap(Phone& phone, Vec2 screen, float heldSeconds = 0);
void Drag(Phone& phone, Vec2 from, Vec2 to, float heldSeconds = 0);
void PressKey(Phone& phone, Key key);
void Type(Phone& phone, std::string text);

}  // namespace Gestures
}  // namespace kestrune
