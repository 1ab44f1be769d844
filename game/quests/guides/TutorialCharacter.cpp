/*
 * Shows and hides the speech bubbles of a character, on request or from a repeating routine.
 * Speech and SpeechText are read with the same index, so the two lists have to match; at() throws
 * on a missing entry.
 */
#include "game/quests/guides/TutorialCharacter.h"

#include "engine/base/Random.h"
#include "engine/ui/Label.h"

namespace kestrune {

REGISTER(TutorialCharacter);

void TutorialCharacter::Say(int bubble, std::string_view speech) {
  Object& shown = *Speech.at(bubble);
  // The text of a mirrored character must not be mirrored with it.
  if (const Vec3 scale = shown.LocalScale(); object->LocalScale().x < 0 && scale.x > 0)
    shown.SetLocalScale({-scale.x, scale.y, scale.z});
  shown.Show();
  SpeechText.at(bubble)->SetText(speech);
}

void TutorialCharacter::DeactivateSpeech() {
  Speech.at(0)->Hide();
}

void TutorialCharacter::FlashSpeech(std::string str) {
  StartRoutine(FlashRoutine(std::move(str)));
}

// Takes the text by value, because the routine lives on after FlashSpeech has returned.
Routine TutorialCharacter::FlashRoutine(std::string str) {
  // One round lasts 1.5 to 3 seconds, so all ten take between 15 and 30.
  for (int i = 0; i < 10; ++i) {
    co_await Seconds{Random::Between(0.5f, 2.0f)};
    ActivateSpeech(str);
    co_await Seconds{1};
    DeactivateSpeech();
  }
}

}  // namespace kestrune
