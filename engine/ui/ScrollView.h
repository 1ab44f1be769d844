#pragma once

#include <vector>

#include "engine/scene/Event.h"
#include "engine/ui/Rect.h"
#include "engine/ui/TouchHandler.h"

namespace kestrune {

// Moves a larger content behind its own rectangle, which usually has a Mask. A thrown content glides on, and gives way
// a little beyond its ends. A content that is smaller than the view stays at its upper left.
class ScrollView : public Component, public DragHandler {
  CONTENT(ScrollView);

 public:
  FIELD(bool, Vertical, true);
  FIELD(bool, Horizontal, false);
  // The content has no ends: whoever fills it puts something everywhere.
  FIELD(bool, Endless, false);
  // What is moved; its rectangle holds all of it.
  FIELD(Ref<Rect>, Content);

  // Which share of the hidden length lies to the left and below: x is 0 at the left end, y is 1 at the top.
  Vec2 Position() const;
  // Values beyond the ends are taken as the ends.
  void SetPosition(Vec2 position);
  float VerticalPosition() const { return Position().y; }
  void SetVerticalPosition(float position) { SetPosition({Position().x, position}); }
  float HorizontalPosition() const { return Position().x; }
  void SetHorizontalPosition(float position) { SetPosition({position, Position().y}); }

  // The same in interface units: how far the content has been moved up and to the left.
  Vec2 Offset() const;
  void SetOffset(Vec2 offset);
  // The largest offset.
  Vec2 HiddenSize() const;
  // A finger holds the content, or it glides.
  bool IsMoving() const { return dragged || !glide.IsDone(); }
  void StopMovement();

  // Raised with the position whenever the content has been moved.
  Event<Vec2> OnScroll;

  void OnCreate() override;
  void OnShow() override;
  void OnHide() override;
  bool WantsDrag(const Touch& touch) override;
  void OnDragStart(const Touch& touch) override;
  void OnDrag(const Touch& touch) override;
  void OnDragEnd(const Touch& touch) override;
  bool OnWheel(Vec2 steps) override;

 protected:
  // The finger has let the content go, at this speed a second.
  virtual void OnThrown(Vec2 speed);
  void GlideTo(Vec2 offset, Vec2 speed = {});

 private:
  struct Moment {
    double time;
    Vec2 offset;
  };

  Vec2 Clamp(Vec2 offset) const;
  void MoveTo(Vec2 offset);
  void OnResized();
  Routine Glide(Vec2 speed);
  Routine GlideToStop(Vec2 stop, Vec2 speed);

  RoutineHandle glide;
  bool dragged = false;
  // Where the finger wants the content, and where it did lately.
  Vec2 wanted;
  std::vector<Moment> moments;
};

// The shown children of its content are its pages: it stops only at these, and a flick turns one.
class PageView : public ScrollView {
  CONTENT(PageView);

 public:
  PageView();

  int Page() const { return page; }
  int PageCount() const;
  void GoTo(int newPage) { GoTo(newPage, {}); }
  void Next() { GoTo(page + 1); }
  void Previous() { GoTo(page - 1); }
  METHOD(Next);
  METHOD(Previous);
  Event<int> OnPage;

 protected:
  void OnThrown(Vec2 speed) override;

 private:
  Vec2 OffsetOf(int wantedPage) const;
  void GoTo(int newPage, Vec2 speed);
  int page = 0;
};

}  // namespace kestrune
