#include "game/app/SFXManager.h"

#include "engine/base/Json.h"
#include "engine/base/Settings.h"
#include "engine/scene/ContentFiles.h"
#include "engine/scene/World.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "game/app/Root.h"
#include "game/app/device/DeviceSettings.h"
#include "game/hud/HUD.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(SFXManager);

namespace {

constexpr float UsualVolume = 0.5f, MusicPower = 0.8f;

// The power-saving screen is up: nobody listens.
bool IsSilenced() {
  const Root* root = Root::Instance();
  return root && root->HUD && root->HUD->IsSaveMode;
}

bool IsContentWindowOpen() {
  const Root* root = Root::Instance();
  return root && root->HUD && root->HUD->ContentUI && root->HUD->ContentUI->object->IsShownInTree();
}

}  // namespace

SFXManager* SFXManager::Instance() {
  return World::Get().Find<SFXManager>(true).Get();
}

void SFXManager::OnCreate() {
  if (Instance() != this) {
    object->Destroy();
    return;
  }
  const Json catalogue = Json::Parse(ContentFiles::Read("sound/catalogue.json").value_or("")).value_or(Json());
  for (const Json& effect : catalogue["effects"].Items()) {
    Audio audio{.clip = AudioClip::Find(effect["clip"].AsText()),
                .volume = effect["volume"].AsNumber<float>(),
                .MaxDuplicateSound = effect["MaxDuplicateSound"].AsNumber<int>()};
    if (!audio.clip) continue;
    audio.countedSeconds =
        effect["RestrictAudioInTime"].AsBool() ? effect["RestrictTime"].AsNumber<float>() : audio.clip->length;
    Soundtrack.emplace(audio.clip->name, audio);
  }
}

void SFXManager::OnStart() {
  MuteSFX(DeviceSettings::SFX.Get(1) != 1);
  MuteBGM(DeviceSettings::BGM.Get(1) != 1);
  PlayBGM("SplashBgm", true, MusicPower);
}

void SFXManager::PlayBGM(std::string_view clip, bool loop, float power) {
  if (clip == currentBGM) return;
  const Ref<AudioClip> found = AudioClip::Find(clip);
  if (!found) return;
  currentBGM = clip;
  MusicSource->SetVolume(Settings::GetFloat("Vol_BGM", UsualVolume) * power);
  MusicSource->Play(*found, loop);
}

void SFXManager::StopBGM() {
  MusicSource->Stop();
  currentBGM.clear();
}

void SFXManager::PlaySFX(std::string_view audioClip, float power, bool isUISound) {
  if (IsSilenced()) return;
  const auto found = Soundtrack.find(audioClip);
  if (found == Soundtrack.end() || found->second.playing >= found->second.MaxDuplicateSound) return;
  Audio& audio = found->second;
  ++audio.playing;
  CallLaterInRealTime(audio.countedSeconds, [&audio] { --audio.playing; });
  SoundSource->SetVolume(Settings::GetFloat("Vol_SFX", UsualVolume) * power);
  // The battle behind an open window is not heard.
  if (isUISound || !IsContentWindowOpen()) SoundSource->PlayOneShot(*audio.clip, audio.volume);
}

void SFXManager::StopSFX() {
  SoundSource->Stop();
}

void SFXManager::SetBGMVolume(float volume) {
  Settings::SetFloat("Vol_BGM", volume);
  MusicSource->SetVolume(volume * MusicPower);
}
void SFXManager::SetSfxVolume(float volume) {
  Settings::SetFloat("Vol_SFX", volume);
  SoundSource->SetVolume(volume);
}

void SFXManager::MuteBGM(bool shouldMute) {
  MusicSource->SetMuted(shouldMute);
}
void SFXManager::MuteSFX(bool shouldMute) {
  SoundSource->SetMuted(shouldMute);
}

}  // namespace kestrune
