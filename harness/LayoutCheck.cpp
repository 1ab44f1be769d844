#include "harness/LayoutCheck.h"

#include <fmt/format.h>

#include <cctype>

#include "engine/draw/Camera.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TouchLock.h"
#include "engine/ui/TouchTarget.h"
#include "game/battle/stage/StageManager.h"
#include "game/gacha/GachaReadyPopup.h"
#include "game/hud/HUD.h"
#include "game/ui/ContentWindow.h"
#include "game/ui/PopupManager.h"
#include "harness/ScreenButtons.h"

namespace kestrune {
namespace {

// How much of its box a text may need. A tenth too much is not seen, because it lies in the outlines and in the room
// below the letters.
constexpr float AllowedOverhang = 1.1f;
// A text that had to shrink below this size cannot be read.
constexpr float LeastSize = 16;
// So much of a button's width and height must be on the screen.
constexpr float LeastShare = 0.7f;

bool HasGap(std::string_view text) {
  for (std::size_t at = text.find('{'); at != text.npos; at = text.find('{', at + 1))
    if (at + 2 < text.size() && std::isdigit(std::uint8_t(text[at + 1])) &&
        (text[at + 2] == '}' || text[at + 2] == ':'))
      return true;
  return false;
}

bool IsMostlyIn(const Rectangle& area, const Rectangle& view) {
  const float width = std::min(area.max.x, view.max.x) - std::max(area.min.x, view.min.x);
  const float height = std::min(area.max.y, view.max.y) - std::max(area.min.y, view.min.y);
  return width >= LeastShare * std::min(area.Size().x, view.Size().x) &&
         height >= LeastShare * std::min(area.Size().y, view.Size().y);
}

// At the least size the text still leaves its box, or one of its words does.
bool ShrinksTooMuch(Label& label, Vec2 room) {
  TextStyle style = label.Layout().Style();
  if (style.fit != TextFit::Shrink && style.fit != TextFit::WrapAndShrink) return false;
  const bool wraps = style.fit == TextFit::WrapAndShrink;
  style.fit = wraps ? TextFit::Wrap : TextFit::Overflow;
  style.size = std::min(style.size, LeastSize);
  TextLayout smallest;
  smallest.SetStyle(style);
  smallest.SetText(label.Text());
  if (smallest.Overhang(room) > AllowedOverhang) return true;
  // Lines break behind hyphens, too. Those of Thai, Chinese and Japanese break inside what stands between two spaces.
  const auto needsNoSpaces = [](char part) { return std::uint8_t(part) >= 0xE0 && std::uint8_t(part) != 0xE1; };
  const auto leaves = [&](const auto& word) {
    if (std::ranges::any_of(word, needsNoSpaces)) return false;
    smallest.SetText({word.begin(), word.end()});
    return smallest.PreferredSize().x > room.x * AllowedOverhang;
  };
  std::string words(label.Text());
  std::ranges::replace(words, '-', ' ');
  return wraps && std::ranges::any_of(std::views::split(words, ' '), leaves);
}

class Inspection {
 public:
  explicit Inspection(const Camera& camera) : camera(camera), view(camera.View()) {}

  void Visit(const Object& object, DrawState state) {
    if (!object.IsShownInTree()) return;
    for (const auto& component : object.Components())
      if (const auto* scope = dynamic_cast<const DrawScope*>(component.get()); scope && scope->IsEnabled())
        scope->Apply(state);
    if (state.opacity < 0.5f) return;
    if (const Ref<Label> label = object.Get<Label>()) CheckLabel(*label, state);
    if (const Ref<Button> button = object.Get<Button>(); button && object.GetRect()) {
      CheckButton(object, state);
      CheckListener(*button);
    }
    for (const Object* child : object.Children()) Visit(*child, state);
  }

  void CheckTopWindow() {
    const PopupManager* popups = World::Get().Find<PopupManager>().Get();
    if (!popups || popups->Stack().empty() || TouchLock::IsOn()) return;
    const auto* window = dynamic_cast<const ContentWindow*>(popups->Stack().back().Get());
    if (!window || !window->CloseBtn || !window->CloseBtn->object->IsShownInTree()) return;
    const Object& button = *window->CloseBtn->object;
    const Vec2 center = button.GetRect()->WorldArea().Center();
    const Ref<Object> hit = TouchTarget::Find(camera.WorldToScreen(center)).Object;
    if (!hit) return Add(button, "cannot be touched");
    // What covers the whole width is a veil, and meant to be in the way.
    const bool isVeil = hit->GetRect()->WorldArea().Size().x >= 0.9f * view.Size().x;
    if (!hit->IsInside(&button) && hit.Get() != &button && !isVeil) Add(button, "lies under " + hit->Path());
  }

  std::vector<std::string> faults;

 private:
  void CheckLabel(Label& label, const DrawState& state) {
    if (label.Text().empty() || label.Color.a <= 0) return;
    Rect& rect = *label.object->GetRect();
    if (state.layer >= Layer::Interface && !(rect.WorldArea().Overlaps(view) && rect.WorldArea().Overlaps(state.clip)))
      return;
    if (label.Markup && HasGap(label.Text())) Add(*label.object, fmt::format("has a gap: \"{}\"", label.Text()));
    if (label.Fit != TextFit::Overflow && label.Layout().Overhang(rect.Size()) > AllowedOverhang)
      Add(*label.object, fmt::format("leaves its box: \"{}\"", label.Text()));
    else if (ShrinksTooMuch(label, rect.Size()))
      Add(*label.object, fmt::format("is too small to be read: \"{}\"", label.Text()));
  }

  void CheckButton(const Object& button, const DrawState& state) {
    if (state.layer < Layer::Interface || button.GetInParents<ScrollView>()) return;
    // During a new player's first steps, the bars of the main screen wait outside the screen.
    if (const StageManager* stage = StageManager::Instance(); stage && stage->IsTutorialSection()) return;
    const Rectangle area = button.GetRect()->WorldArea();
    if (area.Overlaps(state.clip) && !IsMostlyIn(area, view)) Add(button, "lies off the screen");
  }

  // A button that is meant to do nothing is not interactable. Templates that are shown alone, outside the game, are not
  // bound, and the ready popup, which nothing opens, only shows prices.
  void CheckListener(const Button& button) {
    if (ScreenButtons::HasListener(button) || !button.object->GetInParents<HUD>()) return;
    if (button.object->GetInParents<GachaReadyPopup>()) return;
    if (ScreenButtons::CanTouch(button)) Add(*button.object, "does nothing");
  }

  void Add(const Object& object, const std::string& fault) { faults.push_back(object.Path() + " " + fault); }

  const Camera& camera;
  const Rectangle view;
};

}  // namespace

std::vector<std::string> FindLayoutFaults() {
  const Ref<Camera> camera = Camera::OfInterface();
  if (!camera) return {};
  Inspection inspection(*camera);
  for (const Object* top : World::Get().Roots()) inspection.Visit(*top, {});
  inspection.CheckTopWindow();
  return std::move(inspection.faults);
}

}  // namespace kestrune
