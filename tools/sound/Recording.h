#pragma once

#include <vector>

#include "tools/sound/Samples.h"

namespace kestrune {

// A note of a recorded instrument, left and right. Programs are those of General MIDI; from Drums on they are drum
// kits, in which each key is one of them. The note is held for so many seconds, and then rings on.
constexpr int Drums = 128;
std::vector<Samples> PlayRecorded(int program, int key, double length);

}  // namespace kestrune
