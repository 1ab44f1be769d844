#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// Rewards for all that was bought during an event.
class TotalSpendPopup : public ContentWindow {
  CONTENT(TotalSpendPopup);

 public:
  void Initialize(Ref<ContentUI> content);

 private:
  void Close() override;
};

}  // namespace kestrune
