#include "game/town/restaurant/CookInventory.h"

#include "engine/ui/Button.h"
#include "game/town/restaurant/CookContent.h"
#include "game/town/restaurant/Dishes.h"

namespace kestrune {

REGISTER(CookInventory);

void CookInventory::Initialize(Ref<CookContent> newContent) {
  content = newContent;
  Detail->ResetSelectDish();
  Scroll->SetEntries(HeldDishes());
  Scroll->ScrollToFirst();
}

void CookInventory::BindButtons() {
  Scroll->OnTap.Add(this, [this](int index) { Detail->Toggle(Scroll, index); });
  DecomposeBtn->OnClick.Add(this, [this] { content->ActivateDecompose(); });
}

}  // namespace kestrune
