#include "game/modes/tower/TowerPopup.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/GameUtilities.h"
#include "game/app/Localized.h"
#include "game/app/RequiredRow.h"
#include "game/data/records/CharacterResourceData.h"
#include "game/data/records/TowerPointRewardData.h"
#include "game/data/records/TowerStageData.h"
#include "game/growth/cards/CardCollection.h"
#include "game/hud/HUD.h"
#include "game/hud/Notices.h"
#include "game/modes/TopRank.h"
#include "game/modes/tower/TowerRankItem.h"
#include "game/modes/tower/TowerRankPopup.h"
#include "game/modes/tower/TowerRewardPopup.h"
#include "game/modes/tower/TowerSeason.h"
#include "game/modes/tower/TowerSettingPopup.h"
#include "game/modes/tower/TowerStorePopup.h"
#include "game/net/HttpRequest.h"
#include "game/quests/lists/QuestEntry.h"
#include "game/rules/Period.h"
#include "game/rules/RewardSum.h"
#include "game/rules/TimeManager.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Countdown.h"
#include "game/ui/ItemFrame.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(TowerPopup);

namespace {

constexpr auto Topic = UserData::DataType::UserInfo;
constexpr int FloorText = 47001, NoSeasonText = 47020;
constexpr int Milestones = 5;

std::vector<bool>& Claimed() {
  return Root::Instance()->UserData->TowerPointRewardGet;
}

int MilestoneFloor(int milestone) {
  return (milestone + 1) * (TowerSeason::TopFloor() / Milestones) + 1;
}

void AddMilestone(RewardSum& sum, int milestone) {
  const TowerPointRewardData& row = RequiredRow<TowerPointRewardData>(milestone);
  for (int i = 0; i < int(row.Rewards.size()); ++i) AddItemReward(sum, row.Rewards[i], row.RewardCountsVal[i]);
}

}  // namespace

void TowerPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  BeginPeriod();
  Timer->Run(Countdown::NextSeasonEnd);
  BGAnim->ToRest();
  BGAnim->Clear();
  BGAnim->Set("idle", true);
  UIObjects->Show();
  BestTowerFloor->SetText(FormatText("{0}F", Root::Instance()->UserData->BestTowerFloor));
  const TowerRankInfo& ranks = TowerSeason::Ranks();
  MyRankItem->Initialize(*ranks.MyRankData());
  // The ranks of a former season tell neither a floor nor milestones.
  if (!IsThisWeek(ranks.LastUpdateTime)) challengeFloor = 0;
  if (challengeFloor == 0)
    SetTowerPointGaugeRewardBtns(0);
  else
    ShowSeason();
  SetRank();
  for (Object* popup : {SettingPopup->object, RankPopup->object, StorePopup->object, TowerRewardPopup->object})
    popup->Hide();
  BindUIEventListener();
  CheckNotices({Notice::Tower});
}

void TowerPopup::BindButtons() {
  RankBtn->OnClick.Add(this, [this] { RankPopup->Initialize(); });
  SettingBtn->OnClick.Add(this, [this] { SettingPopup->Initialize(this); });
  ShopBtn->OnClick.Add(this, &TowerPopup::ActivateStore);
  RewardBtn->OnClick.Add(this, [this] { TowerRewardPopup->Open(); });
  for (int i = 0; i < Milestones; ++i) GaugeRewardBtn.at(i)->OnClick.Add(this, [this, i] { ClaimMilestone(i); });
}

void TowerPopup::ActivateStore() {
  StorePopup->Open();
  StorePopup->Initialize();
}

void TowerPopup::SetRank() {
  const auto take = [lobby = Ref<TowerPopup>(this), asked = Root::Instance()->TimeManager->NowTime](
                        const Json& rankers, const Json&, int myRank, std::int64_t myScore, int myLeague) {
    // After a pause the ranks of a former season may arrive in this one.
    if (!lobby || !IsThisWeek(asked)) return;
    TowerSeason::Ranks().LoadRank(rankers, myRank, myScore, myLeague);
    lobby->ShowSeason();
  };
  Root::Instance()->HttpRequest->GetTopRankers("infinity_tower", take, false);
}

