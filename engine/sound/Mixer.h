#pragma once

#include <SDL_mixer.h>

#include <array>
#include <chrono>
#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "engine/base/Tasks.h"
#include "engine/sound/SoundDevice.h"

namespace kestrune {

class AudioClip;
class AudioSource;

enum class VoiceKind { Effect, Track, LoopingTrack };

// The voices of the sound device, of which each plays one clip. The device is closed while nothing is to be heard: an
// open one keeps the processor awake.
class Mixer {
 public:
  using Sound = std::shared_ptr<Mix_Chunk>;

  // Null where the system knows no sound.
  static Mixer* Get();

  // Music is too long to be kept in memory. There is one stream, which is unpacked while it plays.
  static bool IsMusic(const AudioClip& clip);
  // Gives the seconds until the stream is silent.
  float FadeOutMusic();
  void StartMusic(const AudioSource& source, const AudioClip& clip, bool loop);
  // All sound stands still, while the game is out of sight.
  void SetPaused(bool pause);
  // To be called at each turn of the game's loop: closes the device when nothing was to be heard for so long, and at
  // once during a pause; opens it anew when it was lost.
  void RestAfter(std::chrono::milliseconds silence);
  bool IsResting() const { return !isOpen; }
  // Opens the device, which takes a moment, and calls back then. Of several callbacks only the last is called:
  // otherwise all their sounds would start at once.
  void Open(std::function<void()> then = nullptr);

  // Unpacked in the background, and kept.
  Task<Sound> Load(const AudioClip& clip);

  // Plays a clip that has been loaded, if the device is open. A track fades out the one before it.
  void Start(const AudioSource& source, const AudioClip& clip, VoiceKind kind, float scale);
  void Stop(const AudioSource& source);
  // The volume of the source has changed.
  void Refresh(const AudioSource& source);

 private:
  struct Voice {
    const AudioSource* source = nullptr;
    VoiceKind kind = VoiceKind::Effect;
    // What a short sound began with, since the next one may come from the same source with another. A track follows its
    // source.
    float volume = 1;
    Sound sound;
  };
  struct Effect {
    Task<Sound> sound;
    double turn = 0;
  };

  struct Take;

  // It goes on where it was when the device opens again, and when it comes back after another song.
  struct Music {
    const AudioSource* source = nullptr;
    const AudioClip* clip = nullptr;
    bool loops = false;
    double place = 0;
  };

  struct LeftSong {
    double place = 0;
    std::chrono::steady_clock::time_point when;
  };

  Mixer();
  void Begin();
  void End();
  void FollowDevice();
  bool IsSilent() const;
  Mix_Chunk* NextTake(int channel, const AudioClip& clip);
  void SetVolume(int channel);
  void OpenForMusic();
  void PlayMusic();
  void StopMusic();

  SoundDevice device;
  // The voices can be used.
  bool isOpen = false;
  bool isWanted = false, isPaused = false;
  std::function<void()> whenOpen;
  std::chrono::steady_clock::time_point soundedAt;
  Music music;
  std::map<const AudioClip*, LeftSong> leftSongs;
  Mix_Music* stream = nullptr;
  std::array<Voice, 48> voices;
  // One for each voice.
  std::vector<Take> takes;
  std::map<const AudioClip*, Effect> effects;
};

}  // namespace kestrune
