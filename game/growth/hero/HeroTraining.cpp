/*
 * Fits the general training panel to the hero's own training. The constructor tells the panel
 * which currency, timer and animations to use, and the overrides supply the table rows and the
 * saved progress. After a raise or a level-up the panel's hooks update the hero window, which is
 * reached through the owning CharacterFrame.
 */
#include "game/growth/hero/HeroTraining.h"

#include "engine/skeleton/Skeleton.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/TrainingData.h"
#include "game/growth/hero/CharacterFrame.h"
#include "game/growth/hero/Dresser.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/hud/HUD.h"
#include "game/hud/Notices.h"
#include "game/quests/Quest.h"

namespace kestrune {

REGISTER(HeroTraining);

HeroTraining::HeroTraining()
    : TrainingPanel({.currency = Item::TrainingCoin,
                     .add = &Root::AddTrainingCoin,
                     .onChange = &Root::OnChangeTrainingCoin,
                     .contents = Contents::TRAINING,
                     .timer = AccerateTimeType::HeroTraining,
                     .topic = UserData::DataType::Property,
                     .icon = "icon_cha_coin",
                     .raiseAnimation = "stat",
                     .levelUpAnimation = "off"}) {}

void HeroTraining::Initialize(Ref<CharacterFrame> owner) {
  // Stored before Open, because OnRaised and OnLevelUp use the frame without testing it.
  frame = owner;
  Open();
  LoadAttachment();
}

void HeroTraining::LoadAttachment() {
  Dresser dresser(CharacterAnim);
  // The order matters: the novice pieces form a base, and the worn costumes go over them. A slot
  // without a worn costume still has something to show.
  dresser.Put(ClassCostumes(HeroClass::Novice));
  dresser.Put(WornCostumes());
  dresser.Show();
  Root::Instance()->CleanAtlases();
}

TrainingPanel::Row HeroTraining::RowOf(int level) const {
  const auto* row = Root::Instance()->GameData->GetTableDataByID<TrainingData>(level);
  // A level without a row gives a default Row, so callers of RowOf must expect one.
  if (!row) return {};
  return {row->MaxLevel,
          {row->StatMods[0], row->StatMods[1], row->StatMods[2]},
          row->BaseCash,
          row->CashMod,
          row->TrainingPeriod};
}

TrainingPanel::State HeroTraining::Saved() const {
  UserData& user = *Root::Instance()->UserData;
  return {user.TrainingLevel, user.TrainingStat};
}

int HeroTraining::LevelCount() const {
  return Root::Instance()->GameData->TableDataDic<TrainingData>().size();
}

// Raised points count towards the quest and change the combat power. They can also change what is
// left to train and whether the class can move up, so both dots are checked again.
void HeroTraining::OnRaised(int gainedPoints, std::int64_t powerBefore, std::int64_t powerAfter) {
  Root::Instance()->HUD->Quest->AddProgress(QuestType::UpgradeStat, gainedPoints);
  HeroPopup& window = *frame->heroPopup;
  window.CombatPowerAnim(powerBefore, powerAfter);
  window.CheckCharacterNotice();
  window.CheckPromoteNotice();
  frame->UpdateCharacterStat();
}

void HeroTraining::OnLevelUp() {
  frame->heroPopup->CheckCharacterNotice();
  frame->heroPopup->CheckPromoteNotice();
  // OnRaised leaves this out; it refreshes the hero notice outside the window.
  CheckNotices({Notice::Hero});
}

}  // namespace kestrune
