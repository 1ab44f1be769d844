#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <numeric>

#include "tools/sound/Song.h"

namespace kestrune {
namespace {

const Instruments& Band() {
  static const Instruments band = [] {
    Words words;
    Instruments instruments;
    for (const Recipe& recipe :
         ReadRecipes("pipe: sine sustain=1 release=0.01\ndrum: noise length=0.1 decay=0.02\n", "", words))
      instruments.emplace(recipe.name, recipe);
    return instruments;
  }();
  return band;
}

Samples LeftEar(const std::string& text) {
  return Song("song tempo=120 room=0\n" + text, Band()).Play()[0];
}

// From the number of times the wave rises through zero.
double PitchOf(const Samples& sound, double from, double to) {
  int rises = 0;
  for (auto i = static_cast<std::size_t>(from * SampleRate); i < static_cast<std::size_t>(to * SampleRate); ++i)
    rises += sound[i] < 0 && sound[i + 1] >= 0;
  return rises / (to - from);
}

TEST(Song, PlaysNamedNotesAndStepsOfTheChord) {
  // A bar lasts two seconds.
  const Samples sound = LeftEar("chords C Am/F\npipe step=4 octave=4: a4 - c#5 . | 3 8 1 5\n");
  ASSERT_EQ(sound.size(), 4u * SampleRate);
  const std::tuple<double, double> expected[] = {{0, 440},   {0.5, 440}, {1, 554.4},  {2, 523.3},
                                                 {2.5, 880}, {3, 349.2}, {3.5, 523.3}};
  for (const auto& [start, pitch] : expected)
    EXPECT_NEAR(PitchOf(sound, start + 0.05, start + 0.45), pitch, 6) << start;
  EXPECT_NEAR(PitchOf(sound, 1.6, 1.9), 0, 4) << "a rest";
}

TEST(Song, WhatRingsOnAtTheEndIsHeardAtTheBeginning) {
  const Samples sound = LeftEar("chords C\npipe step=4: . . . a4\ndrum step=4: . . . .\n");
  double beginning = 0;
  for (int i = 0; i < SampleRate / 100; ++i) beginning += std::abs(sound[i]);
  EXPECT_GT(beginning, 0.1);
}

TEST(Song, ARecordedInstrumentIsInTuneAndInTimeWithoutAnOffset) {
  const auto play = [](const std::string& program, double pitch) {
    Words words;
    return Voice(ReadRecipes("instrument: recorded program=" + program, "", words)[0]).Play(pitch, 0.5)[0];
  };
  for (const double pitch : {440.0, 880.0}) EXPECT_NEAR(PitchOf(play("8", pitch), 0.1, 0.5), pitch, 5) << "celesta";
  // These recordings have a long breath and an offset of 1.5 percent.
  const Samples flute = play("73", 1175), strings = play("48", 196);
  const float loudest = std::ranges::max(flute);
  EXPECT_LT(std::ranges::find_if(flute, [&](float sample) { return sample > loudest / 2; }) - flute.begin(),
            0.05 * SampleRate);
  EXPECT_NEAR(std::accumulate(strings.begin(), strings.end(), 0.0) / double(strings.size()), 0, 0.001);
}

TEST(Song, NamesTheLineThatIsWrong) {
  const char* const wrong[] = {"pipe: a4 - -\n", "pipe step=4: a4 . . h4\n", "flute step=4: a4 . . .\n", "hello\n"};
  for (const char* line : wrong) {
    try {
      LeftEar(std::string("chords C\n") + line);
      ADD_FAILURE() << line;
    } catch (const std::exception& error) {
      EXPECT_NE(std::string(error.what()).find("line 3"), std::string::npos) << error.what();
    }
  }
}

}  // namespace
}  // namespace kestrune
