#include "game/hud/StageUI.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(StageUI);

void StageUI::ResetStageUI() {
  PENDING();
}
void StageUI::UpdateStageSection(int) {
  PENDING();
}
void StageUI::SetDungeonLevel(std::string) {
  PENDING();
}
void StageUI::StartStageTimer(int seconds, Action timeOutAction) {
  PENDING();
  CallLater(float(seconds), [timeOutAction]() mutable { timeOutAction.Run(); });
}
void StageUI::StopStageTimer() {
  PENDING();
}
void StageUI::ActivateBossIntro(std::string) {
  PENDING();
}
void StageUI::DeactivateBossIntro() {
  PENDING();
}
void StageUI::ActivateBossTip(std::string) {
  PENDING();
}
void StageUI::DeactivateBossTip() {
  PENDING();
}
void StageUI::SetBossHealthUI(Ref<Player>) {
  PENDING();
}
void StageUI::SetBossHealthFraction(Ref<Player>) {
  PENDING();
}
void StageUI::SetBossHealthFraction(float) {
  PENDING();
}
void StageUI::DeactivateBossHealthUI() {
  PENDING();
}
void StageUI::ActivateBossHPEffect() {
  PENDING();
}
void StageUI::DeactivateAllTotemIndicator() {
  PENDING();
}
void StageUI::ActivateFight(Action action) {
  PENDING();
  action.Run();
}
void StageUI::ActivateGoldDungeonClear(int, Action action, double) {
  PENDING();
  action.Run();
}
void StageUI::ActivateGuildDungeonClear(int, double, Action action) {
  PENDING();
  action.Run();
}
void StageUI::DeactivateResultUI() {
  PENDING();
}
void StageUI::ActivateGoldEarning(bool) {
  PENDING();
}
void StageUI::UpdateGoldEarning(double) {
  PENDING();
}
void StageUI::UpdateDragonLaserGauge(float) {
  PENDING();
}
void StageUI::InitGuildBossRankItems() {
  PENDING();
}
void StageUI::UpdateMyGuildBossScore(double) {
  PENDING();
}
void StageUI::UpdateMyGuildDungeonScore(double) {
  PENDING();
}
void StageUI::SetPVPMyHPFraction(Ref<Player>) {
  PENDING();
}
void StageUI::SetPVPEnemyHPFraction(Ref<Player>) {
  PENDING();
}
void StageUI::SetTimeScaleForDungeon(int) {
  PENDING();
}
void StageUI::SetTimeScaleForPVP(int) {
  PENDING();
}
void StageUI::SetCamModForPVP(int) {
  PENDING();
}

}  // namespace kestrune
