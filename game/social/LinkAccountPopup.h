#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// Asks a guest to link the account.
class LinkAccountPopup : public ContentWindow {
  CONTENT(LinkAccountPopup);

 public:
  void Initialize(Ref<ContentUI> content);

 private:
  void Close() override;
};

}  // namespace kestrune
