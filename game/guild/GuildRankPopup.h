#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The ranks of all guilds.
class GuildRankPopup : public ContentWindow {
  CONTENT(GuildRankPopup);

 public:
  void Initialize(Ref<ContentUI> content);

 private:
  void Close() override;
};

}  // namespace kestrune
