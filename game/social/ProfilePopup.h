#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The player's name, picture and account.
class ProfilePopup : public ContentWindow {
  CONTENT(ProfilePopup);

 public:
  void Initialize(Ref<ContentUI> content);

 private:
  void Close() override;
};

}  // namespace kestrune
