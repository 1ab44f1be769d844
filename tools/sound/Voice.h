#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "tools/Recipe.h"
#include "tools/sound/Samples.h"

namespace kestrune {

// In Hz, from "a4", "c#5" or a number.
double ReadPitch(std::string_view text);

// An instrument: layers of tones that sound together. A layer is a wave with these options:
//   pitch=c5 or c5>c6 (glides)    at, length (seconds)        attack, decay, sustain (0 to 1), release
//   volume                        cut=400>3000 (low-pass)     thin=200 (high-pass)
//   shake=0.3,5 (half tones, times a second)                  wide=8 (a second tone that many cents beside it)
//   repeat=3,0.1 (times, seconds apart)
// Or a recorded instrument alone, by its number in General MIDI: recorded program=46 volume=1.5. The drums are those of
// program=128, each with its key.
class Voice {
 public:
  // sine, triangle, saw and noise last as long as they are held; pluck, bell and wood are struck and die away.
  enum class Wave { Sine, Triangle, Saw, Noise, Pluck, Bell, Wood };

  explicit Voice(const Recipe& recipe);

  // The note itself, for both ears alike or for each of them; without a pitch the tones sound at their own.
  std::vector<Samples> Play(double pitch = 0, double length = 0) const;

 private:
  struct Tone {
    Wave wave;
    double from, to;
    double at, length, attack, decay, sustain, release, volume;
    double cutFrom, cutTo, thin;
    double shakeDepth, shakeSpeed, wide;
    int repeat;
    double gap;
  };

  struct Recorded {
    int program, key;
    double length, volume;
  };

  std::vector<Samples> PlayRecording(double pitch, double length) const;
  static void Add(Samples& sound, const Tone& tone, double from, double to, double length);

  std::vector<Tone> tones;
  std::optional<Recorded> recorded;
};

}  // namespace kestrune
