#include <SDL.h>
#include <SDL_mixer.h>
#include <gtest/gtest.h>

#include <atomic>
#include <chrono>
#include <cmath>
#include <deque>
#include <set>
#include <thread>

#include "engine/base/Log.h"
#include "engine/base/Tasks.h"
#include "engine/scene/World.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Mixer.h"

namespace kestrune {

namespace {

// Listens to what goes to the device.
class AudioSourceTest : public testing::Test {
 protected:
  AudioSourceTest() {
    if (Mixer::Get()) Mix_SetPostMix(&AudioSourceTest::Listen, &loudness);
  }
  ~AudioSourceTest() override {
    source.Stop();
    Mix_SetPostMix(nullptr, nullptr);
  }
  void SetUp() override {
    ASSERT_TRUE(Mixer::Get());
    Mixer::Get()->Open();
    ASSERT_TRUE(Await([] { return !Mixer::Get()->IsResting(); }));
  }

  static void Listen(void* loudness, Uint8* bytes, int length) {
    const auto* samples = reinterpret_cast<const std::int16_t*>(bytes);
    int peak = 0;
    for (int i = 0; i < length / 2; ++i) peak = std::max(peak, std::abs(samples[i]));
    *static_cast<std::atomic<int>*>(loudness) = peak;
  }
  // Frames go by until the condition holds.
  template <class Condition>
  bool Await(Condition condition) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!condition()) {
      if (std::chrono::steady_clock::now() > end) return false;
      world.Step(0.016f);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return true;
  }
  bool BecomesLoud() {
    return Await([&] { return loudness > 300; });
  }
  bool BecomesSilent() {
    return Await([&] { return loudness == 0; });
  }

  std::atomic<int> loudness = 0;
  World world;
  const Ref<Object> object = Object::Make("Sound");
  AudioSource& source = *object->Add<AudioSource>();
  const AudioClip& music = *AudioClip::Find("Chapter1");
  const AudioClip& effect = *AudioClip::Find("LevelUp");
};

}  // namespace

TEST_F(AudioSourceTest, PlaysATrackUntilItIsStoppedMutedOrHidden) {
  source.Play(music, true);
  EXPECT_TRUE(BecomesLoud());
  source.SetMuted(true);
  EXPECT_TRUE(BecomesSilent());
  source.SetMuted(false);
  EXPECT_TRUE(BecomesLoud());
  source.SetVolume(0);
  EXPECT_TRUE(BecomesSilent());
  source.SetVolume(1.5f);
  EXPECT_TRUE(BecomesLoud());
  source.Stop();
  EXPECT_TRUE(BecomesSilent());
  source.Play(music, true);
  EXPECT_TRUE(BecomesLoud());
  object->Hide();
  EXPECT_TRUE(BecomesSilent());
}

TEST_F(AudioSourceTest, EndsShortSoundsByThemselvesAndKeepsTheTrack) {
  EXPECT_GT(effect.length, 0.5f);
  EXPECT_LT(effect.length, 3);
  source.PlayOneShot(effect);
  EXPECT_TRUE(BecomesLoud());
  EXPECT_TRUE(BecomesSilent());
  source.PlayOneShot(effect, 0);
  source.Play(music, false);
  EXPECT_TRUE(BecomesLoud());
  for (int i = 0; i < 100; ++i) source.PlayOneShot(effect);
  EXPECT_TRUE(BecomesLoud());
}

TEST_F(AudioSourceTest, LetsEachShortSoundKeepItsLoudnessAndTakeItsOwnPitch) {
  const auto loading = Mixer::Get()->Load(effect);
  ASSERT_TRUE(Await([&] { return loading.IsDone(); }));
  Mix_HaltChannel(-1);
  std::set<Uint32> lengths;
  for (int i = 0; i < 8; ++i) {
    source.SetVolume(i == 0 ? 1 : 0.25f);
    source.PlayOneShot(effect);
    lengths.insert(Mix_GetChunk(i)->alen);
  }
  EXPECT_EQ(lengths.size(), 8);
  const auto expectVolumes = [](int first, int second) {
    EXPECT_EQ(Mix_Volume(0, -1), first);
    EXPECT_EQ(Mix_Volume(1, -1), second);
  };
  expectVolumes(MIX_MAX_VOLUME, MIX_MAX_VOLUME / 4);
  source.SetMuted(true);
  expectVolumes(0, 0);
  source.SetMuted(false);
  expectVolumes(MIX_MAX_VOLUME, MIX_MAX_VOLUME / 4);
}

TEST_F(AudioSourceTest, ForgetsATrackThatWasStoppedBeforeItsTurn) {
  source.Play(music, true);
  source.Play(*AudioClip::Find("TownBgm"), true);
  source.Stop();
  for (int i = 0; i < 60; ++i) world.Step(0.016f);
  EXPECT_FALSE(Mix_PlayingMusic());
  EXPECT_FALSE(AudioClip::Find("Nothing"));

  source.Play(*AudioClip::Find("CutsceneBgm"), true);
  source.Play(*AudioClip::Find("TownBgm"), true);
  EXPECT_EQ(Mix_FadingMusic(), MIX_FADING_OUT);
  for (int i = 0; i < 60; ++i) world.Step(0.016f);
  EXPECT_TRUE(Mix_PlayingMusic() && Mix_FadingMusic() != MIX_FADING_OUT);
}

