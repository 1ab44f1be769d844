#include "harness/CraftsPlay.h"

#include "engine/scene/World.h"
#include "game/app/Root.h"
#include "game/app/places/UIFader.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/state/UserData.h"
#include "game/town/lumberyard/Lumberyard.h"

namespace kestrune {

void CraftsPlay::Grow() {
  UserData& user = *Root::Instance()->UserData;
  user.PlayerLevel = 60;
  user.Tutorial = Tutorial::Temple;
  user.FishingTicket = user.CookTicket = 3;
  user.LumberyTicket = 1;
  user.Ingredients.assign(user.Ingredients.size(), 20);
}

Routine CraftsPlay::GoToTown() {
  Root& root = *Root::Instance();
  root.LoadVillage(false);
  while (root.IsLoadingStage || root.UIFader->FadeCanvas->IsShown()) co_await NextFrame{};
}

Ref<Lumberyard> CraftsPlay::Yard() {
  return World::Get().Find<Lumberyard>();
}

void CraftsPlay::Steer(Vec2 direction) {
  VirtualJoyStick& stick = *Yard()->LumberJoystick;
  stick.Drag(Vec2(stick.object->WorldPosition()) + direction);
}

}  // namespace kestrune
