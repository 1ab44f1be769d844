#pragma once

#include <vector>

#include "engine/scene/Template.h"
#include "engine/ui/ScrollView.h"

namespace kestrune {

// A row or cell of a ListView.
class ListViewItem : public Component {
  CONTENT(ListViewItem);

 public:
  // The place in the layout, which may lie before the first and beyond the last element of an endless list, and the
  // element that is shown there.
  int PositionIndex = -1, Index = -1;

  ListViewItem();
  Vec2 AnchoredPosition() const { return object->GetRect()->AnchoredPosition(); }
  void SetAnchoredPosition(Vec2 position) { object->GetRect()->SetAnchoredPosition(position); }
  Vec2 SizeDelta() const { return object->GetRect()->OwnSize(); }
  // The point of the item that holds on to the same point of the content.
  Spot Anchor() const { return object->GetRect()->Pivot(); }
  void SetAnchor(Spot anchor);
};

ENUM(ScrollDirection, Horizontal, Vertical);

// A list of any length on a ScrollView. Only as many items exist as fill the view, and one line more: what leaves the
// view on one side comes back on the other, filled with the element that belongs there.
//
// A list derives from it, keeps its data and fills one item from element `item.Index` in UpdateElement. Its window sets
// the element count, and calls UpdateElements when the data has changed and the count has not.
class ListView : public Component {
  CONTENT(ListView);

 public:
  virtual void UpdateElement(ListViewItem& item) = 0;

  int ElementCount() const { return elementCount; }
  // The same count again does nothing.
  void SetElementCount(int count);
  // Fills all shown items anew.
  void UpdateElements();
  // Makes as many items as are needed and lays everything out again.
  void Refresh();

  const Ref<ScrollView>& ScrollRect() const { return scrollRect; }
  void SetScrollRect(Ref<ScrollView> view);
  const Ref<Template>& ElementPrefab() const { return elementPrefab; }
  ScrollDirection Direction() const { return direction; }
  bool CenterAlignment() const { return centerAlignment; }
  bool CircularView() const { return circularView; }
  Edges ContentPadding() const { return contentPadding; }
  Vec2 ElementSpacing() const { return elementSpacing; }
  // How many elements stand side by side, from 1 to 100.
  int RowCount() const { return rowCount; }
  void SetRowCount(int count);

  // In the order of their places.
  const std::vector<Ref<ListViewItem>>& Items() const { return items; }

  // How far the content is moved when an element is in the middle of the view, as far as the list allows. A vertical
  // list's y grows from 0 on, a horizontal one's x falls.
  Vec2 GetScrollFromIndex(int index);
  Vec2 GetFirstScroll();
  Vec2 GetLastScroll();
  Vec2 GetCurrentScroll();
  void ScrollTo(Vec2 scroll);
  void ScrollTo(int index) { ScrollTo(GetScrollFromIndex(index)); }
  void ScrollToFirst();
  void ScrollToLast();
  // Brings the items to where the content stands. However far it has jumped, each item is filled once at most.
  void OnScrolled(Vec2 scroll);

  void OnCreate() override;

 private:
  FIELD_AS(ElementPrefab, Ref<Template>, elementPrefab);
  FIELD_AS(Direction, ScrollDirection, direction, ScrollDirection::Vertical);
  FIELD_AS(CenterAlignment, bool, centerAlignment);
  FIELD_AS(CircularView, bool, circularView);
  FIELD_AS(ContentPadding, Edges, contentPadding);
  FIELD_AS(ElementSpacing, Vec2, elementSpacing);
  FIELD_AS(RowCount, int, rowCount, 1);
  FIELD_AS(ElementCount, int, elementCount);

  bool IsVertical() const { return direction == ScrollDirection::Vertical; }
  // False without a scroll view or a template: then there is nothing to show.
  bool Prepare();
  int Lines() const { return (elementCount + rowCount - 1) / rowCount; }
  // From one line to the next.
  float Step();
  float ViewLength();
  float HiddenLength();
  Vec2 PlaceOf(int position);
  int FirstPosition();
  int IndexAt(int position) const;
  void SizeContent();
  void Fill(ListViewItem& item);
  // Gives each item the place that it should have at the present scroll position.
  void Renumber(bool refill);

  Ref<ScrollView> scrollRect;
  Ref<Rect> contentRect;
  Vec2 elementSize{-1, -1};
  std::vector<Ref<ListViewItem>> items;
};

}  // namespace kestrune
