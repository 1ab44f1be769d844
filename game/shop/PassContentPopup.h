#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The five passes.
class PassContentPopup : public ContentWindow {
  CONTENT(PassContentPopup);

 public:
  void Initialize(Ref<ContentUI> content);
  void CheckPassNotice();

 private:
  void Close() override;
};

}  // namespace kestrune
