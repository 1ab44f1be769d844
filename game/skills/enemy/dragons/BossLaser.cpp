#include "engine/draw/LineRenderer.h"
#include "engine/scene/Component.h"

namespace kestrune {

// Draws a harmless line from its fire point to the right.
class BossLaser : public Component {
  CONTENT(BossLaser);

 public:
  FIELD(Ref<Object>, LaserFirePoint);
  FIELD(Ref<class LineRenderer>, LineRenderer);

  void ShootLaser() { Draw2DRay(LaserFirePoint->WorldPosition(), LaserFirePoint->WorldPosition() + Vec3(10, 0)); }
  void Draw2DRay(Vec2 startPos, Vec2 endPos) {
    LineRenderer->InWorld = true;
    LineRenderer->Points = {startPos, endPos};
  }

  void OnFrame() override { ShootLaser(); }
};
REGISTER(BossLaser);

}  // namespace kestrune
