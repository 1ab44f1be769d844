#include "game/quests/Quest.h"

#include "engine/base/Numbers.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/battle/stage/MapData.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/stage/TransformationTotem.h"
#include "game/data/GameData.h"
#include "game/data/records/ItemTableData.h"
#include "game/data/records/TrainingData.h"
#include "game/gacha/SummonCategory.h"
#include "game/gacha/SummonPopup.h"
#include "game/hud/HUD.h"
#include "game/modes/DungeonListPopup.h"
#include "game/net/ContentLocks.h"
#include "game/quests/NavigatorHand.h"
#include "game/quests/lists/QuestEntry.h"
#include "game/rules/Dungeon.h"
#include "game/rules/TownTasks.h"
#include "game/shop/StorePopup.h"
#include "game/state/SaveManager.h"
#include "game/town/TownClock.h"
#include "game/town/trips/Trips.h"
#include "game/ui/ContentUI.h"
#include "game/ui/ItemFrame.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(Quest);

namespace {

constexpr auto Topic = UserData::DataType::Quest;
constexpr int TotemText = 100957;

// The index of the dungeon among the five kinds from `first` on; -1 for any other kind.
int DungeonOf(QuestType kind, QuestType first) {
  const int index = int(kind) - int(first);
  return index >= 0 && index < Dungeon::Count ? index : -1;
}
int LevelDungeonOf(QuestType kind) {
  return DungeonOf(kind, QuestType::DungeonLevel1);
}
int DungeonOf(QuestType kind) {
  return std::max(DungeonOf(kind, QuestType::DungeonClear1), LevelDungeonOf(kind));
}

int AskedLevel(int dungeon) {
  return ToInt(Root::Instance()->UserData->DungeonClearStep.at(dungeon) + std::int64_t(1));
}

// The hero's last training level is full.
bool IsTrainingOver() {
  const Root& root = *Root::Instance();
  return root.IsCharacterMaxTrained() &&
         !root.GameData->TableDataDic<TrainingData>().Find(root.UserData->TrainingLevel + 1);
}

// A player who only lacks coins can train, because coins can be earned at any time.
bool CanTrain(const UserData& user) {
  const bool isWaiting = Root::Instance()->IsCharacterMaxTrained() && TownClock::Until(user.HeroTrainingTime) > 0;
  return !isWaiting && !IsTrainingOver();
}

bool CanPlant(const UserData& user) {
  const bool hasSeeds = user.SeedBasic > 0 || user.SeedMid > 0 || user.SeedHigh > 0;
  return hasSeeds && std::ranges::any_of(user.FarmDatas, [](const FarmData& field) {
           return !field.Locked && (field.Seed == -1 || TownClock::Until(field.HarvestTimes) == 0);
         });
}

// How much of the goal can be done without waiting for hours or for the next day.
int DoableNow(const QuestData& quest) {
  using enum QuestType;
  const Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  switch (quest.QuestType) {
    case UpgradeStat: return CanTrain(user) ? quest.Destination : 0;
    case Farming: return !user.DroppedItemList.empty();
    case PlayLumbery: return user.LumberyTicket;
    case PlantSeed: return CanPlant(user);
    case DragonTrip: return Quest::CanSetQuest(quest) && Trips::HasFreeDragon() && TownTasks::ForTrips(root);
    case Fishing: return user.FishingTicket;
    case Cook: return TownTasks::HasIngredients(root) ? user.CookTicket : 0;
    default: return quest.Destination;
  }
}

int LeastProgress(const QuestData& quest) {
  return quest.Destination - DoableNow(quest);
}

const QuestData* NextQuest() {
  const Root& root = *Root::Instance();
  const auto table = root.GameData->TableDataDic<QuestData>();
  int id = root.UserData->QuestID;
  for (int tries = 0; tries < table.size(); ++tries) {
    id = id >= 0 && id < table.size() - 1 ? id + 1 : 0;
    if (const QuestData* row = table.Find(id); row && Quest::CanSetQuest(*row)) return row;
  }
  // With nothing to go on to, the present quest starts over.
  return table.Find(root.UserData->QuestID);
}

// A locked button opens nothing.
void OpenSummonTab(const HUD& hud, int tab) {
  hud.SummonButton->Press();
  if (IsOpen(hud.ContentUI->SummonPopup)) PressTab(hud.ContentUI->SummonPopup->CategoryBtn, tab);
}

// Of the present section, or of the next one that has any.
Ref<TransformationTotem> NextTotem() {
  const StageManager* stage = StageManager::Instance();
  if (!stage || !stage->SelectedMap) return nullptr;
  const auto& sections = stage->SelectedMap->StageSection;
  for (auto section = std::ranges::find(sections, stage->CurrentSection()); section != sections.end(); ++section)
    if ((*section)->TransformationTotem) return (*section)->TransformationTotem;
  return nullptr;
}

// Points at a totem until one has woken the dragon, and then at the dragon's button.
Routine ShowWayToDragon(Ref<TransformationTotem> totem) {
  const HUD& hud = *Root::Instance()->HUD;
  NavigatorHand& hand = *hud.NavigatorHand;
  if (totem) hand.PointInto(*totem->object);
  while (hand.PointsIntoBattle() && !hud.DragonSkillButton->object->IsShown()) co_await NextFrame{};
  if (hand.PointsIntoBattle()) hand.ShowWayTo(*hud.DragonSkillButton->object, 0.5f);
}

void LeadTo(QuestType kind) {
  using enum QuestType;
  HUD& hud = *Root::Instance()->HUD;
  const ContentUI& content = *hud.ContentUI;
  if (const int dungeon = DungeonOf(kind); dungeon >= 0) {
    hud.DungeonButton->Press();
    if (IsOpen(content.DungeonListPopup)) content.DungeonListPopup->PointAt(dungeon);
    return;
  }
  switch (kind) {
    case OpenBox: return hud.EquipmentBoxButton->Press();
    case UseCoworkerTicket: return hud.SummonButton->Press();
    case UseSkillTicket: return OpenSummonTab(hud, SummonCategory::Skill);
    case UseRelicTicket: return OpenSummonTab(hud, SummonCategory::Relic);
    case GachaRune:
      hud.ShopButton->Press();
      if (IsOpen(content.StorePopup)) content.StorePopup->PressCategory(StorePopup::Runes);
      return;
    case UpgradeStat: return hud.HeroButton->Press();
    case Farming: return hud.FarmingItemBtn->Press();
    case UseTotem:
      if (hud.DragonSkillButton->Interactable && hud.NavigatorHand->ShowWayTo(*hud.DragonSkillButton->object, 0.5f))
        return;
      Toast(TotemText);
      hud.StartRoutine(ShowWayToDragon(NextTotem()));
      return;
    case PlayLumbery:
    case PlantSeed:
    case Fishing:
    case DragonTrip:
    case Cook: return hud.TownButton->Press();
    default: return;
  }
}

}  // namespace

