#include "game/growth/cards/CoworkerSlot.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/CoworkerData.h"
#include "game/ui/information/CoworkerInformation.h"

namespace kestrune {

REGISTER(CoworkerSlot);

namespace {

constexpr float PanelSeconds = 3.5f;

}  // namespace

void CoworkerSlot::Show(const CardCollection& cards, int cardId, bool isLocked) {
  CardSlot::Show(cards, cardId, isLocked);
  StopRoutine(infoRoutine);
  showBuff = true;
  UpdateCoworkerBonusInfo(false);
  const auto* row = Root::Instance()->GameData->GetTableDataByID<CoworkerData>(Id());
  if (!row) return;

  CharacterAnim->SetData(CharacterFigure(row->CharacterKey));
  CharacterAnim->Set("idle", true);
  Grade->SetText(CardGradeName(row->Grade));
  CoworkerInformation::ShowBonuses(*row, *this);
  showBuff = false;
  RestartInfoRoutine();
}

void CoworkerSlot::UpdateCoworkerBonusInfo(bool inverse) {
  if (inverse && !IsEmpty()) {
    showBuff = !showBuff;
    RestartInfoRoutine();
  }
  BuffContent->SetShown(!IsEmpty() && showBuff);
  EquipContent->SetShown(!IsEmpty() && !showBuff);
  UnequipContent->SetShown(IsEmpty() && !IsLockedSlot());
}

void CoworkerSlot::RestartInfoRoutine() {
  StopRoutine(infoRoutine);
  infoRoutine = StartRoutine(StartInfoRoutine());
}

Routine CoworkerSlot::StartInfoRoutine() {
  for (;;) {
    co_await RealSeconds{PanelSeconds};
    UpdateCoworkerBonusInfo(false);
    showBuff = !showBuff;
  }
}

}  // namespace kestrune
