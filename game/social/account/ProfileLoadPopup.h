#pragma once

#include <string>
#include <vector>

#include "game/app/services/LoginManager.h"
#include "game/ui/ContentWindow.h"

namespace kestrune {

struct AccountData;

// Offers to leave the running account for the one that an identity already has.
class ProfileLoadPopup : public ContentWindow {
  CONTENT(ProfileLoadPopup);

 public:
  // Shows only the start of the id, because the whole id is enough to log in.
  FIELD(Ref<class Label>, PlayerID);
  FIELD(Ref<class Button>, LoadBtn);
  // Shown to a guest, because nothing leads back to a guest's account.
  FIELD(Ref<Object>, GuestWarning);

  void Initialize(Ref<ContentUI> content, std::string id, const std::vector<AccountData>& accounts, int loginType);

 private:
  void Load();
  void BindButtons() override;
  void Close() override;

  std::string playerID;
  int channel = -1;
  LoginType type = LoginType::None;
};

}  // namespace kestrune
