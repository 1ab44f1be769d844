#include "harness/ScreenButtons.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TouchTarget.h"
#include "game/ui/ButtonSound.h"

namespace kestrune {

namespace {

Ref<Object> TouchedAt(const Object& widget) {
  const Vec2 center = widget.GetRect()->WorldArea().Center();
  const TouchTarget target = TouchTarget::Find(Camera::OfInterface()->WorldToScreen(center));
  return target.interactable ? target.Object : nullptr;
}

bool IsUsable(const Button& button) {
  return button.Interactable && button.object->IsShownInTree() && button.object->GetRect();
}

bool IsScrolledAway(const Button& button) {
  const Ref<ScrollView> list = button.object->GetInParents<ScrollView>();
  if (!list || !IsUsable(button)) return false;
  if (list->object->GetRect()->WorldArea().Contains(button.object->GetRect()->WorldArea().Center())) return false;
  const Ref<Object> hit = TouchedAt(*list->object);
  return hit && hit->GetInParents<ScrollView>() == list;
}

bool ShowsDot(const Object& object) {
  if (object.Name.ends_with("NewDot")) return true;
  if (const Ref<Image> image = object.Get<Image>(); image && image->Sprite == Sprite::Find("dot_red"))
    return object.Children().empty();
  return std::ranges::any_of(object.Children(), [](const Object* child) {
    return child->IsShown() && !child->Get<Button>() && ShowsDot(*child);
  });
}

void Collect(const Object& object, std::vector<Ref<Button>>& buttons) {
  if (!object.IsShown()) return;
  if (const Ref<Button> button = object.Get<Button>();
      button && (ScreenButtons::CanTouch(*button) || IsScrolledAway(*button)))
    buttons.push_back(button);
  for (const Object* child : object.Children()) Collect(*child, buttons);
}

}  // namespace

bool ScreenButtons::CanTouch(const Button& button) {
  if (!IsUsable(button)) return false;
  const Ref<Object> hit = TouchedAt(*button.object);
  return hit && hit->GetInParents<Button>().Get() == &button;
}

std::vector<Ref<Button>> ScreenButtons::InReach() {
  std::vector<Ref<Button>> buttons;
  for (const Object* top : World::Get().Roots()) Collect(*top, buttons);
  std::ranges::reverse(buttons);
  return buttons;
}

bool ScreenButtons::HasDot(const Button& button) {
  return ShowsDot(*button.object);
}

bool ScreenButtons::HasListener(const Button& button) {
  // Toggles and drop-downs answer a press themselves.
  if (typeid(button) != typeid(Button)) return true;
  const std::size_t soundCalls = button.object->Get<ButtonSound>() ? 1 : 0;
  const auto isOtherHandler = [&](const auto& component) {
    return component.get() != &button && dynamic_cast<const TouchHandler*>(component.get());
  };
  return button.OnClick.HasSubscribers() || button.Click.size() > soundCalls ||
         std::ranges::any_of(button.object->Components(), isOtherHandler);
}

}  // namespace kestrune
