#pragma once

#include <array>
#include <map>
#include <memory>

#include "engine/base/Tasks.h"

struct Mix_Chunk;
struct _Mix_Music;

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

  // Music is too long to be kept in memory. There is one stream, which is unpacked while it plays.
  static bool IsMusic(const AudioClip& clip);
  // Gives the seconds until the stream is silent.
  float FadeOutMusic();
  void StartMusic(const AudioSource& source, const AudioClip& clip, bool loop);
  // All sound stands still, while the game is out of sight.
  void SetPaused(bool pause);

  // Unpacked in the background, and kept.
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
  void StopMusic();

  bool isOpen = false;
  _Mix_Music* music = nullptr;
  const AudioSource* musicSource = nullptr;
  std::array<Voice, 48> voices;
  std::map<const AudioClip*, Task<Sound>> effects;
};

}  // namespace kestrune
