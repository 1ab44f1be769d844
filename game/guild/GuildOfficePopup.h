#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// Finding, founding and running a guild.
class GuildOfficePopup : public ContentWindow {
  CONTENT(GuildOfficePopup);

 public:
  FIELD(Ref<class MyGuildInfo>, MyGuildInfo);

  void Initialize(Ref<ContentUI> content);

 private:
  void Close() override;
};

}  // namespace kestrune
