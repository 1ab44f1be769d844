#include "game/skills/kit/CameraMoves.h"

#include "game/app/CamController.h"
#include "game/app/Root.h"
#include "game/skills/kit/Guards.h"

namespace kestrune {

namespace {

// Null while the game is shut down.
CamController* LiveCamera() {
  const Root* root = Root::Instance();
  return root && root->CamController && root->CamController->object->IsShownInTree() ? root->CamController.Get()
                                                                                     : nullptr;
}

}  // namespace

Finally CloseUp(float ratio) {
  CamController& camera = *Root::Instance()->CamController;
  camera.SetDeadZone(0, 0);
  camera.ZoomIn(ratio);
  return Finally(EndCloseUp);
}

Finally CloseUpOn(const Player& caster) {
  return caster.IsLocalPlayer ? CloseUp(0.85f) : Finally({});
}

void EndCloseUp() {
  if (CamController* camera = LiveCamera()) camera->SetDeadZone(0.15f, 0.15f);
  EndZoom();
}

void EndZoom() {
  if (CamController* camera = LiveCamera()) camera->ZoomOut();
}

Finally HoldFarView() {
  Root::Instance()->CamController->ZoomOutFarther(1.3f);
  return Finally([] {
    if (CamController* camera = LiveCamera()) camera->EndFarZoom();
  });
}

}  // namespace kestrune
