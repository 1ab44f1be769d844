#pragma once

#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/scene/Component.h"

namespace kestrune {

// Plays the music and the sound effects of the whole game: one track at a time, and effects by name, each with a limit
// to how many copies of it may overlap. Unknown names are silent.
class SFXManager : public Component {
  CONTENT(SFXManager);

 public:
  static SFXManager* Instance();

  FIELD(Ref<class AudioSource>, MusicSource);
  FIELD(Ref<class AudioSource>, SoundSource);

  // A track that is already playing just goes on.
  void PlayBGM(std::string_view clip, bool loop, float power);
  void StopBGM();
  void PlaySFX(std::string_view audioClip, float power, bool isUISound = false);
  void StopSFX();

  // Empty while there is no music.
  const std::string& CurrentBGM() const { return currentBGM; }
  // How many plays of an effect count against its limit now.
  int CountedPlays(std::string_view audioClip) const { return Soundtrack.at(audioClip).playing; }

  // The player's choice from 0 to 1, kept on the device.
  void SetBGMVolume(float volume);
  void SetSfxVolume(float volume);
  void MuteBGM(bool shouldMute);
  void MuteSFX(bool shouldMute);

  void OnCreate() override;
  void OnStart() override;

 private:
  // How an effect may be played, as the sound catalogue says.
  struct Audio {
    Ref<class AudioClip> clip;
    float volume = 1;
    int MaxDuplicateSound = 1;
    // How long a play counts against MaxDuplicateSound.
    float countedSeconds = 0;
    int playing = 0;
  };

  // By the names of the clips, which live for the whole run.
  std::unordered_map<std::string_view, Audio> Soundtrack;
  std::string currentBGM;
};

}  // namespace kestrune
