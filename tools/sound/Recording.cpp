#include "tools/sound/Recording.h"

#include <fluidsynth.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <stdexcept>

namespace kestrune {

namespace {

constexpr char SoundFont[] = "/usr/share/sounds/sf3/MuseScore_General_Lite.sf3";
constexpr int Channel = 0, DrumBank = 128, Velocity = 96;
constexpr double Gain = 5, LongestRing = 4, RingStep = 0.05;
constexpr float Silence = 0.002f;

// Takes away the breath before a tone, or some notes would come late, and the offset that some recordings have.
void Clean(std::vector<Samples>& sound, float loudest) {
  constexpr float Tone = 0.1f, Slowness = 0.004f;  // lets all above 20 Hz pass
  constexpr std::size_t LongestRise = 64;
  std::size_t breath = 0;
  while (std::max(std::abs(sound[0][breath]), std::abs(sound[1][breath])) < loudest * Tone) ++breath;
  const std::size_t rise = std::min(breath, LongestRise);
  for (Samples& side : sound) {
    side.erase(side.begin(), side.begin() + std::ptrdiff_t(breath - rise));
    for (std::size_t i = 0; i < rise; ++i) side[i] *= float(i) / float(rise);
    float offset = 0;
    for (float& sample : side) {
      offset += (sample - offset) * Slowness;
      sample -= offset;
    }
  }
}

class Synthesizer {
 public:
  Synthesizer() {
    const auto set = [this](const char* name, int value) { fluid_settings_setint(settings.get(), name, value); };
    fluid_settings_setnum(settings.get(), "synth.sample-rate", SampleRate);
    fluid_settings_setnum(settings.get(), "synth.gain", Gain);
    // Songs have a room of their own.
    set("synth.reverb.active", false);
    set("synth.chorus.active", false);
    // Only what is played is unpacked.
    set("synth.dynamic-sample-loading", true);
    synth.reset(new_fluid_synth(settings.get()));
    font = fluid_synth_sfload(synth.get(), SoundFont, false);
    if (font == FLUID_FAILED) throw std::runtime_error(std::string("cannot read ") + SoundFont);
  }

  std::vector<Samples> Play(int program, int key, double length) {
    const bool isDrum = program >= Drums;
    if (fluid_synth_program_select(synth.get(), Channel, font, isDrum ? DrumBank : 0, program - (isDrum ? Drums : 0)))
      throw std::runtime_error("there is no such recorded instrument");
    std::vector<Samples> sound(2);
    fluid_synth_noteon(synth.get(), Channel, key, Velocity);
    const float loudest = Record(sound, length);
    fluid_synth_noteoff(synth.get(), Channel, key);
    for (double rung = 0; Record(sound, RingStep) > Silence && rung < LongestRing;) rung += RingStep;
    fluid_synth_all_sounds_off(synth.get(), Channel);
    // What is left fades out here, and not in the next note.
    Record(sound, RingStep);
    Clean(sound, loudest);
    return sound;
  }

 private:
  // Gives the loudest sample.
  float Record(std::vector<Samples>& sound, double seconds) {
    // In whole blocks of the library, or the next note would begin within one.
    constexpr int Block = 64;
    const auto start = sound[0].size(), count = static_cast<std::size_t>(seconds * SampleRate) / Block * Block;
    for (Samples& side : sound) side.resize(start + count);
    fluid_synth_write_float(synth.get(), int(count), &sound[0][start], 0, 1, &sound[1][start], 0, 1);
    float loudest = 0;
    for (const Samples& side : sound)
      for (std::size_t i = start; i < side.size(); ++i) loudest = std::max(loudest, std::abs(side[i]));
    return loudest;
  }

  std::unique_ptr<fluid_settings_t, decltype(&delete_fluid_settings)> settings{new_fluid_settings(),
                                                                               &delete_fluid_settings};
  std::unique_ptr<fluid_synth_t, decltype(&delete_fluid_synth)> synth{nullptr, &delete_fluid_synth};
  int font = 0;
};

}  // namespace

std::vector<Samples> PlayRecorded(int program, int key, double length) {
  static Synthesizer synthesizer;
  return synthesizer.Play(program, key, length);
}

}  // namespace kestrune
