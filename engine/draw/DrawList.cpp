/*
 * Turns the object tree into a sorted list of drawables and paints it. Collect flattens the tree
 * when its stamp has changed, while AskScopes works out the states anew at each Draw. What is
 * outside the layers, area or clip, or fully transparent, is dropped before sorting.
 */
#include "engine/draw/DrawList.h"

#include <algorithm>
#include <bit>

#include "engine/scene/Guard.h"
#include "engine/scene/World.h"

namespace kestrune {

namespace {

// Larger for what stands lower.
std::uint32_t Nearness(float feet) {
  // The bits of positive floats grow with the value and are turned round; those of negative ones
  // already grow downwards. Thus 2 gives 0x3fffffff, 1 gives 0x407fffff and -1 gives 0xbf800000.
  const auto bits = std::bit_cast<std::uint32_t>(feet);
  return bits & 0x80000000u ? bits : 0x7fffffffu - bits;
}

}  // namespace

void DrawList::Draw(Painter& painter, Layer first, Layer last, const Rectangle& area) {
  if (treeStamp != Object::TreeStamp()) {
    treeStamp = Object::TreeStamp();
    entries.clear();
    // Scope 0 is the neutral outermost state and has no component, so AskScopes begins at 1.
    scopes.assign(1, {});
    count = 0;
    for (const Object* root : World::Get().Roots()) Collect(*root, 0);
  }
  AskScopes();

  ordered.clear();
  for (const Entry& entry : entries) {
    const Scope& scope = scopes[entry.scope];
    const DrawState& state = scope.state;
    if (state.layer < first || state.layer > last || state.opacity <= 0) continue;
    const Drawable& drawable = *entry.drawable;
    if (drawable.GetLife().HasEnded() || !drawable.IsEnabled()) continue;
    const Rectangle bounds = drawable.Bounds();
    if (!bounds.Overlaps(area) || !bounds.Overlaps(state.clip)) continue;

    std::uint64_t feet = 0, body = 0;
    if (state.layer < Layer::Interface) {
      feet = Nearness(scope.body ? state.feet : drawable.object->ToWorld().ty);
      // Parts of one body share its feet and number, so at equal layer and order two figures at
      // the same height do not mix.
      body = scope.body ? scope.body : entry.number;
    }
    // Shifts the signed order into unsigned range: -1 becomes 0x7fff and sorts behind 0 at 0x8000.
    // Values must fit in 16 bits.
    const std::uint64_t order = std::uint16_t(state.order + 0x8000);
    ordered.push_back({std::uint64_t(state.layer) << 48 | order << 32 | feet, body << 32 | entry.number, &entry});
  }
  std::ranges::sort(ordered);

  for (const Ordered& next : ordered) {
    const DrawState& state = scopes[next.entry->scope].state;
    painter.SetClip(state.clip);
    painter.SetOpacity(state.opacity);
    painter.SetWarp(state.warp);
    painter.SetOverlay(state.overlay);
    Drawable* drawable = next.entry->drawable;
    Guarded(drawable, "Draw", [&] { drawable->Draw(painter); });
  }
  // Leaves the painter neutral for whatever is drawn next.
  painter.SetClip(Painter::Everywhere);
  painter.SetOpacity(1);
  painter.SetWarp({});
  painter.SetOverlay({0, 0, 0, 0});
}

void DrawList::Collect(const Object& object, std::size_t scope) {
  if (!object.IsShownInTree()) return;
  for (DrawScope* component = object.drawScopes; component; component = component->next) {
    // Several scopes on one object nest in list order. The shared count starts at 1, leaving 0 to
    // mean no body.
    scopes.push_back({component, scope, ++count, {}, 0});
    scope = scopes.size() - 1;
  }
  for (Drawable* drawable = object.drawables; drawable; drawable = drawable->next)
    entries.push_back({drawable, scope, ++count});
  for (const Object* child : object.Children()) Collect(*child, scope);
}

void DrawList::AskScopes() {
  // Outer scopes were added before inner ones, so one forward pass finds each outer state ready.
  for (std::size_t i = 1; i < scopes.size(); ++i) {
    Scope& scope = scopes[i];
    const Scope& outer = scopes[scope.outer];
    scope.state = outer.state;
    // Being a body is not inherited as a flag; a scope that does not set it takes the outer body's
    // number instead.
    scope.state.isBody = false;
    if (!scope.component->GetLife().HasEnded() && scope.component->IsEnabled())
      Guarded(scope.component, "Apply", [&] { scope.component->Apply(scope.state); });
    scope.body = scope.state.isBody ? scope.number : outer.body;
  }
}

}  // namespace kestrune