void Quest::OnCreate() {
  Button->OnClick.Add(this, &Quest::OnTap);
  originPos = CanvasGroup->object->GetRect()->AnchoredPosition();
}

void Quest::ShowSavedQuest() {
  const Root& root = *Root::Instance();
  currQuestData = nullptr;
  const QuestData* row = root.GameData->GetTableDataByID<QuestData>(root.UserData->QuestID);
  // The table may have become shorter.
  if (!row) return SetNextQuest();
  UpdateQuest(*row, root.UserData->QuestProgress, row->Destination);
  UpdateReward(*row);
  CountWhatMustWait();
  CanvasGroup->Opacity = 1;
  Button->Interactable = true;
}

bool Quest::CanSetQuest(const QuestData& questData) {
  const Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  // Trips start in the town, and the player may have enough dragons before it opens.
  if (questData.QuestType == QuestType::DragonTrip)
    return user.Tutorial >= Tutorial::Lumbery && root.GetUnlockedDragonCount() >= TownTasks::DragonsForTrips;
  if (questData.QuestType == QuestType::UpgradeStat && IsTrainingOver()) return false;
  if (questData.IsOpenedQuest()) return true;
  const bool hasLevel = user.PlayerLevel >= questData.ActivateLevel;
  const bool hasStage = user.CurrentStage * std::int64_t(10) + user.CurrentSection >= questData.ActivateStage;
  if (questData.IsStageAndLevelQuest()) return hasLevel && hasStage;
  if (questData.IsStageQuest())
    return hasStage && !(IsLockedByServer(&RemoteData::DungeonLock) && DungeonOf(questData.QuestType) >= 0);
  return questData.IsLevelQuest() && hasLevel;
}

void Quest::SetNextQuest() {
  if (const QuestData* row = NextQuest()) InitQuest(row->ID);
}

