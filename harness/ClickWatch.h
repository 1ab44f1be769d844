#pragma once

#include <memory>

#include "engine/ui/Button.h"
#include "game/app/Root.h"

namespace kestrune {

// Tells whether the button has been clicked since this was made.
struct ClickWatch {
  explicit ClickWatch(Button& button) : watched(&button) {
    button.OnClick.Add(Root::Instance(), [flag = HasClicked] { *flag = true; });
  }
  ~ClickWatch() {
    if (watched && Root::Instance()) watched->OnClick.Remove(Root::Instance());
  }

  const std::shared_ptr<bool> HasClicked = std::make_shared<bool>();
  const Ref<Button> watched;
};

}  // namespace kestrune
