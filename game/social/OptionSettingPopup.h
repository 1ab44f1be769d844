#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// Sound, language, reminders and power saving.
class OptionSettingPopup : public ContentWindow {
  CONTENT(OptionSettingPopup);

 public:
  void Initialize(Ref<ContentUI> content);

 private:
  void Close() override;
};

}  // namespace kestrune
