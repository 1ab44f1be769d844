#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/Pending.h"
#include "game/hud/DefeatWindow.h"
#include "game/hud/HUD.h"
#include "game/hud/SkillSocket.h"
#include "game/hud/StageUI.h"
#include "game/hud/automation/SavingModeSlider.h"
#include "game/hud/automation/UISavingMode.h"
#include "game/hud/effects/CropItem.h"
#include "game/hud/effects/KillEvent.h"
#include "game/hud/effects/SideMessenger.h"
#include "game/hud/effects/TutorialText.h"
#include "game/hud/effects/UICoinEffect.h"
#include "game/hud/effects/WorldChatMsg.h"
#include "game/hud/overlay/PVPSkillSocket.h"
#include "game/hud/overlay/StageUIRuneItem.h"
#include "game/hud/overlay/TotemIndicator.h"

namespace kestrune {

void HUD::ActivateWorldChatMsg(std::string, float, float) {
  PENDING();
}
void HUD::ActivateTempleMessenger() {
  PENDING();
}
void HUD::ActivateMessenger(std::vector<MessengerData>) {
  PENDING();
}
void HUD::DeactivatePolicyPopup() {
  PENDING();
}
void HUD::ActivatePlatformSelect() {
  PENDING();
}
void HUD::ActivateMailPopup() {
  PENDING();
}
void HUD::DeactivateMailPopup() {
  PENDING();
}
void HUD::ActivateMembershipLevelUp(int) {
  PENDING();
}
void HUD::SetGameUIDungeonMod() {
  PENDING();
}
void HUD::SetGameUIPVPMod() {
  PENDING();
}
void HUD::ActivateAllUI(bool) {
  PENDING();
}
void HUD::TransparentGeneralUI(bool) {
  PENDING();
}
void HUD::TransparentEquipmentUI(bool) {
  PENDING();
}
void HUD::TransParentStageUI(bool) {
  PENDING();
}
void HUD::CheatTransparentGameUI(bool) {
  PENDING();
}
void HUD::ChangeBoxCount(int) {
  PENDING();
}
void HUD::UpdateExp(double) {
  PENDING();
}
int HUD::GetMaxExp() {
  PENDING();
  return {};
}
void HUD::SetExp() {
  PENDING();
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
void HUD::SetGuildProfile(const GuildData*) {
  PENDING();
}
void HUD::DeactivateGuildProfile() {
  PENDING();
}
void HUD::ActivateDishUI(const DishData&) {
  PENDING();
}
void HUD::DeactivateDishUI() {
  PENDING();
}
void HUD::ActivateLevelUpEffect() {
  PENDING();
}
void HUD::SetLevelUpEffectSize() {
  PENDING();
}
void HUD::RestoreUIEffectToPool() {
  PENDING();
}
void HUD::ActivateCoinEffect(double) {
  PENDING();
}
void HUD::ActivateGoldPlus(double) {
  PENDING();
}
void HUD::ActivateRubyPlus(double) {
  PENDING();
}
void HUD::ActivateDiaEffect(std::int64_t) {
  PENDING();
}
void HUD::CheckAutoCombat() {
  PENDING();
}
void HUD::SetAutoCombatAnim() {
  PENDING();
}
void HUD::ActivateAutoCombatWarning(std::string_view) {
  PENDING();
}
void HUD::CheckUnlockDragonAuto() {
  PENDING();
}
void HUD::SetAutoDragonSkillButtonAnim() {
  PENDING();
}
void HUD::UpdateDragonButtonIcon() {
  PENDING();
}
void HUD::ActivateDragonSkillButton() {
  PENDING();
}
void HUD::SetDragonSkillButton() {
  PENDING();
}
void HUD::DeactivateDragonSkillButton(bool) {
  PENDING();
}
void HUD::ActivateAutoDragonSkillButton(bool) {
  PENDING();
}
void HUD::TransformPlayer() {
  PENDING();
}
void HUD::UpdateSkillSocket(const std::vector<int>&) {
  PENDING();
}
void HUD::UpdateDailyKillCount(int) {
  PENDING();
}
void HUD::SetKillCountText() {
  PENDING();
}
void HUD::StartStageTimer(double, Action) {
  PENDING();
}
void HUD::StopStageTimer() {
  PENDING();
}
void HUD::CheckPowerSaveMode() {
  PENDING();
}
void HUD::ActivatePowerSaveMode() {
  PENDING();
}
void HUD::ActivateAutoCreateEquipment() {
  PENDING();
}
void HUD::StopAutoCreateEquipment() {
  PENDING();
}
void HUD::UpdateLastAddedEquipment() {
  PENDING();
}
void HUD::SetEquipmentBoxButtonAnim() {
  PENDING();
}
void HUD::CheckEquipmentBoxNoticeState() {
  PENDING();
}
void HUD::CheckBoxLevelUp() {
  PENDING();
}
void HUD::SetBoxLevel() {
  PENDING();
}
void HUD::CheckTutorial() {
  PENDING();
}
void HUD::CheckLevelContentOpen() {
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
void HUD::UnlockOfflineReward(bool) {
  PENDING();
}
void HUD::UnlockWorldBoss(bool) {
  PENDING();
}
void HUD::UnlockGuild(bool) {
  PENDING();
}
void HUD::UnlockPVP(bool) {
  PENDING();
}
void HUD::UnlockTower(bool) {
  PENDING();
}
void HUD::UnlockEquipmentBox(bool) {
  PENDING();
}
void HUD::CheckDefaultChannel(bool) {
  PENDING();
}
void HUD::SetChannelContentButtons(bool) {
  PENDING();
}
void HUD::CheckNotiReward() {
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
void HUD::CheckDungeonNotice() {
  PENDING();
}
void HUD::CheckTowerNotice() {
  PENDING();
}
void HUD::CheckWorldBossNotice() {
  PENDING();
}
void HUD::CheckStageRankRubyNotice() {
  PENDING();
}
void HUD::CheckTownNotice() {
  PENDING();
}
void HUD::CheckCanHarvest() {
  PENDING();
}
void HUD::CheckGuildNotice() {
  PENDING();
}
void HUD::CheckSummonNotice() {
  PENDING();
}
void HUD::CheckTotalSpendNotice() {
  PENDING();
}
void HUD::CheckFirstBuyCharNotice() {
  PENDING();
}
void HUD::CheckRouletteNotice() {
  PENDING();
}
void HUD::CheckConsumeEventQuestNotice() {
  PENDING();
}
void HUD::CheckEquipmentStepUpNotice() {
  PENDING();
}
void HUD::CheckFarmingNotice() {
  PENDING();
}
void HUD::ActivateFarmingNotice() {
  PENDING();
}
void HUD::DeactivateFarmingNotice() {
  PENDING();
}
void HUD::CheckPVPTimer() {
  PENDING();
}
void HUD::CheckMailNotice() {
  PENDING();
}
void HUD::CheckUpdateNotice() {
  PENDING();
}
void HUD::CheckSideMenuNotice() {
  PENDING();
}
void HUD::CheckLinkAccountNotice() {
  PENDING();
}
void HUD::CheckLinkAccountButton() {
  PENDING();
}
void HUD::CheckNewProfileNotice() {
  PENDING();
}
void HUD::CheckNewProfileIconOpen() {
  PENDING();
}
void HUD::OnFrame() {
  PENDING();
}
void HUD::BindCombatButtons() {
  PENDING();
}
void StageUI::SetStageName(const MapData&) {
  PENDING();
}
void StageUI::UpdateStageSection(int) {
  PENDING();
}
void StageUI::ResetStageUI() {
  PENDING();
}
void StageUI::DeactivateStageUI() {
  PENDING();
}
void StageUI::SetDungeonLevel(std::string_view) {
  PENDING();
}
void StageUI::StartStageTimer(double, Action) {
  PENDING();
}
void StageUI::StopStageTimer() {
  PENDING();
}
void StageUI::ActivateGoldEarning(bool) {
  PENDING();
}
void StageUI::UpdateGoldEarning(double) {
  PENDING();
}
void StageUI::UpdateTransformationCoinText(int) {
  PENDING();
}
void StageUI::DeactivateAllTotemIndicator() {
  PENDING();
}
Ref<TotemIndicator> StageUI::GetIndicator(bool) {
  PENDING();
  return {};
}
void StageUI::UpdateAncientDragonGAuge(float) {
  PENDING();
}
void StageUI::UpdateDragonLaserGauge(float) {
  PENDING();
}
void StageUI::SetBossHealthUI(Ref<Player>) {
  PENDING();
}
void StageUI::SetBossHealthUI(float, std::string_view, int) {
  PENDING();
}
void StageUI::SetBossHealthFraction(Ref<Player>) {
  PENDING();
}
void StageUI::SetBossHealthFraction(float) {
  PENDING();
}
void StageUI::ActivateBossHPEffect() {
  PENDING();
}
void StageUI::DeactivateBossHealthUI() {
  PENDING();
}
void StageUI::ActivateBossIntro(std::string_view) {
  PENDING();
}
void StageUI::DeactivateBossIntro() {
  PENDING();
}
void StageUI::ActivateBossTip(std::string_view) {
  PENDING();
}
void StageUI::DeactivateBossTip() {
  PENDING();
}
void StageUI::ActivateFight(Action action) {
  PENDING();
  action.Run();
}
void StageUI::ActivateClear(int, Action) {
  PENDING();
}
void StageUI::ActivateGoldDungeonClear(int, Action action, double) {
  PENDING();
  action.Run();
}
void StageUI::ActivateTowerClear(int, Action) {
  PENDING();
}
void StageUI::ActivateGuildDungeonClear(int, double, Action action) {
  PENDING();
  action.Run();
}
void StageUI::ActivateWin(Action, int) {
  PENDING();
}
void StageUI::ActivateLose(Action, int) {
  PENDING();
}
void StageUI::DeactivateResultUI() {
  PENDING();
}
void StageUI::ActivateClearText(std::string) {
  PENDING();
}
void StageUI::ActivateClearTextWithGold(std::string, double) {
  PENDING();
}
void StageUI::ActivateGuildDungeonClearText(int, double) {
  PENDING();
}
void StageUI::ActivatePVPScoreResult(int) {
  PENDING();
}
void StageUI::ActivateDungeonWarning(std::string_view, float) {
  PENDING();
}
void StageUI::SetTimeScaleForDungeon(int) {
  PENDING();
}
void StageUI::UpdateDungeonTimeScaleMode(int) {
  PENDING();
}
void StageUI::SetTimeScaleForPVP(int) {
  PENDING();
}
void StageUI::SetCamModForPVP(int) {
  PENDING();
}
void StageUI::LoadChallengeStage() {
  PENDING();
}
void StageUI::SetPVPMyHPFraction(Ref<Player>) {
  PENDING();
}
void StageUI::SetPVPEnemyHPFraction(Ref<Player>) {
  PENDING();
}
void StageUI::SetPVPMyLevel(int) {
  PENDING();
}
void StageUI::SetPVPEnemyLevel(int) {
  PENDING();
}
void StageUI::SetPVPEnemyPromotion(int) {
  PENDING();
}
void StageUI::SetPVPEnemyNickname(std::string_view) {
  PENDING();
}
void StageUI::UpdateMyPVPSkillSocket(Ref<HeroSkillExecutor>) {
  PENDING();
}
void StageUI::UpdateEnemyPVPSkillSocket(const PVPPlayerData&, Ref<HeroSkillExecutor>) {
  PENDING();
}
void StageUI::UpdateMyRuneUI(const std::vector<int>&, const std::vector<FusionRune>&) {
  PENDING();
}
void StageUI::UpdateEnemyRuneUI(const std::vector<int>&, const std::vector<FusionRune>&) {
  PENDING();
}
void StageUI::InitGuildBossRankItems() {
  PENDING();
}
void StageUI::InitGuildDungeonRankItems() {
  PENDING();
}
void StageUI::UpdateMyGuildBossScore(double) {
  PENDING();
}
void StageUI::UpdateMyGuildDungeonScore(double) {
  PENDING();
}
void StageUI::UpdateGuildDungeonRankItems(const RankList&) {
  PENDING();
}
void StageUI::OnCreate() {
  PENDING();
}
void StageUI::OnLateFrame() {
  PENDING();
}
void StageUI::OpenRanks(RankList&, const RankList&, Held<GuildDungeonRankData>) {
  PENDING();
}
void StageUI::CountHit(RankList&, Held<GuildDungeonRankData>, double) {
  PENDING();
}
void DefeatWindow::Initialize() {
  PENDING();
}
void DefeatWindow::OnCreate() {
  PENDING();
}
void DefeatWindow::MoveToHero(int) {
  PENDING();
}
REGISTER(SkillSocket);
void SkillSocket::Initialize(int) {
  PENDING();
}
void SkillSocket::UpdateCoolDown() {
  PENDING();
}
bool SkillSocket::IsLocked() const {
  PENDING();
  return {};
}
int SkillSocket::GetUnlockStage() const {
  PENDING();
  return {};
}
void SkillSocket::BindUIEventListener() {
  PENDING();
}
void SkillSocket::ShowCoolDown() {
  PENDING();
}
REGISTER(KillEvent);
void KillEvent::Activate(int) {
  PENDING();
}
void KillEvent::AddReward() {
  PENDING();
}
void KillEvent::OnCreate() {
  PENDING();
}
REGISTER(SideMessenger);
void SideMessenger::SetText(std::string_view, Color) {
  PENDING();
}
REGISTER(WorldChatMsg);
void WorldChatMsg::Activate(std::string_view, float, float) {
  PENDING();
}
REGISTER(UICoinEffect);
void UICoinEffect::SetTarget(Ref<Object>) {
  PENDING();
}
void UICoinEffect::SetLastGold(double) {
  PENDING();
}
void UICoinEffect::SetLastRuby(double) {
  PENDING();
}
REGISTER(PVPSkillSocket);
void PVPSkillSocket::Initialize(Ref<class HeroSkillExecutor>, int, int) {
  PENDING();
}
void PVPSkillSocket::UpdateCoolDown() {
  cooldown = 0;
  PENDING();
}
REGISTER(StageUIRuneItem);
void StageUIRuneItem::Initialize(int, int) {
  PENDING();
}
void StageUIRuneItem::OnCreate() {
  PENDING();
}
void StageUIRuneItem::SetRuneInfo() {
  runeID = level = 0;
  PENDING();
}
REGISTER(UISavingMode);
void UISavingMode::Initialize() {
  PENDING();
}
void UISavingMode::Leave() {
  initTime = shownTime = 0;
  PENDING();
}
void UISavingMode::UpdatePlayerLevel() {
  PENDING();
}
void UISavingMode::UpdateCombatPower() {
  PENDING();
}
void UISavingMode::UpdateGuildProfile(const GuildData*) {
  PENDING();
}
void UISavingMode::UpdateStage(int) {
  PENDING();
}
void UISavingMode::OnCreate() {
  PENDING();
}
void UISavingMode::OnFrame() {
  PENDING();
}
REGISTER(SavingModeSlider);
void SavingModeSlider::OnTouchUp(const Touch&) {
  PENDING();
}

}  // namespace kestrune
