#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The menu that leads to profile, mail, chat and options.
class SideMenu : public ContentWindow {
  CONTENT(SideMenu);

 public:
  FIELD(Ref<class Button>, ProfileButton);
  FIELD(Ref<class Button>, UpdateNoteButton);
  FIELD(Ref<class Button>, MailButton);
  FIELD(Ref<class Button>, SettingButton);
  FIELD(Ref<class Button>, SaveModeBtn);
  FIELD(Ref<class Button>, worldChatBtn);
  FIELD(Ref<class Button>, channelBtn);
  // The community: the lounge in Korean, the invitation in any other language.
  FIELD(Ref<class Button>, LoungeBtn);
  FIELD(Ref<class Button>, InviteBtn);
  FIELD(std::string, InviteURL);
  FIELD(Ref<class Label>, Nickname);
  FIELD(Ref<class Image>, ProfileIcon);
  FIELD(Ref<class Image>, PromotionIcon);
  FIELD(Ref<class Label>, PromotionName);
  // The main screen shows and hides these.
  FIELD(Ref<Object>, UpdateNoteNotice);
  FIELD(Ref<Object>, MailNotice);
  FIELD(Ref<Object>, NewProfileNotice);

  void Initialize(Ref<ContentUI> content);
  void UpdateProfileIcon();

 private:
  void BindButtons() override;
  void Close() override;
};

}  // namespace kestrune
