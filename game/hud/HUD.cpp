#include "game/hud/HUD.h"

#include <algorithm>

#include "game/app/Pending.h"
#include "game/app/Root.h"
#include "game/social/PlatformSelectWindow.h"
#include "game/social/PolicyPopup.h"
#include "game/state/UserData.h"
#include "game/ui/PopupManager.h"

namespace kestrune {

REGISTER(HUD);

void HUD::RefreshLater(Refresh refresh) {
  if (std::ranges::find(outdated, refresh) == outdated.end()) outdated.push_back(refresh);
}

void HUD::OnLateFrame() {
  for (std::size_t i = 0; i < outdated.size(); ++i) Guarded(this, "refresh", [&] { (this->*outdated[i])(); });
  outdated.clear();
}

void HUD::OnStart() {
  Root& root = *Root::Instance();
  root.OnChangeGold.Add(this, &HUD::ChangeGold);
  root.OnChangeDia.Add(this, &HUD::ChangeDia);
}

void HUD::Initialize() {
  const UserData& user = *Root::Instance()->UserData;
  BindUIEventListener();
  ChangeGold(user.Gold);
  ChangeDia(user.Dia);
  PENDING();
}

void HUD::ActivateWorldChatMsg(std::string, float, float) {
  PENDING();
}
void HUD::ActivatePolicyPopup() {
  PolicyPopup->object->Show();
  PolicyPopup->Initialize();
}
void HUD::ActivatePlatformSelect() {
  PENDING();
}
void HUD::DeactivatePlatformSelect() {
  PopupManager::Instance()->RemovePopup(PlatformSelectWindow.Get());
  PlatformSelectWindow->object->Hide();
}
void HUD::ActivateMailPopup() {
  PENDING();
}
void HUD::ActivateLevelUpEffect() {
  PENDING();
}
void HUD::ActivateMembershipLevelUp(int) {
  PENDING();
}
void HUD::ActivateTempleMessenger() {
  PENDING();
}
void HUD::ActivateDishUI(const DishData&) {
  PENDING();
}
void HUD::DeactivateDishUI() {
  PENDING();
}
void HUD::TransparentEquipmentUI(bool) {
  PENDING();
}
void HUD::SetGameUIPlayMod() {
  PENDING();
  VillageExitBtn->Hide();
}
void HUD::SetGameUIDungeonMod() {
  PENDING();
}
void HUD::SetGameUIPVPMod() {
  PENDING();
}
void HUD::RestoreUIEffectToPool() {
  PENDING();
}
void HUD::SetGuildProfile(const GuildData*) {
  PENDING();
}
void HUD::DeactivateGuildProfile() {
  PENDING();
}
void HUD::CheckAutoCombat() {
  PENDING();
}
void HUD::SetAutoCombatAnim() {
  PENDING();
}
void HUD::CheckUnlockDragonAuto() {
  PENDING();
}
void HUD::ActivateDragonSkillButton() {
  PENDING();
}
void HUD::DeactivateDragonSkillButton(bool) {
  PENDING();
}
void HUD::SetDragonSkillButton() {
  PENDING();
}
void HUD::TransformPlayer() {
  PENDING();
}
void HUD::UpdateSkillSocket(const std::vector<int>&) {
  PENDING();
}
void HUD::CheckPowerSaveMode() {
  PENDING();
}
void HUD::UpdateExp(double) {
  PENDING();
}
int HUD::GetMaxExp() {
  PENDING();
  return 0;
}
void HUD::UpdatePlayerLevel() {
  PENDING();
}
void HUD::UpdateCombatPower() {
  PENDING();
}
void HUD::UpdatePromotion() {
  PENDING();
}
void HUD::UpdateProfileIcon() {
  PENDING();
}
void HUD::UpdateMembershipMedal() {
  PENDING();
}
void HUD::UpdateDragonButtonIcon() {
  PENDING();
}
void HUD::UpdateDailyKillCount(int) {
  PENDING();
}
void HUD::UpdateLastAddedEquipment() {
  PENDING();
}
void HUD::SetBoxLevel() {
  PENDING();
}
void HUD::SetEquipmentBoxButtonAnim() {
  PENDING();
}
void HUD::ActivateAutoCreateEquipment() {
  PENDING();
}
void HUD::ActivateGoldPlus(double) {
  PENDING();
}
void HUD::ActivateFarmingNotice() {
  PENDING();
}
void HUD::DeactivateFarmingNotice() {
  PENDING();
}
void HUD::CheckTutorial() {
  PENDING();
}
void HUD::CheckLevelContentOpen() {
  PENDING();
}
void HUD::CheckDefaultChannel(bool) {
  PENDING();
}
void HUD::UnlockHero(bool) {
  PENDING();
}
void HUD::UnlockFarming(bool) {
  PENDING();
}
void HUD::UnlockShop(bool) {
  PENDING();
}
void HUD::UnlockSummon(bool) {
  PENDING();
}
void HUD::UnlockDragon(bool) {
  PENDING();
}
void HUD::UnlockDungeon(bool) {
  PENDING();
}
void HUD::UnlockTown(bool) {
  PENDING();
}
void HUD::UnlockGuild(bool) {
  PENDING();
}
void HUD::UnlockEquipmentBox(bool) {
  PENDING();
}
void HUD::CheckDragonNotice() {
  PENDING();
}
void HUD::CheckDragonRelicNotice() {
  PENDING();
}
void HUD::CheckEquipmentBoxNotice() {
  PENDING();
}
void HUD::CheckEquipmentBoxNoticeState() {
  PENDING();
}
void HUD::CheckEquipmentStepUpNotice() {
  PENDING();
}
void HUD::CheckSummonNotice() {
  PENDING();
}
void HUD::CheckShopNotice() {
  PENDING();
}
void HUD::CheckPassNotice() {
  PENDING();
}
void HUD::CheckFundNotice() {
  PENDING();
}
void HUD::CheckMembershipNotice() {
  PENDING();
}
void HUD::CheckTotalSpendNotice() {
  PENDING();
}
void HUD::CheckFirstBuyCharNotice() {
  PENDING();
}
void HUD::CheckNotiReward() {
  PENDING();
}
void HUD::CheckDailyQuestNotice() {
  PENDING();
}
void HUD::CheckWeeklyQuestNotice() {
  PENDING();
}
void HUD::CheckNewMapQuestNotice() {
  PENDING();
}
void HUD::CheckTutorialQuestNotice() {
  PENDING();
}
void HUD::CheckRouletteNotice() {
  PENDING();
}
void HUD::CheckConsumeEventQuestNotice() {
  PENDING();
}
void HUD::CheckDungeonNotice() {
  PENDING();
}
void HUD::CheckTowerNotice() {
  PENDING();
}
void HUD::CheckWorldBossNotice() {
  PENDING();
}
void HUD::CheckPVPTimer() {
  PENDING();
}
void HUD::CheckStageRankRubyNotice() {
  PENDING();
}
void HUD::CheckTownNotice() {
  PENDING();
}
void HUD::CheckGuildNotice() {
  PENDING();
}
void HUD::CheckMailNotice() {
  PENDING();
}
void HUD::CheckUpdateNotice() {
  PENDING();
}
void HUD::CheckNewProfileNotice() {
  PENDING();
}

}  // namespace kestrune
