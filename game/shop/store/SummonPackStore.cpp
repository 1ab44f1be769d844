/*
 * Fills the event package cards and scrolls to the first card of a chosen category. Scroll
 * positions run from 1 at the top to 0 at the bottom.
 */
#include "game/shop/store/SummonPackStore.h"

#include <algorithm>

#include "engine/ui/Rect.h"
#include "engine/ui/ScrollView.h"
#include "game/shop/StoreEventPackageItem.h"

namespace kestrune {

REGISTER(SummonPackStore);

void SummonPackStore::Initialize() {
  Scroll->SetVerticalPosition(1);
  for (const Ref<StoreEventPackageItem>& card : EventPackItems) card->Initialize();
}

void SummonPackStore::ScrollTo(int category) {
  // Indexed by category: 0 starts at card 3, 1 at card 0 and 2 at card 6.
  constexpr int FirstCards[] = {3, 0, 6};
  if (category >= 0 && category < std::ssize(FirstCards))
    ScrollTo(*EventPackItems.at(FirstCards[category])->object->GetRect());
}

void SummonPackStore::ScrollTo(Rect& target) {
  const float height = target.Height(), hidden = Scroll->HiddenSize().y;
  // The list's origin is its upper edge.
  const float above = -target.object->LocalPosition().y - (1 - target.Pivot().y) * height;
  // With 1000 hidden and a card 250 below the top, this gives 0.75. A list that fits has nothing
  // hidden and stays at 1, which also avoids a division by zero.
  Scroll->SetVerticalPosition(hidden > 0 ? std::clamp(1 - above / hidden, 0.0f, 1.0f) : 1);
}

}  // namespace kestrune
