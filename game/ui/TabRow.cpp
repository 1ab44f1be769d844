#include "game/ui/TabRow.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutElement.h"

namespace kestrune {

void ShareRowByText(const std::vector<Ref<Button>>& tabs) {
  // Tabs with short texts need room for their icon and lock, too.
  constexpr float Rest = 90;
  for (const Ref<Button>& tab : tabs)
    tab->object->Get<LayoutElement>()->SetFlexible({tab->object->GetInChildren<Label>()->PreferredSize().x + Rest, 0});
}

}  // namespace kestrune