TEST_F(AudioSourceTest, ASongGoesOnWhereAnotherHasInterruptedIt) {
  const auto plays = [](double from) {
    return Mix_FadingMusic() != MIX_FADING_OUT && Mix_GetMusicPosition(nullptr) > from;
  };
  source.Play(music, true);
  ASSERT_TRUE(Await([&] { return plays(0.5); }));
  const double place = Mix_GetMusicPosition(nullptr);
  source.Play(*AudioClip::Find("BossBgm"), true);
  ASSERT_TRUE(Await([&] { return !plays(0); }));
  ASSERT_TRUE(Await([&] { return plays(0); }));
  source.Play(music, true);
  ASSERT_TRUE(Await([&] { return !plays(0); }));
  ASSERT_TRUE(Await([&] { return plays(0); }));
  EXPECT_GE(Mix_GetMusicPosition(nullptr), place);
}

TEST_F(AudioSourceTest, TheDeviceRestsWhileNothingIsToBeHeard) {
  using namespace std::chrono_literals;
  Mixer& mixer = *Mixer::Get();
  const auto rests = [&](std::chrono::milliseconds silence = 0ms) {
    mixer.RestAfter(silence);
    return mixer.IsResting();
  };
  source.Play(music, true);
  EXPECT_TRUE(BecomesLoud());
  EXPECT_FALSE(rests());
  source.SetMuted(true);
  EXPECT_FALSE(rests(1min));
  EXPECT_TRUE(rests());
  source.PlayOneShot(effect);
  world.Step(0.016f);
  EXPECT_TRUE(mixer.IsResting()) << "a sound that nobody hears";
  loudness = 0;
  source.SetMuted(false);
  EXPECT_TRUE(BecomesLoud()) << "the music goes on";

  mixer.Load(*AudioClip::Find("SpiderAppear"));
  mixer.SetPaused(true);
  Tasks::WaitForWorkers();
  EXPECT_TRUE(rests(1min)) << "at once in a pause";
  loudness = 0;
  mixer.SetPaused(false);
  EXPECT_TRUE(BecomesLoud());

  source.Stop();
  EXPECT_TRUE(rests());
  // A pause while the device rests must not silence the next sound.
  mixer.SetPaused(true);
  mixer.SetPaused(false);
  loudness = 0;
  source.PlayOneShot(effect);
  EXPECT_TRUE(BecomesLoud());
}

TEST_F(AudioSourceTest, ASoundThatIsMissingIsSilentAndSaidOnce) {
  // Clips live for the whole run.
  static std::deque<AudioClip> clips;
  const AudioClip& missing = clips.emplace_back("Missing", 1.0f, 0.0f);
  int lines = 0;
  const Log::Capture capture([&](Log::Level, std::string_view) { ++lines; });
  for (int i = 0; i < 3; ++i) {
    EXPECT_NO_THROW(source.PlayOneShot(missing));
    EXPECT_NO_THROW(source.PlayOneShot(missing));
    Tasks::WaitForWorkers();
    world.Step(0.016f);
  }
  EXPECT_EQ(lines, 1);
}

TEST_F(AudioSourceTest, TheMusicGoesOnOnceALostDeviceIsBack) {
  source.Play(music, true);
  ASSERT_TRUE(Await([] { return Mix_GetMusicPosition(nullptr) > 0.5; }));
  const double place = Mix_GetMusicPosition(nullptr);
  int lines = 0;
  const Log::Capture capture([&](Log::Level, std::string_view) { ++lines; });
  // As when the sound server ends.
  SDL_AudioQuit();
  SDL_Event event{};
  event.type = SDL_AUDIODEVICEREMOVED;
  event.adevice.which = 2;
  SDL_PushEvent(&event);
  Mixer::Get()->RestAfter(std::chrono::minutes(1));
  EXPECT_TRUE(Mixer::Get()->IsResting());
  loudness = 0;
  EXPECT_TRUE(Await([&] {
    Mixer::Get()->RestAfter(std::chrono::minutes(1));
    return loudness > 300;
  }));
  EXPECT_GE(Mix_GetMusicPosition(nullptr), place);
  EXPECT_EQ(lines, 1) << "that there is no sound, and not at each try";
}

TEST_F(AudioSourceTest, IsSilentWhileTheGameIsPaused) {
  source.Play(music, true);
  EXPECT_TRUE(BecomesLoud());
  Mixer::Get()->SetPaused(true);
  EXPECT_TRUE(BecomesSilent());
  Mixer::Get()->SetPaused(false);
  EXPECT_TRUE(BecomesLoud());
}

TEST_F(AudioSourceTest, ASongThatFadesOutIsOverAfterAPause) {
  const AudioClip& next = *AudioClip::Find("TownBgm");
  source.Play(music, true);
  EXPECT_TRUE(BecomesLoud());
  source.Play(next, true);
  Mixer::Get()->SetPaused(true);
  Mixer::Get()->RestAfter(std::chrono::minutes(1));
  Mixer::Get()->SetPaused(false);
  ASSERT_TRUE(Await([] { return !Mixer::Get()->IsResting(); }));
  EXPECT_NEAR(Mix_MusicDuration(nullptr), next.length, 1);
}

}  // namespace kestrune
