#include <algorithm>
#include <array>

#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/BoxLevelData.h"
#include "game/data/records/EquipmentData.h"
#include "game/data/records/EquipmentSlotExpData.h"
#include "game/data/records/EquipmentSlotInfoData.h"
#include "game/growth/TimedUpgrade.h"
#include "game/growth/hero/HeroClasses.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/growth/hero/PromotionInfo.h"
#include "game/hud/Notices.h"
#include "game/state/UserData.h"

namespace kestrune {

// The dots on the tabs of the hero window.

namespace {

template <class Cards>
bool HasSpareCard(const Cards& owned, const std::vector<int>& equipped) {
  return std::ranges::any_of(owned, [&](const auto& card) { return std::ranges::count(equipped, card.first) == 0; });
}

bool HasBetterEquipment(const Root& root) {
  const UserData& user = *root.UserData;
  // Below every power while a slot is empty.
  std::array<double, 9> wornPower;
  wornPower.fill(-1);
  for (const auto& piece : user.InvenEquipmentDic)
    for (std::size_t slot = 0; slot < std::min(wornPower.size(), user.EquippedList.size()); ++slot)
      if (user.EquippedList[slot] == piece->ID) wornPower[slot] = piece->GetCombatPower();
  return std::ranges::any_of(user.InvenEquipmentDic, [&](const auto& piece) {
    const auto* row = root.GameData->GetTableDataByID<EquipmentData>(piece->EID);
    return row && std::size_t(row->Type) < wornPower.size() &&
           piece->GetCombatPower() > wornPower[std::size_t(row->Type)];
  });
}

bool CanRaiseBox(const Root& root) {
  const UserData& user = *root.UserData;
  return user.BoxLevel < root.GameData->TableDataDic<BoxLevelData>().size() &&
         root.GetBoxLevelUpGoldAmount() <= user.Gold && TimedUpgrade(AccerateTimeType::BoxLevel).HasPassed();
}

bool CanImproveSlot(const Root& root, const EquipmentSlotData& slot) {
  const UserData& user = *root.UserData;
  const auto* info = root.GameData->GetTableDataByID<EquipmentSlotInfoData>(slot.ID);
  if (!info || info->UnlockStage >= user.CurrentStage * 10 + user.CurrentSection) return false;
  const auto levels = root.GameData->TableDataDic<EquipmentSlotExpData>();
  const auto* level = levels.Find(slot.LV);
  if (level && slot.LV < levels.size() && user.EquipmentDia >= level->LvUpDia.at(slot.ID)) return true;
  for (int socket = 0; socket < std::min(int(slot.Jewels.size()), info->JewelUnlockLevel.size()); ++socket)
    if (slot.Jewels[socket] == -1 && slot.LV >= info->JewelUnlockLevel[socket]) return root.HasUnEquippedSlotJewel();
  return false;
}

}  // namespace

void HeroPopup::CheckCharacterNotice() {
  const Root& root = *Root::Instance();
  CharacterNotice->SetShown(root.HasUpgradableStat() ||
                            (root.IsCharacterMaxTrained() && root.UserData->AccelerateTicket > 0 &&
                             TimedUpgrade(AccerateTimeType::HeroTraining).IsRunning()));
}

void HeroPopup::CheckSkillNotice() {
  const Root& root = *Root::Instance();
  if (!IsUnlocked(SkillTab)) return SkillNewDot->Hide(), SkillNotice->Hide();
  if (ShowNewOnce("SkillSlot", *SkillNewDot, *SkillNotice)) return CheckNotices({Notice::Hero});
  SkillNotice->SetShown(
      root.HasUpgradableSkill() ||
      (root.HasEmptySkillSlot() && HasSpareCard(root.UserData->HeroSkillDic, root.UserData->HeroSkillList)));
}

void HeroPopup::CheckCoworkerNotice() {
  const Root& root = *Root::Instance();
  if (!IsUnlocked(CoworkerTab)) return CoworkerNewDot->Hide(), CoworkerNotice->Hide();
  if (ShowNewOnce("PetSlot", *CoworkerNewDot, *CoworkerNotice)) return CheckNotices({Notice::Hero});
  CoworkerNotice->SetShown(
      root.HasUpgradableCoworker() ||
      (root.HasEmptyCoworkerSlot() && HasSpareCard(root.UserData->CoworkerDic, root.UserData->CoworkerList)));
}

void HeroPopup::CheckPromoteNotice() {
  const Root& root = *Root::Instance();
  const bool canClassUp = PromotionInfo::CanClassUp(CurrentClassRow());
  PromoteNotice->SetShown(IsUnlocked(PromotionTab) && (canClassUp || root.HasClearablePromotion()));
}

void HeroPopup::CheckCustomizeNotice() {
  if (!IsUnlocked(CostumeTab)) return CustomNewDot->Hide(), CustomizeNotice->Hide();
  if (!ShowNewOnce("Costume", *CustomNewDot, *CustomizeNotice))
    CustomizeNotice->SetShown(Root::Instance()->HasNewCustomizeItem());
}

void HeroPopup::OnLateFrame() {
  if (equipmentNoticeOutdated) RefreshEquipmentNotice();
}

void HeroPopup::RefreshEquipmentNotice() {
  equipmentNoticeOutdated = false;
  const Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  EquipmentNotice->SetShown(
      IsUnlocked(EquipmentTab) &&
      (root.IsInvenEquipmentFull() || (!user.AutoCreateOpt && user.ItemBox > 0) || HasBetterEquipment(root) ||
       (HasReached(Tutorial::UpgradeBox) && CanRaiseBox(root)) ||
       (HasReached(Tutorial::EquipmentSlot) &&
        std::ranges::any_of(user.EquipmentSlotDatas, [&](const auto& slot) { return CanImproveSlot(root, slot); }))));
}

}  // namespace kestrune
