#include "game/quests/DailyQuestPopup.h"

#include "engine/base/Numbers.h"
#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/data/ContentOpenLevel.h"
#include "game/data/GameData.h"
#include "game/data/records/DailyQuestPointRewardData.h"
#include "game/hud/HUD.h"
#include "game/quests/lists/QuestList.h"
#include "game/rules/Dungeon.h"
#include "game/rules/Opening.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Countdown.h"
#include "game/ui/ItemFrame.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(DailyQuestPopup);

namespace {

constexpr auto Topic = UserData::DataType::DailyQuest;
constexpr int PointsPerStep = 20, MostPoints = 100;

UserData& User() {
  return *Root::Instance()->UserData;
}

std::vector<int> QuestIds() {
  std::vector<int> ids;
  for (const auto& [id, quest] : User().DailyQuestDic)
    if (Root::Instance()->GameData->GetTableDataByID<DailyQuestData>(id)) ids.push_back(id);
  return ids;
}

Opening NeedOf(DailyQuestType kind) {
  using enum DailyQuestType;
  switch (kind) {
    case OpenBox: return {Tutorial::EquipmentBox};
    case UseSkillTicket:
    case UseCoworkerTicket: return {Tutorial::Pet};
    case UseRelicTicket: return {.level = ContentOpenLevel::DragonRelic};
    case DungeonClear1:
    case DungeonClear2:
    case DungeonClear3:
    case DungeonClear4:
    case DungeonClear5: return {Dungeon(int(kind) - int(DungeonClear1)).UnlockStep()};
    case WorldBossPlay: return {.level = ContentOpenLevel::WorldBoss};
    case ArenaPlay: return {.level = ContentOpenLevel::PVP};
    case Fishing: return {Tutorial::Lumbery, ContentOpenLevel::Fishing};
    case Cook: return {Tutorial::Lumbery, ContentOpenLevel::Cook};
    default: return {};
  }
}

QuestEntry EntryOf(int id) {
  const DailyQuest& quest = User().DailyQuestDic.at(id);
  const DailyQuestData& row = *Root::Instance()->GameData->GetTableDataByID<DailyQuestData>(id);
  return {id,
          row.NameKey,
          quest.Progress,
          row.Destination,
          quest.GetReward,
          row.RewardKey,
          row.RewardCount,
          row.ClearPoint,
          NeedOf(row.QuestType).Label()};
}

const DailyQuestPointRewardData* StepRow(int step) {
  return Root::Instance()->GameData->GetTableDataByID<DailyQuestPointRewardData>(step);
}

bool CanClaimStep(int step) {
  return !User().DailyQuestPointRewardGet.at(step) &&
         DailyQuestPopup::GetDailyQuestPoint() >= PointsPerStep * (step + 1);
}

}  // namespace

void DailyQuestPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  Timer->Run(Countdown::NextDailyReset, Countdown::Clock);
  Refresh();
  BindUIEventListener();
}

void DailyQuestPopup::BindButtons() {
  DailyQuestItems->OnClaim.Add(this, [this](int) { GetAllItems(); });
  for (int step = 0; step < std::ssize(DailyQuestPointRewardBtn); ++step)
    DailyQuestPointRewardBtn[step]->OnClick.Add(this, [this, step] { OnStepTapped(step); });
}

void DailyQuestPopup::Refresh() {
  InitDailyQuestItems();
  SetDailyQuestPointReward();
  CheckDailyQuestPoint();
  CheckDailyQuestPointRewardDot();
}

int DailyQuestPopup::StepCount() const {
  return int(std::min(DailyQuestPointRewardBtn.size(), User().DailyQuestPointRewardGet.size()));
}

int DailyQuestPopup::GetDailyQuestPoint() {
  std::int64_t points = 0;
  for (const int id : QuestIds())
    if (const QuestEntry quest = EntryOf(id); quest.claimed) points += quest.clearPoint;
  return std::min(ToInt(points), MostPoints);
}

void DailyQuestPopup::InitDailyQuestItems() {
  DailyQuestItems->Fill(QuestIds(), EntryOf);
}

void DailyQuestPopup::CheckAllProgress() {
  DailyQuestItems->CheckAllProgress();
}

void DailyQuestPopup::SetDailyQuestPointReward() {
  for (int step = 0; step < StepCount(); ++step)
    if (const auto* row = StepRow(step)) {
      DailyQuestPointRewardCount.at(step)->SetText(NumberText(row->RewardCount));
      DailyQuestPointRewardImage.at(step)->Sprite = ItemIcon(row->RewardKey);
      FrameAsItem(*DailyQuestPointRewardImage.at(step), row->RewardKey);
    }
}

void DailyQuestPopup::CheckDailyQuestPoint() {
  const int points = GetDailyQuestPoint();
  PointGauge->Fill = float(points) / MostPoints;
  PointText->SetText(NumberText(points));
}

void DailyQuestPopup::CheckDailyQuestPointRewardDot() {
  for (int step = 0; step < StepCount(); ++step) {
    const bool claimed = User().DailyQuestPointRewardGet[step], claimable = CanClaimStep(step);
    DailyQuestPointRewardDone.at(step)->SetShown(claimed);
    DailyQuestPointRewardDot.at(step)->SetShown(claimable);
    DailyQuestPointRewardInfo.at(step)->SetShown(!claimed && !claimable);
  }
}

void DailyQuestPopup::OnStepTapped(int step) {
  if (CanClaimStep(step)) return GetAllItems();
  if (const auto* row = StepRow(step)) ShowItemInfo(row->RewardKey);
}

void DailyQuestPopup::GetAllItems() {
  RewardSum sum;
  for (int step = 0; step < StepCount(); ++step)
    if (const auto* row = StepRow(step); row && CanClaimStep(step)) {
      AddItemReward(sum, row->RewardKey, row->RewardCount);
      SaveManager::SetListIdx(User().DailyQuestPointRewardGet, step, true, Topic);
    }
  for (const int id : QuestIds())
    if (const QuestEntry quest = EntryOf(id); quest.CanGetReward()) {
      AddItemReward(sum, quest.rewardKey, quest.rewardCount);
      SaveManager::SetValue(User().DailyQuestDic.at(id).GetReward, true, Topic);
    }
  if (sum.IsEmpty()) return;
  ShowRewards(sum.Grant(Contents::DAILY_QUEST_GET_ALL_ITEM));
  Refresh();
  Root::Instance()->HUD->CheckDailyQuestNotice();
}

void DailyQuestPopup::Close() {
  contentUI->DeactivateDailyQuest();
}

}  // namespace kestrune
