#pragma once

#include <array>
#include <map>
#include <memory>

#include "engine/base/Tasks.h"

struct Mix_Chunk;

namespace kestrune {

class AudioClip;
class AudioSource;

enum class VoiceKind { Effect, Track, LoopingTrack };

// The sound device with its voices, of which each plays one clip.
class Mixer {
 public:
  using Sound = std::shared_ptr<Mix_Chunk>;

  // Opened at the first call. Nothing where there is no device.
  static Mixer* Get();
  ~Mixer();

  // Unpacked in the background. Short ones stay in memory.
  Task<Sound> Load(const AudioClip& clip);

  // A track fades out the one before it.
  void Start(const AudioSource& source, Sound sound, VoiceKind kind, float scale);
  void Stop(const AudioSource& source);
  // The volume of the source has changed.
  void Refresh(const AudioSource& source);

 private:
  struct Voice {
    const AudioSource* source = nullptr;
    VoiceKind kind = VoiceKind::Effect;
    float scale = 1;
    Sound sound;
  };

  Mixer();
  void SetVolume(int channel);

  bool isOpen = false;
  std::array<Voice, 48> voices;
  std::map<const AudioClip*, Task<Sound>> effects;
};

}  // namespace kestrune
