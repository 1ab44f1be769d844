#pragma once

#include <string>

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The player's name, picture and account.
class ProfilePopup : public ContentWindow {
  CONTENT(ProfilePopup);

 public:
  FIELD(Ref<class Image>, ProfileIcon);
  FIELD(Ref<class Label>, Nickname);
  // The account's number. The whole player id is never shown, because it is enough to log in.
  FIELD(Ref<class Label>, UID);
  FIELD(Ref<class Label>, Appversion);
  FIELD(Ref<class Label>, AccountInitDate);
  FIELD(Ref<class Label>, AccountInitTime);
  FIELD(Ref<class Label>, AccountInitDay);
  FIELD(Ref<class ProfileSettingPopup>, ProfileSetting);
  FIELD(Ref<Object>, ProfileDot);
  FIELD(Ref<Object>, LinkAccountDot);
  FIELD(Ref<Object>, NickNameDot);
  FIELD(Ref<class Button>, CopyUIDBtn);
  FIELD(Ref<class Button>, ProfileSettingBtn);
  FIELD(Ref<class Button>, ChangeNickBtn);
  FIELD(Ref<Object>, GuestLoggedIn);
  FIELD(Ref<Object>, GoogleLoggedIn);
  FIELD(Ref<Object>, AppleLoggedIn);
  FIELD(Ref<class Button>, LogOutBtn);
  FIELD(Ref<class Button>, LinkAccountBtn);
  FIELD(Ref<class Button>, DeleteAccountBtn);
  FIELD(Ref<class Button>, Link1);
  FIELD(Ref<class Button>, Link2);
  // Where each document lies: for everybody, in Korean, in Japanese.
  FIELD(std::string, LinkURL1);
  FIELD(std::string, LinkURL_KR1);
  FIELD(std::string, LinkURL_JP1);
  FIELD(std::string, LinkURL2);
  FIELD(std::string, LinkURL_KR2);
  FIELD(std::string, LinkURL_JP2);
  FIELD(Ref<class ProfileDeletePopup>, ProfileDeletePopup);
  FIELD(Ref<class ProfileChangeNickPopup>, ProfileChangeNickPopup);

  void Initialize(Ref<ContentUI> content);
  void CheckProfileDot();
  void UpdateProfileIcon();
  void CheckAccountPlatform();

 private:
  void UpdateAccountDate();
  void OpenIconPicker();
  void BindButtons() override;
  void Close() override;
};

// An empty component. No template uses it at present.
class ProfileChangePopup : public Component {
  CONTENT(ProfileChangePopup);
};

}  // namespace kestrune
