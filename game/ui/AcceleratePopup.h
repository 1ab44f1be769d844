#pragma once

#include "game/ui/AccerateTimeType.h"
#include "game/ui/ContentWindow.h"

namespace kestrune {

// Spends tickets to shorten a waiting time.
class AcceleratePopup : public ContentWindow {
  CONTENT(AcceleratePopup);

 public:
  void Initialize(std::function<void(int)> callback, AccerateTimeType timeType);
  void UpdateCount();

 private:
  void Close() override;
};

}  // namespace kestrune
