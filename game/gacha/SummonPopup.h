#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The menu of all summons.
class SummonPopup : public ContentWindow {
  CONTENT(SummonPopup);

 public:
  OPTIONAL_FIELD(std::vector<Ref<class Button>>, CategoryBtn);

  void Initialize(Ref<ContentUI> content);
  OPTIONAL_FIELD(std::vector<Ref<class Button>>, SummonButtons);

 private:
  void Close() override;
};

}  // namespace kestrune
