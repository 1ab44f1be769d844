/*
 * Shows the class tree with the hero's class marked, the path to it lit by arrows, and the view
 * scrolled to it. Initialize sets up the items first, then SetCurrentClassItem marks the class,
 * walks back through its predecessors and starts the scroll.
 */
#include "game/growth/hero/ClassTreePopup.h"

#include <algorithm>

#include "engine/base/TextFormat.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Root.h"
#include "game/growth/hero/HeroClasses.h"
#include "game/growth/hero/classes/ClassTreeItem.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(ClassTreePopup);

void ClassTreePopup::Initialize() {
  Dia->SetText(NumberText(Root::Instance()->UserData->Dia));
  BindUIEventListener();
  for (const auto& item : ClassItems) item->Initialize();
  SetCurrentClassItem();
}

void ClassTreePopup::BindButtons() {
  Root::Instance()->OnChangeDia.Add(this, [this](std::int64_t dia) { Dia->SetText(NumberText(dia)); });
}

void ClassTreePopup::Close() {
  contentUI->CloseWindow(*this);
}

Ref<ClassTreeItem> ClassTreePopup::FindItem(int heroClass) const {
  const auto found = std::ranges::find(ClassItems, heroClass, [](const auto& item) { return int(item->HeroClass); });
  return found == ClassItems.end() ? Ref<ClassTreeItem>() : *found;
}

void ClassTreePopup::SetCurrentClassItem() {
  const int heroClass = int(Root::Instance()->UserData->HeroClass);
  const Ref<ClassTreeItem> current = FindItem(heroClass);
  // A class without an item leaves the marks and the scroll position as they are.
  if (!current) return;
  for (const auto& item : ClassItems) {
    // Cleared on all items before the path is lit, or the arrows of a former class would stay.
    item->ResetArrows();
    item->ActivateCurrClassFx(item == current);
  }
  SetTreeArrow(heroClass);
  MoveToCurrentItem(*current->object);
}

void ClassTreePopup::SetTreeArrow(int heroClass) {
  // Takes no more steps than there are classes, so that a cycle in the table cannot loop for ever.
  for (std::size_t step = 0; step < ClassItems.size(); ++step) {
    const auto& before = ClassRow(heroClass).PrevClassList;
    if (before.size() == 0) return;
    // Of several predecessors the last is followed, so a single path is lit.
    const int parent = before[before.size() - 1];
    const Ref<ClassTreeItem> item = FindItem(parent);
    if (!item) return;
    const auto& next = ClassRow(parent).NextClassList;
    for (int i = 0; i < next.size(); ++i)
      if (next[i] == heroClass) item->ActivateArrow(i);
    heroClass = parent;
  }
}

void ClassTreePopup::MoveToCurrentItem(Object& item) {
  if (!object->IsShownInTree()) return;
  Scroll->StopMovement();
  const Rectangle content = Scroll->Content->Area();
  const Vec2 view = Scroll->object->GetRect()->Size(), hidden = Scroll->HiddenSize();
  const Vec3 position = item.LocalPosition();
  // Centres the item, but stays within the scrollable range. The vertical offset counts down from
  // the content's top: with the top at 0 and a view 800 high, an item at -1000 gives 600, and one
  // at -100 gives -300, which becomes 0.
  const Vec2 target{std::clamp(position.x - content.min.x - view.x / 2, 0.0f, hidden.x),
                    std::clamp(content.max.y - position.y - view.y / 2, 0.0f, hidden.y)};
  Tween::To(
      Scroll, [this] { return Scroll->Offset(); }, [this](Vec2 offset) { Scroll->SetOffset(offset); }, target, 0.5f)
      .RealTime();
}

}  // namespace kestrune
