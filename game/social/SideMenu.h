#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The menu that leads to profile, mail, chat and options.
class SideMenu : public ContentWindow {
  CONTENT(SideMenu);

 public:
  FIELD(Ref<Object>, UpdateNoteNotice);
  FIELD(Ref<Object>, MailNotice);
  FIELD(Ref<Object>, NewProfileNotice);

  void Initialize(Ref<ContentUI> content);

 private:
  void Close() override;
};

}  // namespace kestrune
