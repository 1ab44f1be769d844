// The dots on the hero's button: is there anything to do in his window?
#include <algorithm>

#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/BoxLevelData.h"
#include "game/data/records/EquipmentData.h"
#include "game/data/records/EquipmentSlotExpData.h"
#include "game/data/records/EquipmentSlotInfoData.h"
#include "game/hud/HUD.h"
#include "game/rules/TimeManager.h"
#include "game/state/StoredTime.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {

bool IsIn(const std::vector<int>& list, int id) {
  return std::ranges::find(list, id) != list.end();
}

bool HasNews(const UserData& user) {
  return std::ranges::any_of(std::array{"SkillSlot", "PetSlot", "Costume"}, [&](std::string_view content) {
    const auto flag = user.ContNewDic.find(content);
    return flag != user.ContNewDic.end() && flag->second;
  });
}

bool CanTrain(const Root& root, const UserData& user) {
  return root.HasUpgradableStat() || (root.IsCharacterMaxTrained() && user.AccelerateTicket >= 1 &&
                                      ToSeconds(user.HeroTrainingTime) > root.TimeManager->NowTime);
}

bool CanUseCards(const Root& root, const UserData& user) {
  const auto isSpare = [&](const auto& card) { return !IsIn(user.HeroSkillList, card.first); };
  return root.HasUpgradableSkill() || (root.HasEmptySkillSlot() && std::ranges::any_of(user.HeroSkillDic, isSpare)) ||
         root.HasUpgradableCoworker() || root.HasEmptyCoworkerSlot();
}

bool CanPromote(const Root& root, const UserData&) {
  return root.HasClearablePromotion();
}

bool HasNewCostume(const Root& root, const UserData&) {
  return root.HasNewCustomizeItem() || root.HasNewCustomSet();
}

bool CanRaiseBox(const Root& root, const UserData& user) {
  return user.BoxLevel < root.GameData->TableDataDic<BoxLevelData>().size() &&
         root.GetBoxLevelUpGoldAmount() <= user.Gold && ToSeconds(user.BoxLevelUpTime) < root.TimeManager->NowTime;
}

bool NeedsBagOrBox(const Root& root, const UserData& user) {
  return (!user.AutoCreateOpt && user.ItemBox >= 1) || root.IsInvenEquipmentFull();
}

bool HasBetterEquipment(const Root& root, const UserData& user) {
  // By kind; below 0 where nothing is worn.
  std::array<double, 9> worn;
  worn.fill(-1);
  for (const Held<Equipment>& piece : user.InvenEquipmentDic)
    for (std::size_t kind = 0; kind < std::min(worn.size(), user.EquippedList.size()); ++kind)
      if (user.EquippedList[kind] == piece->ID) worn[kind] = piece->GetCombatPower();
  return std::ranges::any_of(user.InvenEquipmentDic, [&](const Held<Equipment>& piece) {
    const auto* row = root.GameData->GetTableDataByID<EquipmentData>(piece->EID);
    return row && !IsIn(user.EquippedList, piece->ID) && piece->GetCombatPower() > worn.at(row->Type);
  });
}

bool CanImproveSlot(const Root& root, const UserData& user) {
  return std::ranges::any_of(user.EquipmentSlotDatas, [&](const EquipmentSlotData& slot) {
    const auto* info = root.GameData->GetTableDataByID<EquipmentSlotInfoData>(slot.ID);
    if (!info || info->UnlockStage >= user.CurrentStage * 10 + user.CurrentSection) return false;
    const auto* level = root.GameData->GetTableDataByID<EquipmentSlotExpData>(slot.LV);
    if (level && user.EquipmentDia >= level->LvUpDia.at(slot.ID)) return true;
    for (int socket = 0; socket < std::min(int(slot.Jewels.size()), info->JewelUnlockLevel.size()); ++socket)
      if (slot.Jewels[socket] == -1 && slot.LV >= info->JewelUnlockLevel[socket]) return root.HasUnEquippedSlotJewel();
    return false;
  });
}

// Each counts from the step of the tutorial that explains it.
constexpr std::pair<Tutorial, bool (*)(const Root&, const UserData&)> Reasons[] = {
    {Tutorial::Stat, CanTrain},
    {Tutorial::Pet, CanUseCards},
    {Tutorial::UpgradeClass, CanPromote},
    {Tutorial::Costume, HasNewCostume},
    {Tutorial::UpgradeBox, CanRaiseBox},
    {Tutorial::EquipmentBox, NeedsBagOrBox},
    {Tutorial::EquipmentBox, HasBetterEquipment},
    {Tutorial::EquipmentSlot, CanImproveSlot}};

}  // namespace

void HUD::CheckHeroNotice() {
  RefreshLater([](HUD& hud) {
    const Root& root = *Root::Instance();
    const UserData& user = *root.UserData;
    const bool isNew = HasNews(user);
    hud.HeroNewDot->SetShown(isNew);
    hud.HeroNotice->SetShown(!isNew && std::ranges::any_of(Reasons, [&](const auto& reason) {
      return user.Tutorial >= reason.first && reason.second(root, user);
    }));
  });
}

}  // namespace kestrune
