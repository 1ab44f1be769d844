#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace kestrune {

// An icon from the persistent pool that flies along a curve into a gauge or onto a dragon.
class CropItem : public Component {
  CONTENT(CropItem);

 public:
  FIELD(Ref<class Image>, Icon);

  // Flies for half a second of real time, runs the action and returns to the pool. The strengths are in world units.
  void SetTarget(Ref<Object> target, Action completeAction, float powerX, float powerY);
  // Takes an icon from the pool, puts it on `from`, above all windows, and sends it off.
  static Ref<CropItem> Fly(Ref<class Sprite> sprite, Ref<Object> from, Ref<Object> target, Action completeAction,
                           float powerX, float powerY);

 private:
  Routine FlightRoutine(Vec3 end, Action completeAction, float powerX, float powerY);
};

}  // namespace kestrune
