#include "game/ui/information/ShowItemInfoButton.h"

#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(ShowItemInfoButton);

void ShowItemInfoButton::OnCreate() {
  const Ref<Button> button = object->Get<Button>() ? object->Get<Button>() : object->Add<Button>();
  button->OnClick.Add(this, [this] { ShowItemInfo(itemId); });
}

}  // namespace kestrune
