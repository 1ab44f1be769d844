#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// All classes, and the ways between them.
class ClassTreePopup : public ContentWindow {
  CONTENT(ClassTreePopup);

 public:
  void Initialize(Ref<ContentUI> content);

 private:
  void Close() override;
};

}  // namespace kestrune
