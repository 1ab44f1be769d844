#include "game/modes/WorldBoss.h"

#include "engine/scene/World.h"
#include "game/app/CamController.h"
#include "game/app/Pending.h"
#include "game/app/Root.h"
#include "game/app/places/UIFader.h"

namespace kestrune {

REGISTER(WorldBoss);

WorldBoss* WorldBoss::Instance() {
  return World::Get().Find<WorldBoss>(true).Get();
}

void WorldBoss::StartFight() {
  PENDING();
  Root::Instance()->CamController->SetFollowTarget(object);
  Root::Instance()->UIFader->FadeInDiagnol({}, 2);
}

bool WorldBoss::IsDragonSkillButtonShown() const {
  PENDING();
  return false;
}

void WorldBoss::ActivateDragonSkillButton() {
  PENDING();
}

}  // namespace kestrune
