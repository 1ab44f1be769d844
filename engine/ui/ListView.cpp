#include "engine/ui/ListView.h"

#include <algorithm>
#include <cmath>

namespace kestrune {

REGISTER(ListViewItem);
REGISTER(ListView);

ListViewItem::ListViewItem() {
  Rect::Of(*object);
}

void ListViewItem::SetAnchor(Spot anchor) {
  object->GetRect()->SetPivot(anchor);
  object->GetRect()->SetAnchor(anchor);
}

// --- Set-up

void ListView::OnCreate() {
  Rect::Of(*object).OnResized.Add(this, &ListView::Refresh);
  Refresh();
}

bool ListView::Prepare() {
  if (items.empty()) Refresh();
  return !items.empty();
}

void ListView::SetScrollRect(Ref<ScrollView> view) {
  if (scrollRect) scrollRect->OnScroll.Remove(this);
  scrollRect = view;
  if (scrollRect) scrollRect->OnScroll.Add(this, &ListView::OnScrolled);
}

void ListView::SetRowCount(int count) {
  rowCount = std::clamp(count, 1, 100);
  ScrollToFirst();
  Refresh();
}

void ListView::SetElementCount(int count) {
  count = std::max(count, 0);
  if (elementCount == count) return;
  elementCount = count;
  if (!Prepare()) return;
  SizeContent();
  Renumber(true);
}

void ListView::UpdateElements() {
  if (Prepare()) Renumber(true);
}

void ListView::Refresh() {
  if (!scrollRect) SetScrollRect(Get<ScrollView>());
  if (!scrollRect || !elementPrefab) return;
  contentRect = scrollRect->Content;
  rowCount = std::clamp(rowCount, 1, 100);
  scrollRect->Vertical = IsVertical();
  scrollRect->Horizontal = !IsVertical();
  scrollRect->Endless = circularView;
  contentRect->SetPivot(IsVertical() ? Spot{0.5f, 1} : Spot{0, 0.5f});
  contentRect->SetAnchor(IsVertical() ? Anchor{{0, 1}, {1, 1}} : Anchor{{0, 0}, {0, 1}});
  const Vec2 at = contentRect->AnchoredPosition();
  contentRect->SetAnchoredPosition(IsVertical() ? Vec2{0, at.y} : Vec2{at.x, 0});

  const auto add = [this] { items.push_back(elementPrefab->Make<ListViewItem>(contentRect->object)); };
  if (items.empty()) add();
  elementSize = items.front()->SizeDelta();
  const int lines = Step() > 0 ? 1 + int(std::ceil(std::max(ViewLength(), 0.0f) / Step())) : 1;
  const std::size_t needed = std::size_t(rowCount) * std::size_t(lines);
  while (items.size() < needed) add();
  for (std::size_t i = needed; i < items.size(); ++i)
    if (items[i]) items[i]->object->Destroy();
  items.resize(needed);
  SizeContent();
  const Spot held = IsVertical() ? Spot{centerAlignment ? 0.5f : 0, 1} : Spot{0, centerAlignment ? 0.5f : 1};
  for (const Ref<ListViewItem>& item : items) item->SetAnchor(held);
  Renumber(true);
}

void ListView::SizeContent() {
  const float length = float(Lines()) * Step();
  contentRect->SetOwnSize(IsVertical()
                              ? Vec2{0, contentPadding.top + length - elementSpacing.y + contentPadding.bottom}
                              : Vec2{contentPadding.left + length - elementSpacing.x + contentPadding.right, 0});
}

// --- Measures

float ListView::Step() {
  return IsVertical() ? elementSize.y + elementSpacing.y : elementSize.x + elementSpacing.x;
}

float ListView::ViewLength() {
  const Vec2 view = object->GetRect()->Size();
  return IsVertical() ? view.y : view.x;
}

float ListView::HiddenLength() {
  const Vec2 size = contentRect->Size();
  return std::max((IsVertical() ? size.y : size.x) - ViewLength(), 0.0f);
}

Vec2 ListView::PlaceOf(int position) {
  const int line = int(std::floor(float(position) / float(rowCount))), slot = position - line * rowCount;
  const float along = float(line) * Step(), fromMiddle = float(slot) - float(rowCount - 1) / 2;
  if (IsVertical()) {
    const float step = elementSize.x + elementSpacing.x;
    return {centerAlignment ? fromMiddle * step : contentPadding.left + float(slot) * step,
            -(contentPadding.top + along)};
  }
  const float step = elementSize.y + elementSpacing.y;
  return {contentPadding.left + along,
          -(centerAlignment ? fromMiddle * step : contentPadding.top + float(slot) * step)};
}

// --- Items

int ListView::FirstPosition() {
  const Vec2 offset = scrollRect->Offset();
  const float before = IsVertical() ? offset.y - contentPadding.top : offset.x - contentPadding.left;
  const int line = Step() > 0 ? int(std::floor(before / Step())) : 0;
  return (circularView ? line : std::max(line, 0)) * rowCount;
}

int ListView::IndexAt(int position) const {
  if (!circularView || elementCount == 0) return position;
  return (position % elementCount + elementCount) % elementCount;
}

void ListView::Renumber(bool refill) {
  if (items.empty()) return;
  const int first = FirstPosition(), count = int(items.size()), shift = first - items.front()->PositionIndex;
  if (shift == 0 && !refill) return;
  // Those that stay in sight keep their element.
  if (shift > 0 && shift < count) std::rotate(items.begin(), items.begin() + shift, items.end());
  if (shift < 0 && -shift < count) std::rotate(items.begin(), items.end() + shift, items.end());
  for (int i = 0; i < count && i < int(items.size()); ++i) {
    const Ref<ListViewItem> item = items[std::size_t(i)];
    if (item->PositionIndex == first + i && !refill) continue;
    item->PositionIndex = first + i;
    item->Index = IndexAt(first + i);
    Fill(*item);
  }
}

void ListView::Fill(ListViewItem& item) {
  item.SetAnchoredPosition(PlaceOf(item.PositionIndex));
  const bool exists = item.Index >= 0 && item.Index < elementCount;
  item.object->SetShown(exists);
  if (exists) Guarded(this, "UpdateElement", [&] { UpdateElement(item); });
}

// --- Scrolling

Vec2 ListView::GetScrollFromIndex(int index) {
  if (!Prepare()) return {};
  const Vec2 place = PlaceOf(index);
  const float middle = ((IsVertical() ? elementSize.y : elementSize.x) - ViewLength()) / 2;
  float along = (IsVertical() ? -place.y : place.x) + middle;
  if (!circularView) along = std::clamp(along, 0.0f, HiddenLength());
  return IsVertical() ? Vec2{0, along} : Vec2{-along, 0};
}

Vec2 ListView::GetFirstScroll() {
  return circularView ? GetScrollFromIndex(0) : Vec2{};
}

Vec2 ListView::GetLastScroll() {
  if (circularView) return GetScrollFromIndex(elementCount - 1);
  if (!Prepare()) return {};
  return IsVertical() ? Vec2{0, HiddenLength()} : Vec2{-HiddenLength(), 0};
}

Vec2 ListView::GetCurrentScroll() {
  if (!Prepare()) return {};
  const Vec2 offset = scrollRect->Offset();
  return IsVertical() ? Vec2{0, offset.y} : Vec2{-offset.x, 0};
}

void ListView::ScrollTo(Vec2 scroll) {
  if (!Prepare()) return;
  scrollRect->SetOffset(IsVertical() ? Vec2{0, scroll.y} : Vec2{-scroll.x, 0});
  OnScrolled(scroll);
}

void ListView::OnScrolled(Vec2) {
  Renumber(false);
}

void ListView::ScrollToFirst() {
  ScrollTo(GetFirstScroll());
}

void ListView::ScrollToLast() {
  ScrollTo(GetLastScroll());
}

}  // namespace kestrune
