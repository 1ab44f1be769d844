#pragma once

#include <string_view>

#include "engine/scene/Component.h"

namespace kestrune {

// The figure of a beaten boss, which has a few words with the hero. It keeps facing the hero.
class BossSoulAnim : public Component {
  CONTENT(BossSoulAnim);

 public:
  FIELD(Ref<Object>, Speech);
  FIELD(Ref<class Label>, SpeechText);
  FIELD(Ref<class Skeleton>, Animation);
  float ScaleAmount = 1;

  // Takes the figure of that character.
  void Spawn(int cid);
  void LookAtTargetPos(Vec3 position);
  void ActivateClearSpeech(std::string_view text);
  void DeactivateClearSpeech() { Speech->Hide(); }

  void OnFrame() override;
};

}  // namespace kestrune
