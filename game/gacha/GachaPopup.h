#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The cards that a summon has drawn.
class GachaPopup : public ContentWindow {
  CONTENT(GachaPopup);

 public:
  void Initialize(Ref<ContentUI> content, int gacha);
  bool IsTutorialCoworkerTicket = false;

 private:
  void Close() override;
};

}  // namespace kestrune
