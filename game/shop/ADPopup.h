#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// Offers a reward for watching an advertisement.
class ADPopup : public ContentWindow {
  CONTENT(ADPopup);

 public:
  void Initailize(Ref<ContentUI> content, Action rewardAction);

 private:
  void Close() override;
};

}  // namespace kestrune
