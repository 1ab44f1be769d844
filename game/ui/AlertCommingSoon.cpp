#include "game/ui/AlertCommingSoon.h"

#include "engine/ui/Button.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(AlertCommingSoon);

constexpr int ComingSoonText = 100025;

void AlertCommingSoon::OnCreate() {
  const Ref<Button> button = Get<Button>();
  if (!button) return;
  button->OnClick.Add(this, [] { Toast(ComingSoonText); });
}

}  // namespace kestrune
