#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// What is new in this version.
class UpdateNotePopup : public ContentWindow {
  CONTENT(UpdateNotePopup);

 public:
  void Initialize(Ref<ContentUI> content);

 private:
  void Close() override;
};

}  // namespace kestrune
