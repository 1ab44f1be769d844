#include <SDL_mixer.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <deque>
#include <numbers>

#include "engine/base/Json.h"
#include "engine/base/Tasks.h"
#include "engine/scene/ContentFiles.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/Mixer.h"

namespace kestrune {
namespace {

constexpr double Rate = 32000;

// Two of these in a row sound like a phone's small speaker. Each takes away 12 dB an octave below 500 Hz.
class SmallSpeaker {
 public:
  explicit SmallSpeaker(double quality) {
    const double turn = 2 * std::numbers::pi * 500 / Rate, width = std::sin(turn) / (2 * quality);
    const double scale = 1 / (1 + width);
    outer = (1 + std::cos(turn)) / 2 * scale;
    first = -2 * std::cos(turn) * scale;
    second = (1 - width) * scale;
  }
  double operator()(double sample) {
    const double out = outer * (sample - 2 * in1 + in2) - first * out1 - second * out2;
    in2 = in1;
    in1 = sample;
    out2 = out1;
    out1 = out;
    return out;
  }

 private:
  double outer, first, second, in1 = 0, in2 = 0, out1 = 0, out2 = 0;
};

// Of the loudest 0.4 seconds, in decibels.
double LoudnessOnAPhone(const Mix_Chunk& sound, double volume) {
  constexpr int Window = int(0.4 * Rate);
  SmallSpeaker half(0.5412), other(1.3066);
  std::deque<double> window;
  double sum = 0, most = 1e-12;
  const auto* samples = reinterpret_cast<const std::int16_t*>(sound.abuf);
  for (Uint32 i = 0; i < sound.alen / 2; i += 2) {
    window.push_back(std::pow(other(half(samples[i] / 32768.0 * volume)), 2));
    sum += window.back();
    if (window.size() > Window) {
      sum -= window.front();
      window.pop_front();
    }
    most = std::max(most, sum);
  }
  return 10 * std::log10(2 * most / Window);
}

TEST(ContentSounds, AreLoudEnoughForAPhonesSpeaker) {
  ASSERT_TRUE(Mixer::Get());
  const Json catalogue = Json::Parse(ContentFiles::Read("sound/catalogue.json").value()).value();
  for (const Json& effect : catalogue["effects"].Items()) {
    const std::string name(effect["clip"].AsText());
    const auto loading = Mixer::Get()->Load(*AudioClip::Find(name));
    Tasks::WaitForWorkers();
    Tasks::Pump();
    EXPECT_GT(LoudnessOnAPhone(*loading.Result(), effect["volume"].AsNumber<double>()), -34) << name;
  }
}

TEST(ContentSounds, NoSongOfALongStayRepeatsWithinThreeMinutes) {
  for (const char* song : {"Chapter1", "BossBgm", "TownBgm", "GuildBgm"})
    EXPECT_GT(AudioClip::Find(song)->length, 180) << song;
}

}  // namespace
}  // namespace kestrune
