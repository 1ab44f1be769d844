#include "game/growth/runes/DragonSwordRuneSlot.h"

#include "engine/base/TextFormat.h"
#include "engine/draw/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/data/records/DragonSwordRuneData.h"
#include "game/data/records/FusionRuneData.h"
#include "game/growth/StatChange.h"
#include "game/growth/runes/DragonSwordRuneFrame.h"
#include "game/growth/runes/RuneCards.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(DragonSwordRuneSlot);

void DragonSwordRuneSlot::OnCreate() {
  SwordRuneBtn->OnClick.Add(this, &DragonSwordRuneSlot::ShowInfo);
  UnequipBtn->OnClick.Add(this, &DragonSwordRuneSlot::Unequip);
}

void DragonSwordRuneSlot::Initialize(int key, Ref<DragonSwordRuneFrame> frame) {
  id = key;
  popup = frame;
  Locked->SetShown(IsLocked());
  Unlocked->SetShown(!IsLocked());
  SetLevelText(*UnlockLevel, RuneSlotUnlockLevel(SlotIdx));

  const DragonSwordRuneData* sword = FindSwordRune(id);
  const FusionRuneData* fusion = FindFusionRune(id);
  Empty->SetShown(IsEmpty());
  Icon->object->SetShown(sword || fusion);
  UnequipBtn->object->SetShown(!IsEmpty() && !fusion);
  SlotBG->Sprite = RoundFrame(sword ? sword->Grade : 0);
  SlotBG->Color.a = fusion ? 0 : 1;
  Level->object->SetShown(fusion);
  FusionRuneEffect->object->SetShown(fusion);
  Icon->object->SetLocalScale(fusion ? 1.5f : 1);
  if (sword) Icon->Sprite = Sprite::Find(sword->Icon);
  if (!fusion) return;
  Icon->Sprite = Sprite::Find(fusion->Icon);
  SetLevelText(*Level, FusionRuneLevel(id));
  FusionRuneEffect->Set("idle_" + NumberText(id - FirstFusionRune), true);
}

void DragonSwordRuneSlot::ShowInfo() {
  if (IsEmpty() || IsLocked()) return;
  if (IsFusionRune(id)) return popup->ShowFusionRuneInfo(id, true);
  popup->SwordRuneInfoPopup->SetSlotIdx(SlotIdx);
  popup->ShowSwordRuneInfo(id, true);
}

void DragonSwordRuneSlot::Unequip() {
  if (IsEmpty()) return;
  const StatChange change;
  popup->UnequipSwordRune(id);
  change.AnnounceAlways();
}

}  // namespace kestrune