void Quest::InitQuest(int QuestID) {
  const QuestData* row = Root::Instance()->GameData->GetTableDataByID<QuestData>(QuestID);
  if (!row) return;
  MakeCurrent(*row);
  Appear();
}

void Quest::MakeCurrent(const QuestData& questData) {
  UserData& user = *Root::Instance()->UserData;
  SaveManager::SetValue(user.QuestID, questData.ID, Topic);
  SaveManager::SetValue(user.QuestType, questData.QuestType, Topic);
  SaveManager::SetValue(user.QuestProgress, 0, Topic);
  UpdateReward(questData);
  UpdateQuest(questData, 0, questData.Destination);
  fade.Kill();
  CanvasGroup->Opacity = 0;
  Button->Interactable = false;
  Anim->Clear();
  Anim->ToRest();
  // The level that is asked for may have been reached long ago.
  if (LevelDungeonOf(questData.QuestType) >= 0) AddProgress(questData.QuestType, 1);
  CountWhatMustWait();
}

void Quest::Appear() {
  Anim->Set("on").OnEnd(this, [this] {
    Button->Interactable = true;
    fade = Tween::Fade(CanvasGroup, 1, 0.4f).RealTime();
  });
  Anim->Queue("idle", true);
}

void Quest::AddProgress(QuestType questType, int progress) {
  if (!currQuestData || currQuestData->QuestType != questType) return;
  UserData& user = *Root::Instance()->UserData;
  if (user.QuestProgress >= currQuestData->Destination) return;
  if (const int dungeon = LevelDungeonOf(questType);
      dungeon >= 0 && user.DungeonLevel.at(dungeon) < AskedLevel(dungeon))
    return;
  const int reached = ToInt(std::int64_t(user.QuestProgress) + progress);
  SaveManager::SetValue(user.QuestProgress, std::max(reached, LeastProgress(*currQuestData)), Topic);
  UpdateQuest(*currQuestData, user.QuestProgress, currQuestData->Destination);
  if (object->IsShownInTree()) Shake();
}

void Quest::CountWhatMustWait() {
  if (LeastProgress(*currQuestData) > Root::Instance()->UserData->QuestProgress)
    AddProgress(currQuestData->QuestType, 0);
}

void Quest::Shake() {
  shake.Kill();
  CanvasGroup->object->GetRect()->SetAnchoredPosition(originPos);
  shake = Tween::ShakePlace(CanvasGroup, 0.2f, {3, 3}, 10).RealTime();
}

void Quest::UpdateQuest(const QuestData& questData, int progress, int dest) {
  if (std::exchange(currQuestData, &questData) != &questData) SetTitle(questData);
  const bool isComplete = progress >= dest;
  GaugeAnim->SetShown(isComplete);
  QuestNotice->SetShown(isComplete);
  Progress->SetText(fmt::format("{}/{}", std::min(progress, dest), dest));
  ProgressionGauge->Fill = isComplete ? 1 : float(progress) / float(dest);
}

void Quest::SetTitle(const QuestData& questData) {
  const int dungeon = LevelDungeonOf(questData.QuestType);
  Title->SetText(Localized(questData.DescrKey, dungeon >= 0 ? AskedLevel(dungeon) : questData.Destination));
  DirectUI->SetShown(questData.Direct > 0);
}

void Quest::UpdateReward(const QuestData& questData) {
  Reward->Sprite = ItemIcon(questData.RewardKey);
  FrameAsItem(*Reward, questData.RewardKey);
  RewardCount->SetText(fmt::format("{}", questData.RewardCount));
}

void Quest::OnTap() {
  if (!currQuestData || !Button->Interactable) return;
  if (Root::Instance()->UserData->QuestProgress >= currQuestData->Destination) return AddReward(*currQuestData);
  LeadTo(currQuestData->QuestType);
}

void Quest::AddReward(const QuestData& questData) {
  Root& root = *Root::Instance();
  std::vector<ItemData> rewards;
  if (const auto* item = root.GameData->GetTableDataByID<ItemTableData>(questData.RewardKey))
    rewards.push_back(root.AddRewardByID(item->ItemType, ToInt(questData.RewardCount), Contents::QUEST_REWARD));
  if (const QuestData* next = NextQuest()) MakeCurrent(*next);
  ShowRewards(rewards, {this, [this] { Appear(); }});
}

}  // namespace kestrune
