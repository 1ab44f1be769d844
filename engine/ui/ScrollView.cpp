#include "engine/ui/ScrollView.h"

#include <algorithm>
#include <cmath>

namespace kestrune {

REGISTER(ScrollView);

namespace {

constexpr float Vec2::* Axes[] = {&Vec2::x, &Vec2::y};

// What is left of a throw's speed after a second.
constexpr float SpeedKept = 0.12f;
constexpr float SlowestGlide = 12;
constexpr float Stiffness = 14;

// The further the content is pulled beyond its end, the less it follows; it never leaves half the view.
float Yield(float beyond, float view) {
  return view <= 0 ? 0 : beyond * view / (2 * std::abs(beyond) + view);
}

// Draws a value to zero without swinging.
void Spring(float& value, float& speed, float seconds) {
  const float pull = speed + Stiffness * value, kept = std::exp(-Stiffness * seconds);
  value = (value + pull * seconds) * kept;
  speed = (speed - Stiffness * pull * seconds) * kept;
}

}  // namespace

void ScrollView::OnCreate() {
  Content->OnResized.Add(this, &ScrollView::OnResized);
  Rect::Of(*object).OnResized.Add(this, &ScrollView::OnResized);
}

void ScrollView::OnShow() {
  OnResized();
}

void ScrollView::OnHide() {
  dragged = false;
}

void ScrollView::OnResized() {
  if (!IsMoving()) SetOffset(Offset());
}

// --- Places

Vec2 ScrollView::Offset() const {
  const Object& moved = *Content->object;
  const Rectangle view = object->GetRect()->Area();
  const Vec2 place = moved.LocalPosition();
  const Rectangle area = Transform2::Make(place, 0, moved.LocalScale()).BoundsOf(Content->Area());
  return {view.min.x - area.min.x, area.max.y - view.max.y};
}

Vec2 ScrollView::HiddenSize() const {
  const Vec2 view = object->GetRect()->Size(), size = Content->Size();
  const Vec3 scale = Content->object->LocalScale();
  return {std::max(size.x * std::abs(scale.x) - view.x, 0.0f), std::max(size.y * std::abs(scale.y) - view.y, 0.0f)};
}

Vec2 ScrollView::Clamp(Vec2 offset) const {
  if (Endless) return offset;
  const Vec2 hidden = HiddenSize();
  return {std::clamp(offset.x, 0.0f, hidden.x), std::clamp(offset.y, 0.0f, hidden.y)};
}

void ScrollView::MoveTo(Vec2 offset) {
  const Vec2 way = offset - Offset();
  const Vec2 moved{Horizontal ? -way.x : 0, Vertical ? way.y : 0};
  if (moved == Vec2{}) return;
  Content->object->SetLocalPosition(Content->object->LocalPosition() + Vec3(moved));
  OnScroll(Position());
}

void ScrollView::SetOffset(Vec2 offset) {
  StopMovement();
  MoveTo(Clamp(offset));
}

Vec2 ScrollView::Position() const {
  const Vec2 offset = Offset(), hidden = HiddenSize();
  return {hidden.x > 0 ? offset.x / hidden.x : 0, hidden.y > 0 ? 1 - offset.y / hidden.y : 1};
}

void ScrollView::SetPosition(Vec2 position) {
  const Vec2 hidden = HiddenSize();
  SetOffset({position.x * hidden.x, (1 - position.y) * hidden.y});
}

// --- Movement

void ScrollView::StopMovement() {
  StopRoutine(glide);
}

bool ScrollView::WantsDrag(const Touch& touch) {
  const Vec2 way = touch.position - touch.start, hidden = HiddenSize();
  const bool isUpright = std::abs(way.y) >= std::abs(way.x);
  return isUpright ? Vertical && (Endless || hidden.y > 0) : Horizontal && (Endless || hidden.x > 0);
}

void ScrollView::OnDragStart(const Touch&) {
  StopMovement();
  dragged = true;
  wanted = Offset();
  moments = {{Time::RealNow(), wanted}};
}

void ScrollView::OnDrag(const Touch& touch) {
  if (!dragged) return;
  const Vec2 way = object->ToWorld().Inverse().Direction(touch.way);
  wanted += {Horizontal ? -way.x : 0, Vertical ? way.y : 0};
  const Vec2 kept = Clamp(wanted), view = object->GetRect()->Size();
  MoveTo(kept + Vec2{Yield(wanted.x - kept.x, view.x), Yield(wanted.y - kept.y, view.y)});
  std::erase_if(moments, [](const Moment& moment) { return moment.time < Time::RealNow() - 0.1; });
  moments.push_back({Time::RealNow(), wanted});
}

void ScrollView::OnDragEnd(const Touch&) {
  if (!std::exchange(dragged, false)) return;
  Vec2 speed;
  if (!moments.empty())
    if (const double seconds = Time::RealNow() - moments.front().time; seconds > 0 && seconds < 0.15)
      speed = (wanted - moments.front().offset) / float(seconds);
  OnThrown(speed);
}

bool ScrollView::OnWheel(Vec2 steps) {
  const Vec2 before = Offset();
  SetOffset(before + Vec2{steps.x, -steps.y} * 90);
  return !(Offset() == before);
}

void ScrollView::OnThrown(Vec2 speed) {
  glide = StartRoutine(Glide(speed));
}

void ScrollView::GlideTo(Vec2 offset, Vec2 speed) {
  if (!object->IsShownInTree()) return SetOffset(offset);
  StopMovement();
  glide = StartRoutine(GlideToStop(Clamp(offset), speed));
}

Routine ScrollView::Glide(Vec2 speed) {
  for (bool moves = true; moves;) {
    co_await NextFrame{};
    const float seconds = Time::RealDelta();
    Vec2 offset = Offset();
    const Vec2 end = Clamp(offset);
    moves = false;
    for (float Vec2::* const axis : Axes) {
      if (float beyond = offset.*axis - end.*axis; beyond != 0) {
        Spring(beyond, speed.*axis, seconds);
        if (std::abs(beyond) < 0.5f) beyond = speed.*axis = 0;
        offset.*axis = end.*axis + beyond;
      } else {
        offset.*axis += speed.*axis * seconds;
        speed.*axis *= std::pow(SpeedKept, seconds);
        if (std::abs(speed.*axis) < SlowestGlide) speed.*axis = 0;
      }
      moves |= speed.*axis != 0;
    }
    MoveTo(offset);
  }
}

Routine ScrollView::GlideToStop(Vec2 stop, Vec2 speed) {
  for (;;) {
    co_await NextFrame{};
    Vec2 left = Offset() - stop;
    for (float Vec2::* const axis : Axes) Spring(left.*axis, speed.*axis, Time::RealDelta());
    if (left.Length() < 0.5f) break;
    MoveTo(stop + left);
  }
  MoveTo(stop);
}

// --- Pages

REGISTER(PageView);

PageView::PageView() {
  Vertical = false;
  Horizontal = true;
}

int PageView::PageCount() const {
  return int(std::ranges::count_if(Content->object->Children(), &Object::IsShown));
}

Vec2 PageView::OffsetOf(int wantedPage) const {
  for (const Object* child : Content->object->Children())
    if (child->IsShown() && wantedPage-- == 0 && child->GetRect()) {
      const Rectangle area = child->GetRect()->Area(), whole = Content->Area();
      const Vec2 center = child->LocalPosition() + Vec3(area.Center()), view = object->GetRect()->Size();
      return {center.x - whole.min.x - view.x / 2, whole.max.y - center.y - view.y / 2};
    }
  return {};
}

void PageView::GoTo(int newPage, Vec2 speed) {
  newPage = std::clamp(newPage, 0, std::max(PageCount() - 1, 0));
  GlideTo(OffsetOf(newPage), speed);
  if (page == newPage) return;
  page = newPage;
  OnPage(page);
}

// A flick turns one page, a slow drag goes to the one that is nearest.
void PageView::OnThrown(Vec2 speed) {
  const float along = Horizontal ? speed.x : speed.y;
  if (std::abs(along) > 300) return GoTo(page + (along > 0 ? 1 : -1), speed);
  int nearest = 0;
  for (int i = 1; i < PageCount(); ++i)
    if (Distance(OffsetOf(i), Offset()) < Distance(OffsetOf(nearest), Offset())) nearest = i;
  GoTo(nearest, speed);
}

}  // namespace kestrune
