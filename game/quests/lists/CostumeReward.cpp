/*
 * Tells whether a costume is owned, finds its icon, and gives it as a reward. A claim adds the
 * costume, saves, updates the hero and only then opens the reward window, with the combat power
 * measured on both sides of the change.
 */
#include "game/quests/lists/CostumeReward.h"

#include <algorithm>

#include "engine/draw/Sprite.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/data/GameData.h"
#include "game/data/records/CustomizeData.h"
#include "game/hud/HUD.h"
#include "game/state/SaveManager.h"
#include "game/ui/Messages.h"

namespace kestrune {

bool OwnsCostume(int id) {
  const std::vector<int>& owned = Root::Instance()->UserData->CustomizeItems;
  return std::ranges::find(owned, id) != owned.end();
}

Ref<Sprite> CostumeIcon(int id) {
  const auto* row = Root::Instance()->GameData->GetTableDataByID<CustomizeData>(id);
  return row ? Sprite::Find(row->IconName) : nullptr;
}

void ClaimCostume(int id) {
  Root& root = *Root::Instance();
  const auto* row = root.GameData->GetTableDataByID<CustomizeData>(id);
  if (!row) return;
  // Has to be read before the costume is added, or the alert would compare the new power with
  // itself.
  const std::int64_t before = root.GetAllCombatPower();
  root.AddCustomizeItems(id);
  root.AddCustomNewDic(id);
  root.SaveManger->Save();
  // There may be no stage or no hero at this point. If there is one, the bonuses are applied
  // before the power is measured again below.
  if (const StageManager* stage = StageManager::Instance(); stage && stage->Hero) stage->Hero->ApplyPlayerBonusStat();

  ItemData reward;
  reward.ID = id;
  reward.Icon = row->IconName;
  reward.Name = Localized(row->NameKey);
  reward.IsCustom = true;
  // `after` is measured when the window opens, not when it closes, so a later change of power does
  // not enter this alert.
  ShowRewards({reward}, [before, after = root.GetAllCombatPower()] {
    HUD& hud = *Root::Instance()->HUD;
    hud.ActivateCombatPowerAlert(before, after);
    hud.UpdateCombatPower();
  });
}

}  // namespace kestrune
