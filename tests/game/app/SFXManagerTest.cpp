#include <SDL_mixer.h>

#include <atomic>

#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Mixer.h"
#include "game/app/SFXManager.h"
#include "game/hud/automation/UISavingMode.h"
#include "tests/game/app/places/PlaceTest.h"

namespace kestrune {
namespace {

class SFXManagerTest : public PlaceTest {
 protected:
  SFXManager& sound = *root->SFXManager;
};

TEST_F(SFXManagerTest, MusicStartsOnlyForAnotherKnownTrack) {
  Settings::SetInt("SFX", 0);
  Step();
  EXPECT_EQ(sound.CurrentBGM(), "SplashBgm");
  EXPECT_TRUE(sound.SoundSource->IsMuted() && !sound.MusicSource->IsMuted());
  sound.SetBGMVolume(1);
  // If a track started here, it would take the volume 0.1.
  sound.PlayBGM("SplashBgm", true, 0.1f);
  sound.PlayBGM("Unknown", true, 0.1f);
  EXPECT_FLOAT_EQ(sound.MusicSource->Volume(), 0.8f);
  sound.StopBGM();
  sound.PlayBGM("SplashBgm", true, 0.1f);
  EXPECT_FLOAT_EQ(sound.MusicSource->Volume(), 0.1f);
}

TEST_F(SFXManagerTest, AnEffectCountsInRealTimeUpToItsLimitAlsoBehindAWindow) {
  root->SetTimeScale(0);
  root->HUD->ContentUI->object->Show();
  for (int i = 0; i < 100; ++i) sound.PlaySFX("Popup", 0.7f, false);
  EXPECT_GE(sound.CountedPlays("Popup"), 1);
  EXPECT_LT(sound.CountedPlays("Popup"), 10);
  EXPECT_FLOAT_EQ(sound.SoundSource->Volume(), 0.35f);
  EXPECT_LT(WaitUntil([this] { return sound.CountedPlays("Popup") == 0; }), 1);
}

TEST_F(SFXManagerTest, OnlyTheInterfaceIsHeardWhileAWindowIsOpen) {
  ASSERT_TRUE(Mixer::Get());
  Mixer::Get()->Open();
  const auto loading = Mixer::Get()->Load(*AudioClip::Find("LevelUp"));
  WaitUntil([&] { return loading.IsDone() && !Mixer::Get()->IsResting(); });
  // Every sound that starts also ends, by itself or when it is stopped.
  static std::atomic<int> heard;
  for (const bool isOpen : {false, true})
    for (const bool isUISound : {false, true}) {
      Step();
      WaitUntil([this] { return sound.CountedPlays("LevelUp") == 0; });
      root->HUD->ContentUI->object->SetShown(isOpen);
      Mix_HaltChannel(-1);
      heard = 0;
      Mix_ChannelFinished([](int) { ++heard; });
      sound.PlaySFX("LevelUp", 1, isUISound);
      sound.StopSFX();
      Mix_ChannelFinished(nullptr);
      EXPECT_EQ(heard, isUISound || !isOpen ? 1 : 0);
    }
}

TEST_F(SFXManagerTest, PowerSavingIsSilentUntilItIsLeft) {
  Step();
  root->HUD->ActivatePowerSaveMode();
  sound.PlayBGM("TownBgm", true, 1);
  sound.PlaySFX("Popup", 1, true);
  EXPECT_TRUE(sound.MusicSource->IsMuted());
  EXPECT_EQ(sound.CountedPlays("Popup"), 0);
  root->HUD->UISavingMode->Leave();
  EXPECT_FALSE(sound.MusicSource->IsMuted());
  EXPECT_EQ(sound.CurrentBGM(), "TownBgm");
}

}  // namespace
}  // namespace kestrune
