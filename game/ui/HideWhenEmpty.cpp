#include "game/ui/HideWhenEmpty.h"

#include <algorithm>

#include "engine/ui/Image.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"

namespace kestrune {

REGISTER(HideWhenEmpty);

namespace {

bool IsEmpty(const Object& container) {
  return std::ranges::none_of(container.Children(), &Object::IsShown);
}

}  // namespace

void HideWhenEmpty::Ask(Object& container) {
  if (IsEmpty(container)) return container.Hide();
  const Ref<HideWhenEmpty> waiting = container.Get<HideWhenEmpty>();
  (waiting ? waiting : container.Add<HideWhenEmpty>())->isAsked = container.IsShownInTree();
}

void HideWhenEmpty::OnLateFrame() {
  // Behind the veil the next window is on its way.
  if (isAsked && IsEmpty(*object) && !Root::Instance()->HUD->Loading->object->IsShown()) object->Hide();
}

}  // namespace kestrune
