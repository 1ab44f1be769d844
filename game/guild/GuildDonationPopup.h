#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The daily gift to the guild.
class GuildDonationPopup : public ContentWindow {
  CONTENT(GuildDonationPopup);

 public:
  void Initialize(Ref<ContentUI> content);

 private:
  void Close() override;
};

}  // namespace kestrune
