#pragma once

#include "game/ui/SubPopup.h"

namespace kestrune {

class CookContent;

// All dishes that are held, with the bonus of the chosen one.
class CookInventory : public SubPopup {
  CONTENT(CookInventory);

 public:
  FIELD(Ref<class ItemGrid>, Scroll);
  FIELD(Ref<class DishDetail>, Detail);
  FIELD(Ref<class Button>, DecomposeBtn);

  void Initialize(Ref<CookContent> newContent);

 private:
  void BindButtons() override;

  Ref<CookContent> content;
};

}  // namespace kestrune
