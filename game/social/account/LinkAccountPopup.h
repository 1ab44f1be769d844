#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// Asks a guest to link the account.
class LinkAccountPopup : public ContentWindow {
  CONTENT(LinkAccountPopup);

 public:
  FIELD(Ref<class Label>, RewardCount);
  FIELD(Ref<class Button>, LinkBtn);
  // Takes the place of the button after the link.
  FIELD(Ref<Object>, Linked);

  void Initialize(Ref<ContentUI> content);
  void ShowLinked();

 private:
  void BindButtons() override;
  void Close() override;
};

}  // namespace kestrune
