#include "engine/sound/AudioSource.h"

#include "engine/sound/AudioClip.h"
#include "engine/sound/Mixer.h"

namespace kestrune {

REGISTER(AudioSource);

void AudioSource::Start(const AudioClip& clip, VoiceKind kind, float scale) {
  Mixer* mixer = Mixer::Get();
  if (!mixer || !object->IsShownInTree()) return;
  if (kind != VoiceKind::Effect) {
    const float fading = mixer->FadeOutMusic();
    const auto start = [this, mixer, &clip, kind, wanted = change] {
      if (change == wanted) mixer->StartMusic(*this, clip, kind == VoiceKind::LoopingTrack);
    };
    if (Mixer::IsMusic(clip)) return fading > 0 ? CallLaterInRealTime(fading, start) : start();
  }
  const auto again = [=, this, &clip, self = Ref<AudioSource>(this), wanted = change] {
    if (self && change == wanted) Start(clip, kind, scale);
  };
  if (mixer->IsResting()) return mixer->Open(again);
  const Task<Mixer::Sound> sound = mixer->Load(clip);
  sound.IsDone() ? mixer->Start(*this, clip, kind, scale) : sound.Then(again);
}

void AudioSource::Play(const AudioClip& clip, bool loop) {
  ++change;
  Start(clip, loop ? VoiceKind::LoopingTrack : VoiceKind::Track, 1);
}

void AudioSource::PlayOneShot(const AudioClip& clip, float scale) {
  if (!isMuted && volume * scale > 0) Start(clip, VoiceKind::Effect, scale);
}

void AudioSource::Stop() {
  ++change;
  if (Mixer* mixer = Mixer::Get()) mixer->Stop(*this);
}

void AudioSource::SetVolume(float newVolume) {
  volume = newVolume;
  if (Mixer* mixer = Mixer::Get()) mixer->Refresh(*this);
}

void AudioSource::SetMuted(bool mute) {
  isMuted = mute;
  if (Mixer* mixer = Mixer::Get()) mixer->Refresh(*this);
}

}  // namespace kestrune
