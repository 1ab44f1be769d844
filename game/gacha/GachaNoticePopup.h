#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// Asks before a summon pays missing tickets with rubies.
class GachaNoticePopup : public ContentWindow {
  CONTENT(GachaNoticePopup);

 public:
  void Initialize(Ref<ContentUI> content, Action okAction);

 private:
  void Close() override;
};

}  // namespace kestrune
