#include "engine/physics/Collider.h"
#include "game/app/Root.h"
#include "game/battle/units/Player.h"
#include "game/hud/HUD.h"

namespace kestrune {

// A danger zone that heroes in automatic combat run out of.
class AvoidingArea : public Component {
  CONTENT(AvoidingArea);

 public:
  FIELD(float, AvoidTime, 2);

  void OnTriggerStay(Collider& other) override {
    Player* unit = other.Get<Player>().Get();
    if (!unit || !unit->IsHero || !Root::Instance()->HUD->AutoCombat) return;
    if (unit->OnAvoidAction() || unit->ActionState == ActionState::Skill || unit->IsStun()) return;
    unit->AvoidTime = AvoidTime;
    unit->SetAvoidDest(object->WorldPosition());
  }
};
REGISTER(AvoidingArea);

}  // namespace kestrune
