#include "game/ui/TabRow.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutElement.h"

namespace kestrune {

namespace {

// The last label that is shown, because that of a lock lies over the tab's own.
Ref<Label> TextInSight(const Button& tab) {
  Ref<Label> text;
  for (const Object* child : tab.object->Children())
    if (const Ref<Label> found = child->IsShown() ? child->GetInChildren<Label>() : nullptr) text = found;
  return text;
}

}  // namespace

void ShareRowByText(const std::vector<Ref<Button>>& tabs) {
  // Tabs with short texts need room for their icon and lock, too.
  constexpr float Rest = 90;
  for (const Ref<Button>& tab : tabs)
    tab->object->Get<LayoutElement>()->SetFlexible({TextInSight(*tab)->PreferredSize().x + Rest, 0});
}

}  // namespace kestrune