void TowerPopup::ShowSeason() {
  const TowerRankInfo& ranks = TowerSeason::Ranks();
  MyRankItem->Initialize(*ranks.MyRankData());
  if (UIObjects->IsShownInTree()) ShowTopRanks(TopRankers, ranks.TowerRankDatas());
  if (TowerSeason::Score() < 1) ReopenMilestones();

  challengeFloor = TowerSeason::ChallengeFloor();
  Title->SetText(Localized(FloorText, challengeFloor));
  const TowerStageData& data = RequiredRow<TowerStageData>(challengeFloor);
  SetReward(data);
  SetEnemy(data);
  SetTowerPointGaugeRewardBtns(TowerSeason::Score());
}

void TowerPopup::SetReward(const TowerStageData& data) {
  for (int i = 0; i < std::min<int>(Rewards.size(), data.RewardKey.size()); ++i) {
    Rewards[i]->Sprite = ItemIcon(data.RewardKey[i]);
    FrameAsItem(*Rewards[i], data.RewardKey[i]);
    RewardCount.at(i)->SetText(GameUtilities::Number::Convert(data.RewardCount[i]));
  }
}

void TowerPopup::SetEnemy(const TowerStageData& data) {
  for (int i = 0; i < std::min<int>(Enemies.size(), data.SignatureEnemyKeys.size()); ++i) {
    const int key = data.SignatureEnemyKeys[i];
    Skeleton& figure = *Enemies[i];
    figure.SetData(CharacterFigure(key));
    if (const std::string_view skin = RequiredRow<CharacterResourceData>(key).CharacterSkin; !skin.empty())
      figure.SetSkin(skin);
    figure.Set("idle", true);
    SetLevelText(*EnemyLevels.at(i), data.StageLevel);
  }
}

void TowerPopup::SetTowerPointGaugeRewardBtns(int myFloor) {
  const int top = TowerSeason::TopFloor();
  TowerPointRewardGauge->Fill = std::clamp(float(myFloor - 1) / float(std::max(top - 1, 1)), 0.f, 1.f);
  for (int i = 0; i < Milestones; ++i) {
    const int floor = MilestoneFloor(i);
    const bool claimed = Claimed().at(i), reached = myFloor >= floor;
    RewardGet.at(i)->SetShown(claimed);
    GaugeRewardBtn.at(i)->object->SetShown(!claimed && reached);
    Locked.at(i)->SetShown(!claimed && !reached);
    MilestoneFloors.at(i)->SetText(FormatText("{0}F", floor));
  }
}

void TowerPopup::ClaimMilestone(int milestone) {
  if (Claimed().at(milestone) || !IsCurrent()) return;
  SaveManager::SetListIdx(Claimed(), milestone, true, Topic);
  SetTowerPointGaugeRewardBtns(challengeFloor);
  RewardSum reward;
  AddMilestone(reward, milestone);
  ShowRewards(reward.Grant(Contents::TOWER_GAUGE_REWARD));
}

// The player now gets what he had reached in the former season and not taken: it may have ended during his climb.
void TowerPopup::ReopenMilestones() {
  int& reached = Root::Instance()->UserData->TowerSeasonFloor;
  RewardSum open;
  for (int i = 0; i < Milestones; ++i) {
    if (Claimed().at(i))
      SaveManager::SetListIdx(Claimed(), i, false, Topic);
    else if (reached >= MilestoneFloor(i))
      AddMilestone(open, i);
  }
  if (reached > 0) SaveManager::SetValue(reached, 0, Topic);
  if (!open.IsEmpty()) ShowRewards(open.Grant(Contents::TOWER_GAUGE_REWARD));
}

void TowerPopup::ActivateEntranceAnim() {
  Root& root = *Root::Instance();
  if (challengeFloor < 1) return Toast(NoSeasonText);
  if (!MayFight()) return;
  root.IsLoadingStage = isEntering = true;
  root.EventSystem.SetEnabled(false);
  UIObjects->Hide();
  BGAnim->Set("on");
  BGAnim->Queue("on_idle").OnStart(this, [this] {
    if (std::exchange(isEntering, false)) Root::Instance()->LoadTower(challengeFloor);
  });
}

// An entrance that is cut off loads nothing, so nobody else would give the screen back.
void TowerPopup::OnHide() {
  Root* root = Root::Instance();
  if (!std::exchange(isEntering, false) || !root) return;
  root->IsLoadingStage = false;
  root->EventSystem.SetEnabled(true);
}

void TowerPopup::Close() {
  contentUI->DeactivateTowerPopup();
}

void TowerPopup::Enter() {
  Root::Instance()->HUD->TowerButton->Press();
}

}  // namespace kestrune
