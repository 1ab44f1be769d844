// The dots on the hero's button and on the equipment box: is there anything to do in his window?
#include "game/hud/notices/HeroNotices.h"

#include <algorithm>
#include <span>

#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/BoxLevelData.h"
#include "game/data/records/EquipmentSlotExpData.h"
#include "game/data/records/EquipmentSlotInfoData.h"
#include "game/hud/HUD.h"
#include "game/hud/automation/BetterEquipment.h"
#include "game/hud/notices/Dots.h"
#include "game/rules/PlayerFacts.h"
#include "game/rules/TimeManager.h"
#include "game/state/StoredTime.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {

bool CanTrain(const Root& root, const UserData& user) {
  return root.HasUpgradableStat() || (root.IsCharacterMaxTrained() && user.AccelerateTicket >= 1 &&
                                      ToSeconds(user.HeroTrainingTime) > root.TimeManager->NowTime);
}

bool CanUseSkills(const Root& root, const UserData& user) {
  return root.HasUpgradableSkill() ||
         (root.HasEmptySkillSlot() && PlayerFacts::HasSpare(user.HeroSkillDic, user.HeroSkillList));
}

bool CanUseCoworkers(const Root& root, const UserData& user) {
  return root.HasUpgradableCoworker() ||
         (root.HasEmptyCoworkerSlot() && PlayerFacts::HasSpare(user.CoworkerDic, user.CoworkerList));
}

bool CanPromote(const Root& root, const UserData&) {
  return root.HasClearablePromotion();
}

bool HasNewCostume(const Root& root, const UserData&) {
  return root.HasNewCustomizeItem() || root.HasNewCustomSet();
}

bool CanAffordBoxLevel(const Root& root, const UserData& user) {
  return user.BoxLevel < root.GameData->TableDataDic<BoxLevelData>().size() &&
         root.GetBoxLevelUpGoldAmount() <= user.Gold;
}

bool CanRaiseBox(const Root& root, const UserData& user) {
  return CanAffordBoxLevel(root, user) && ToSeconds(user.BoxLevelUpTime) < root.TimeManager->NowTime;
}

bool NeedsBagOrBox(const Root& root, const UserData& user) {
  return (!user.AutoCreateOpt && user.ItemBox >= 1) || root.IsInvenEquipmentFull();
}

bool HasBetterEquipment(const Root&, const UserData&) {
  return !BetterEquipment().empty();
}

bool CanImproveSlot(const Root& root, const UserData& user) {
  return std::ranges::any_of(user.EquipmentSlotDatas, [&](const EquipmentSlotData& slot) {
    const auto* info = root.GameData->GetTableDataByID<EquipmentSlotInfoData>(slot.ID);
    if (!info || info->UnlockStage >= PlayerFacts::FurthestProgress(user)) return false;
    const auto* level = root.GameData->GetTableDataByID<EquipmentSlotExpData>(slot.LV);
    const bool isLast = slot.LV >= root.GameData->TableDataDic<EquipmentSlotExpData>().size();
    if (level && !isLast && user.EquipmentDia >= level->LvUpDia.at(slot.ID)) return true;
    for (int socket = 0; socket < std::min(int(slot.Jewels.size()), info->JewelUnlockLevel.size()); ++socket)
      if (slot.Jewels[socket] == -1 && slot.LV >= info->JewelUnlockLevel[socket])
        return root.HasUnEquippedSlotJewel(slot.ID);
    return false;
  });
}

// Each counts from the step of the tutorial that explains it.
using Reason = std::pair<Tutorial, bool (*)(const Root&, const UserData&)>;
constexpr Reason Reasons[] = {{Tutorial::Stat, CanTrain},
                              {Tutorial::Pet, CanUseSkills},
                              {Tutorial::Pet, CanUseCoworkers},
                              {Tutorial::UpgradeClass, CanPromote},
                              {Tutorial::Costume, HasNewCostume}};
constexpr Reason EquipmentReasons[] = {{Tutorial::UpgradeBox, CanRaiseBox},
                                       {Tutorial::EquipmentBox, NeedsBagOrBox},
                                       {Tutorial::EquipmentBox, HasBetterEquipment},
                                       {Tutorial::EquipmentSlot, CanImproveSlot}};

bool AnyHolds(std::span<const Reason> reasons) {
  const Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  return std::ranges::any_of(
      reasons, [&](const Reason& reason) { return user.Tutorial >= reason.first && reason.second(root, user); });
}

}  // namespace

bool HasTrainingToDo() {
  return CanTrain(*Root::Instance(), *Root::Instance()->UserData);
}

bool HasSkillsToUse() {
  return CanUseSkills(*Root::Instance(), *Root::Instance()->UserData);
}

bool HasCoworkersToUse() {
  return CanUseCoworkers(*Root::Instance(), *Root::Instance()->UserData);
}

bool HasCostumesToSee() {
  return HasNewCostume(*Root::Instance(), *Root::Instance()->UserData);
}

bool HasEquipmentToDo() {
  return AnyHolds(EquipmentReasons);
}

void HUD::CheckHeroNotice() {
  RefreshLater([](HUD& hud) {
    ShowDots(*hud.HeroNewDot, PlayerFacts::IsNew(*Root::Instance()->UserData, {"SkillSlot", "PetSlot", "Costume"}),
             *hud.HeroNotice, [] { return AnyHolds(Reasons) || HasEquipmentToDo(); });
  });
}

void HUD::CheckEquipmentBoxNotice() {
  RefreshLater([](HUD& hud) {
    const Root& root = *Root::Instance();
    const UserData& user = *root.UserData;
    hud.EquipmentBoxNotice->SetShown((user.Tutorial >= Tutorial::EquipmentBox && NeedsBagOrBox(root, user)) ||
                                     (user.Tutorial >= Tutorial::UpgradeBox && CanAffordBoxLevel(root, user) &&
                                      ToSeconds(user.BoxLevelUpTime) <= root.TimeManager->NowTime) ||
                                     (user.Tutorial >= Tutorial::EquipmentSlot && CanImproveSlot(root, user)));
  });
}

}  // namespace kestrune
