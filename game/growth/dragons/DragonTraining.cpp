/*
 * Fits the general TrainingPanel to the dragon in use. The constructor names the currency, timer
 * and animations, and the overrides supply table rows, saved progress and what follows a raise or
 * a new level. Levels and Saved look up the current dragon on each call, so table and progress
 * change together with it.
 */
#include "game/growth/dragons/DragonTraining.h"

#include "engine/skeleton/Skeleton.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/DragonTrainingData.h"
#include "game/growth/dragons/DragonAbilityFrame.h"
#include "game/growth/dragons/DragonAbilityInfo.h"
#include "game/growth/dragons/DragonList.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/training/TrainingRow.h"
#include "game/hud/Notices.h"
#include "game/ui/Figures.h"

namespace kestrune {

REGISTER(DragonTraining);

namespace {

TableView<DragonTrainingData> Levels() {
  const Root& root = *Root::Instance();
  return root.GameData->DragonTrainingDataDic(root.UserData->CurrDragonIdx);
}

}  // namespace

DragonTraining::DragonTraining()
    : TrainingPanel({.currency = Item::DragonPie,
                     .add = &Root::AddDragonPie,
                     .onChange = &Root::OnChangeDragonPie,
                     .contents = Contents::DRAGON_TRANING,
                     .timer = AccerateTimeType::DragonTraining,
                     .topic = UserData::DataType::Dragon,
                     .icon = "icon_dragon_pie",
                     .raiseAnimation = "dragon_stat",
                     .levelUpAnimation = "dragon_off"}) {}

void DragonTraining::Initialize(Ref<DragonAbilityFrame> owner) {
  // Set before Open, because OnRaised and OnLevelUp reach the window through it.
  frame = owner;
  Open();
  UpdateDragonTrainingAnim();
}

void DragonTraining::UpdateDragonTrainingAnim() {
  // Dragon and attack effect come from the same entry, so they match. The scarecrow keeps its
  // skeleton whichever dragon is in use.
  DragonTrainingAnim->SetData(CurrentDragon().SkeletonData);
  DragonTrainingAnim->Set("attack", true);
  DragonAttackAnim->SetData(CurrentDragon().SkillSkeletonData);
  DragonAttackAnim->Set("attack", true);
  ScareCrowAnim->Set("hit_dragon", true);
}

void DragonTraining::ActivateStatChangeFx() {
  if (Locked->IsShown()) return;
  for (const auto& row : Items) PlayOnce(row->Effect, "stat3");
}

TrainingPanel::Row DragonTraining::RowOf(int level) const {
  const DragonTrainingData* row = Levels().Find(level);
  // A level that the table lacks gives an empty row instead of an error.
  if (!row) return {};
  return {row->MaxLevel,
          {row->StatMods[0], row->StatMods[1], row->StatMods[2]},
          row->BaseGoods,
          row->GoodsMod,
          row->TrainingPeriod};
}

TrainingPanel::State DragonTraining::Saved() const {
  UserData& user = *Root::Instance()->UserData;
  // The dragon in use must be in DragonList, as at() does not add a missing entry.
  Dragon& dragon = user.DragonList.at(user.CurrDragonIdx);
  return {dragon.DragonTrainingLevel, dragon.DragonTrainingStat};
}

int DragonTraining::LevelCount() const {
  return Levels().size();
}

void DragonTraining::OnRaised(int, std::int64_t powerBefore, std::int64_t powerAfter) {
  DragonPopup& window = *frame->dragonPopup;
  window.CombatPowerAnim(powerBefore, powerAfter);
  // The raise changed the stats on this panel and used up pies, so both the panel and the tab's
  // red dot are brought up to date.
  window.DragonAbilityInfo->Initialize();
  window.CheckAbilityNotice();
}

void DragonTraining::OnLevelUp() {
  frame->dragonPopup->CheckAbilityNotice();
  CheckNotices({Notice::Hero});
}

}  // namespace kestrune
