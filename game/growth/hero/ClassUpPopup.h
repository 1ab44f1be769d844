#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The change to the next class.
class ClassUpPopup : public ContentWindow {
  CONTENT(ClassUpPopup);

 public:
  OPTIONAL_FIELD(Ref<class Button>, ClassChangeBtn);
  OPTIONAL_FIELD(Ref<class Button>, ClassChangeNoticeBtn);

  void Initialize();

 private:
  void Close() override;
};

}  // namespace kestrune
