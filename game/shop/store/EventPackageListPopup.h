#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// All packages of one chain, over the shop.
class EventPackageListPopup : public ContentWindow {
  CONTENT(EventPackageListPopup);

 public:
  void Initialize(int index);

 private:
  void Close() override { Dismiss(); }
};

}  // namespace kestrune
