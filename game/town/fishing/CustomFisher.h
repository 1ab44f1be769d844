#pragma once

#include <vector>

#include "engine/base/Vector.h"
#include "engine/scene/Component.h"

namespace kestrune {

class Fish;
class FishingContent;

// The player on the pier, with his line.
class CustomFisher : public Component {
  CONTENT(CustomFisher);

 public:
  // How many segments the line has.
  FIELD(int, Resolution, 18);
  FIELD(float, noiseStrength, 10);
  FIELD(Ref<class Skeleton>, Anim);
  FIELD(Ref<class LineRenderer>, fishingLine);
  FIELD(Ref<class Skeleton>, WaveEffect);
  // A fish has landed once it is pulled up to the height of this object.
  FIELD(Ref<Object>, FrontLine);

  void Initialize(Ref<FishingContent> newContent);
  // Throws, and unrolls the line to the target. At its end the bait lies at BaitPosition.
  Routine DrawBezierLine(Ref<Object> target);
  Vec2 PointInWorld(int index) const;
  Vec2 BaitPosition() const { return PointInWorld(int(bezierPoints.size()) - 1); }
  // Pulls the fish to the shore, with those that it meets on the way. At its end all have gone back to the pond.
  Routine PullFishingLine(Ref<Fish> hooked);
  // The types of the fish of the last pull, the hooked one first.
  const std::vector<int>& CaughtTypes() const { return caughtTypes; }
  void PlayThenIdle(std::string_view animation);

  void OnLateFrame() override;

 private:
  void Hook(Ref<Fish> fish);
  void HookNeighbours();
  void PlaceHookedFish(int point);
  void WobbleLine(int count);
  void Land();

  Ref<FishingContent> content;
  // The whole curve, and what is shown of it; both in the line's space.
  std::vector<Vec2> bezierPoints, shownPoints;
  // The one that bit comes first.
  std::vector<Ref<Fish>> hookedFishes;
  std::vector<int> caughtTypes;
};

}  // namespace kestrune
