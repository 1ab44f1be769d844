/*
 * Draws a structure's level, upgrade animation and a notice that appears when an upgrade is
 * possible and the hammers suffice for it.
 */
#include "game/town/farm/FarmStructureView.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/state/UserData.h"
#include "game/town/farm/FarmStructure.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(FarmStructureView);

void FarmStructureView::Show(const FarmStructure& structure) {
  const bool isUpgrading = structure.IsUpgrading();
  SetLevelText(*Level, structure.Level());
  Notice->SetShown(!isUpgrading && !structure.IsMaxLevel() &&
                   Root::Instance()->UserData->FarmHammer >= structure.Price());
  HammerAnim->object->SetShown(isUpgrading);
  // Set on a change alone, so that repeated calls of Show leave a running loop undisturbed.
  if (const std::string_view animation = isUpgrading ? "on" : "idle"; Anim->Current() != animation)
    Anim->Set(animation, true);
}

}  // namespace kestrune
