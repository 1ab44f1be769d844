/*
 * Animates a cast: the line grows point by point, rests for a second, and then shortens while it
 * drags the target to its origin.
 */
#include "game/town/fishing/baits/Fisher.h"

#include "engine/draw/LineRenderer.h"
#include "game/town/fishing/FishingLine.h"

namespace kestrune {

REGISTER(Fisher);

void Fisher::Initialize(Ref<FishingContent> newContent, int newIdx) {
  content = newContent;
  idx = newIdx;
  FishingLine->object->Hide();
}

void Fisher::DrawBezierLine(Ref<Object> target, Action action) {
  // Two casts would edit the same points, so an earlier one is stopped, and its action does not
  // run.
  StopAllRoutines();
  StartRoutine(CastAndReel(target, std::move(action)));
}

Routine Fisher::CastAndReel(Ref<Object> target, Action action) {
  const std::vector<Vec2> points = CalculateBezierPoints(*FishingLine->object, *target, {50, 50}, Resolution);
  FishingLine->Points.clear();
  FishingLine->object->Show();
  for (const Vec2 point : points) {
    FishingLine->Points.push_back(point);
    co_await Seconds{0.002f};
  }
  co_await Seconds{1};
  // Goes backwards, so the target sits on the tip of the shrinking line and ends at points[0].
  for (std::size_t count = points.size(); count > 0; --count) {
    FishingLine->Points.resize(count);
    target->SetWorldPosition(FishingLine->object->ToWorld() * points[count - 1]);
    co_await Seconds{0.01f};
  }
  action.Run();
}

}  // namespace kestrune
