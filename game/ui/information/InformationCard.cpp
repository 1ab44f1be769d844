#include "game/ui/information/InformationCard.h"

#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"

namespace kestrune {

REGISTER(InformationCard);

void InformationCard::AddListeners() {
  CloseBtn->OnClick.Add(this, &InformationCard::Close);
}

void InformationCard::Close() {
  object->Hide();
  Root::Instance()->HUD->DeactivateInformationPopup();
}

}  // namespace kestrune
