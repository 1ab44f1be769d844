#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

class AudioClip;
enum class VoiceKind;

// A place that sounds come from: one track at a time, and any number of short sounds over it. Without a sound device
// all is silent and behaves the same. Volumes go from 0 to 1; what is louder counts as 1.
class AudioSource : public Component {
  CONTENT(AudioSource);

 public:
  // The track before it fades out first.
  void Play(const AudioClip& clip, bool loop);
  void PlayOneShot(const AudioClip& clip, float scale = 1);
  // Ends the track and all short sounds. So does hiding the object.
  void Stop();

  float Volume() const { return volume; }
  // Holds for the track that is playing too, and for the short sounds to come.
  void SetVolume(float newVolume);
  bool IsMuted() const { return isMuted; }
  void SetMuted(bool mute);

  void OnHide() override { Stop(); }

 private:
  void Start(const AudioClip& clip, VoiceKind kind, float scale);

  float volume = 1;
  bool isMuted = false;
  // Grows with each track and stop: what was asked for before is no longer wanted when it has been loaded.
  int change = 0;
};

}  // namespace kestrune
