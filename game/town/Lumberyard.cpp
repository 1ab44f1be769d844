/*
 * Aims the camera at its own object first, and then starts the fade that uncovers the screen.
 */
#include "game/town/Lumberyard.h"

#include "game/app/CamController.h"
#include "game/app/Pending.h"
#include "game/app/Root.h"
#include "game/app/places/UIFader.h"

namespace kestrune {

REGISTER(Lumberyard);

void Lumberyard::Initialize() {
  PENDING();
  Root::Instance()->CamController->SetFollowTarget(object);
  Root::Instance()->UIFader->FadeInDiagnol({}, 2);
}

}  // namespace kestrune
