#pragma once

#include <string>

#include "game/ui/ContentWindow.h"

namespace kestrune {

// Another player's profile.
class UserInfoPopup : public ContentWindow {
  CONTENT(UserInfoPopup);

 public:
  void Initialize(Ref<ContentUI> content, std::string accountID, int type);

 private:
  void Close() override;
};

}  // namespace kestrune
