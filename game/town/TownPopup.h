#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// Holds the screens of the town's buildings.
class TownPopup : public ContentWindow {
  CONTENT(TownPopup);

 public:
  FIELD(Ref<class TownContent>, TownContent);

  void Initialize(Ref<ContentUI> content);

 private:
  void Close() override;
};

}  // namespace kestrune
