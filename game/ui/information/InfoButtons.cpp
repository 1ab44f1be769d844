#include "game/ui/information/InfoButtons.h"

#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/ui/information/AssetInformation.h"
#include "game/ui/information/InformationPopup.h"

namespace kestrune {

REGISTER(ItemInfoButton);
REGISTER(DragonInfoButton);

void ItemInfoButton::ActivateInfo() {
  if (Type != AssetInformation::Asset && Type != AssetInformation::Costume) return;
  HUD& hud = *Root::Instance()->HUD;
  hud.ActivateInformationPopup();
  hud.InformationPopup->InitializeWithAsset(Type, ID);
}

void DragonInfoButton::ActivateInfo() {
  HUD& hud = *Root::Instance()->HUD;
  hud.ActivateInformationPopup();
  hud.InformationPopup->InitializeWithDragon(SpecialDragonIdx);
}

}  // namespace kestrune
