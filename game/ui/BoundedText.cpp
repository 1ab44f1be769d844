/*
 * Sizes a label to its text, growing away from one fixed side. OnCreate pins that side and notes
 * the padding around the text; SetRect then measures and has to be called after each change of the
 * text, as nothing here watches it.
 */
#include "game/ui/BoundedText.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/ContentFit.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutElement.h"

namespace kestrune {

REGISTER(BoundedText);

void BoundedText::OnCreate() {
  label = Get<Label>();
  layout = Get<LayoutElement>();
  if (const Ref<ContentFit> fit = Get<ContentFit>()) fit->SetEnabled(false);
  const bool growsRight = expandDirection == ExpandDirection::Right;
  if (label) {
    label->Fit = TextFit::Wrap;
    label->Align = growsRight ? TextAlign::Left : TextAlign::Right;
    label->Place = TextPlace::Middle;
  }
  Rect& rect = Rect::Of(*object);
  // Read before the pivot and anchor change, and put back afterwards.
  const Vec2 size = rect.Size();
  const Spot side{growsRight ? 0.0f : 1.0f, 0.5f};
  rect.SetPivot(side);
  rect.SetAnchor(side);
  rect.SetSize(size);
  // A root of 60 around a text of 40 keeps 20 at every later height.
  if (rootRect) rootPaddingY = std::max(rootRect->Height() - size.y, 0.0f);
}

void BoundedText::SetRect() {
  if (!label || !layout) return;
  // With the default bounds, 40 becomes 100 and 420 becomes 300, where the text wraps; the height
  // is therefore measured at this final width.
  const float width = std::min(std::max(label->PreferredSize().x, minWidth), maxWidth);
  const Vec2 size{width, std::ceil(label->PreferredSize(width).y)};
  layout->SetMin({});
  layout->SetPreferred(size);
  layout->SetFlexible({});
  object->GetRect()->SetSize(size);
  if (rootRect) rootRect->SetHeight(size.y + rootPaddingY);
}

}  // namespace kestrune
