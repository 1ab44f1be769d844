#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The lobby of the guild boss.
class GuildBossPopup : public ContentWindow {
  CONTENT(GuildBossPopup);

 public:
  void Initialize(Ref<ContentUI> content);

 private:
  void Close() override;
};

}  // namespace kestrune
