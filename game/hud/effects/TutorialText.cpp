#include "game/hud/effects/TutorialText.h"

#include <algorithm>

#include "engine/ui/Label.h"

namespace kestrune {

REGISTER(TutorialText);

namespace {

bool StartsCharacter(char byte) {
  return (byte & 0xC0) != 0x80;
}

}  // namespace

void TutorialText::SetColor(Color color) {
  Get<Label>()->Color = color;
}

void TutorialText::SetText(std::string message, int richTextIdx) {
  StopAllRoutines();
  StartRoutine(TypeRoutine(std::move(message), richTextIdx));
}

Routine TutorialText::TypeRoutine(std::string message, int richTextIdx) {
  const Ref<Label> label = Get<Label>();
  std::string typed;
  label->SetText(typed);
  int index = 0;
  for (auto first = message.begin(); first != message.end(); ++index) {
    const auto next = std::find_if(first + 1, message.end(), StartsCharacter);
    if (index == richTextIdx) typed += "<color=#EFCA00>";
    typed.append(first, next);
    if (next == message.end() && richTextIdx >= 0 && index >= richTextIdx) typed += "</color>";
    label->SetText(typed);
    first = next;
    co_await Seconds{TypingInterval};
  }
}

}  // namespace kestrune
