/*
 * Makes the button on the same object show a toast when clicked; without a button it does nothing.
 */
#include "game/ui/AlertCommingSoon.h"

#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(AlertCommingSoon);

void AlertCommingSoon::OnCreate() {
  const Ref<Button> button = Get<Button>();
  if (!button) return;
  button->OnClick.Add(this, [] { Toast(Texts::ComingSoon); });
}

}  // namespace kestrune
