#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

// Speech bubbles over a character of a scene: an ordinary one and a special one.
class TutorialCharacter : public Component {
  CONTENT(TutorialCharacter);

 public:
  FIELD(std::vector<Ref<Object>>, Speech);
  FIELD(std::vector<Ref<class Label>>, SpeechText);

  void ActivateSpeech(std::string_view speech) { Say(0, speech); }
  void DeactivateSpeech();
  METHOD(DeactivateSpeech);
  // Says it ten times, with random pauses.
  void FlashSpeech(std::string str);

 private:
  void Say(int bubble, std::string_view speech);
  Routine FlashRoutine(std::string str);
};

}  // namespace kestrune
