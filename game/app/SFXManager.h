#pragma once

#include <string_view>

#include "engine/scene/Component.h"

namespace kestrune {

// Plays the music and the sound effects of the whole game.
class SFXManager : public Component {
  CONTENT(SFXManager);

 public:
  void PlayBGM(std::string_view clip, bool loop, float power);
  void StopBGM();
  void PlaySFX(std::string_view audioClip, float power, bool isUISound = false);
};

}  // namespace kestrune
