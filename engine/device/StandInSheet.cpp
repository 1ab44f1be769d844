/*
 * Opens a sheet from a template and passes the player's choice to one callback. Accept, Decline
 * and the countdown all end in Answer, which removes the sheet.
 */
#include "engine/device/StandInSheet.h"

#include "engine/scene/Template.h"
#include "engine/ui/Label.h"

namespace kestrune {

REGISTER(StandInSheet);

Ref<StandInSheet> StandInSheet::Open(std::string_view path, std::function<void(bool)> onAnswer) {
  const Ref<StandInSheet> sheet = Template::Find(path)->Make<StandInSheet>();
  sheet->object->Keep();
  sheet->onAnswer = std::move(onAnswer);
  if (sheet->Duration > 0) sheet->StartRoutine(sheet->CountDown());
  return sheet;
}

void StandInSheet::SetTexts(std::string_view subject, std::string_view detail) {
  Subject->SetText(subject);
  Detail->SetText(detail);
}

Routine StandInSheet::CountDown() {
  // A Duration of 3 shows 3, 2 and 1 for a real second each, then accepts.
  for (int left = Duration; left > 0; --left) {
    Detail->SetText(std::to_string(left));
    co_await RealSeconds{1};
  }
  Accept();
}

void StandInSheet::Answer(bool isAccepted) {
  // Taking the callback out first means a second answer finds it empty. The local copy also
  // outlives the sheet.
  const auto answer = std::exchange(onAnswer, {});
  object->Destroy();
  if (answer) answer(isAccepted);
}

}  // namespace kestrune
