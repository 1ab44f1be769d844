#include "game/battle/units/BossSigns.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/draw/Units.h"
#include "engine/skeleton/Skeleton.h"
#include "game/app/Root.h"
#include "game/battle/units/Player.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"

namespace kestrune {

REGISTER(BossSigns);

void BossSigns::OnLateFrame() {
  // The room that the bar and a speech need to each side of their place and above it, in world units.
  constexpr Vec2 BarRoom{1.2f, 0.3f}, SpeechRoom{2.4f, 2};
  const Root& root = *Root::Instance();
  const Player& boss = *object->Parent()->Get<Player>();
  Vec2 place = boss.object->ToWorld() * Vec2{0, boss.NormalAnim->Data->area.max.y / UnitsPerWorldUnit};
  if (root.MainCam->Sees(boss.SkeletonAnim()->Area())) {
    const Vec2 room = boss.Speech->IsShown() || boss.BossSpeech->IsShown() ? SpeechRoom : BarRoom;
    const Rectangle view = root.MainCam->View();
    const float side = std::min(room.x, view.Size().x / 2);
    place.x = std::clamp(place.x, view.min.x + side, view.max.x - side);
    for (const Rectangle& area : root.HUD->StageUI->CoveredAreas())
      if (area.Overlaps({place - Vec2{side, 0}, place + Vec2{side, room.y}})) place.y = area.min.y - room.y;
  }
  object->SetWorldPosition(place);
  object->SetLocalScale(1 / boss.CharacterSize);
}

}  // namespace kestrune
