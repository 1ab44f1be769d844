#include "game/growth/hero/UpgradeAllPopup.h"

#include "engine/tween/Tween.h"
#include "game/app/pools/PersistentPool.h"

namespace kestrune {

REGISTER(UpgradeAllPopup);

void UpgradeAllPopup::Initialize(const std::vector<UpgradeData>& upgradeList) {
  ClearItemList();
  for (const UpgradeData& upgrade : upgradeList) {
    const Ref<UpgradeItem> row = PersistentPool::Instance()->GetObject<UpgradeItem>(UpgradeItemPrefab, Content.Get());
    row->object->SetLocalScale({0, 1, 1});
    row->Initiallize(upgrade);
    upgradeItemList.push_back(row);
  }
  BindUIEventListener();
  StartRoutine(AnimateItemRoutine());
}

Routine UpgradeAllPopup::AnimateItemRoutine() {
  for (const Ref<UpgradeItem>& row : upgradeItemList) {
    Tween::Scale(row, 1, 0.05f).RealTime();
    row->ActivateFx();
    co_await RealSeconds{0.04f};
  }
  for (const Ref<UpgradeItem>& row : upgradeItemList) {
    row->AnimateUpgradeLevel();
    co_await RealSeconds{0.05f};
  }
}

void UpgradeAllPopup::ClearItemList() {
  StopAllRoutines();
  for (const Ref<UpgradeItem>& row : std::exchange(upgradeItemList, {}))
    PersistentPool::Instance()->Restore(row->object);
}

void UpgradeAllPopup::Close() {
  ClearItemList();
  Dismiss();
  CloseAction.Run();
  CombatPowerAlertAction.Run();
}

}  // namespace kestrune
