#include "game/growth/hero/costumes/ICustomizablePopup.h"

#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/CustomizeData.h"
#include "game/growth/hero/Dresser.h"

namespace kestrune {

void ICustomizablePopup::TryOn(int costumeId) {
  const auto* row = Root::Instance()->GameData->GetTableDataByID<CustomizeData>(costumeId);
  if (!row) return;
  const auto [slot, sprite] = Dresser::MainPart(*row);
  UpdateSkeletonAnim(sprite, slot, slot);
  SaveToCustomizingDic(row->Type, *row);
}

}  // namespace kestrune
