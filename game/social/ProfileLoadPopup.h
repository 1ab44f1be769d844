#pragma once

#include <string>
#include <vector>

#include "game/ui/ContentWindow.h"

namespace kestrune {

struct AccountData;

// The choice among the saved games of a linked account.
class ProfileLoadPopup : public ContentWindow {
  CONTENT(ProfileLoadPopup);

 public:
  void Initialize(Ref<ContentUI> content, std::string playerID, const std::vector<AccountData>& accounts, int type);

 private:
  void Close() override;
};

}  // namespace kestrune
