// What the player does moves the quests that ask for it.

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/EventQuestData.h"
#include "game/data/records/NewMapQuestData.h"
#include "game/hud/HUD.h"
#include "game/net/HttpRequest.h"
#include "game/net/RemoteData.h"
#include "game/rules/Dungeon.h"
#include "game/rules/EventRollovers.h"
#include "game/rules/OnScreen.h"
#include "game/rules/ReachedLevels.h"
#include "game/rules/TimeManager.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {

using Topic = UserData::DataType;

int Sum(int progress, int add) {
  return ToInt(std::int64_t(progress) + add);
}

// Every quest of that kind whose row `fits` gets what `next` makes of its progress, up to its destination. This runs at
// every kill: other kinds cost a comparison, and a finished quest marks nothing. True when any has moved.
template <class Row, class Quest, class Type, class Fits, class Next>
bool Move(Root& root, std::map<int, Quest>& quests, Type type, Topic topic, Fits fits, Next next) {
  bool hasMoved = false;
  for (auto& [id, quest] : quests) {
    if (quest.type != type) continue;
    const Row* row = root.GameData->TableDataDic<Row>().Find(quest.ID);
    if (!row || !fits(*row)) continue;
    const int progress = std::min(next(quest.Progress), row->Destination);
    if (progress == quest.Progress) continue;
    SaveManager::SetValue(quest.Progress, progress, topic);
    hasMoved = true;
  }
  return hasMoved;
}

constexpr auto AnyRow = [](const auto&) { return true; };

auto Adding(int add) {
  return [add](int progress) { return Sum(progress, add); };
}

// Events run from their start up to, but not including, their end.
bool IsWithin(const Root& root, std::string_view start, std::string_view end, std::int64_t closedBeforeEnd = 0) {
  const std::int64_t now = root.TimeManager->NowTime;
  return TimeManager::ConvertKoreanDateToUnix(start) <= now &&
         now < TimeManager::ConvertKoreanDateToUnix(end) - closedBeforeEnd;
}

bool CanAttendEvents(const Root& root) {
  return !root.PlayfromDefaultChannel && !root.HttpRequest->IsDefaultChannel();
}

}  // namespace

void Root::AddDailyQuestProgress(DailyQuestType type, int add) {
  if (!Move<DailyQuestData>(*this, UserData->DailyQuestDic, type, Topic::DailyQuest, AnyRow, Adding(add))) return;
  HUD->CheckDailyQuestNotice();
  OnScreen::RefreshDailyQuests();
}

void Root::MoveWeeklyQuests(WeeklyQuestType type, const std::function<int(int)>& next) {
  const auto isUnlocked = [this](const WeeklyQuestData& row) { return row.Day <= UserData->WeeklyQuestDay; };
  if (!Move<WeeklyQuestData>(*this, UserData->WeeklyQuestDic, type, Topic::WeeklyQuest, isUnlocked, next)) return;
  HUD->CheckWeeklyQuestNotice();
  OnScreen::RefreshWeeklyQuests();
}
void Root::AddWeeklyQuestProgress(WeeklyQuestType type, int add) {
  MoveWeeklyQuests(type, Adding(add));
}
void Root::SetWeeklyQuestProgress(WeeklyQuestType type, int value) {
  MoveWeeklyQuests(type, [value](int) { return value; });
}

void CountReachedLevels() {
  Root& root = *Root::Instance();
  root.SetWeeklyQuestProgress(WeeklyQuestType::CharacterLevel, root.UserData->PlayerLevel);
  root.SetWeeklyQuestProgress(WeeklyQuestType::BoxLevel, root.UserData->BoxLevel);
  for (int dungeon = 0; dungeon < Dungeon::Count; ++dungeon) Dungeon(dungeon).CountLevel();
}

void Root::AddWeeklyAllClearedProgress(int day, int add) {
  const auto isOfDay = [day](const WeeklyQuestData& row) { return row.Day == day; };
  Move<WeeklyQuestData>(*this, UserData->WeeklyQuestDic, WeeklyQuestType::AllClear, Topic::WeeklyQuest, isOfDay,
                        Adding(add));
  HUD->CheckWeeklyQuestNotice();
  OnScreen::RefreshWeeklyQuests();
}

void Root::AddRouletteQuestProgress(RouletteQuestType type, int add) {
  if (!CanAttendRouletteEvent() ||
      !Move<RouletteQuestData>(*this, UserData->RouletteQuestDic, type, Topic::RouletteQuest, AnyRow, Adding(add)))
    return;
  HUD->CheckRouletteNotice();
  OnScreen::RefreshRouletteQuests();
}

void Root::SetNewMapQuestProgress(NewMapQuestType type, int value) {
  for (auto& quest : UserData->NewMapQuest) {
    const auto* row = GameData->TableDataDic<NewMapQuestData>().Find(quest.ID);
    if (row && row->Type == type)
      SaveManager::SetValue(quest.ProgressValue, std::min(value, row->Destination), Topic::Quest);
  }
  HUD->CheckNewMapQuestNotice();
  OnScreen::RefreshNewMapQuests();
}

void Root::InitNewMapQuestProgress() {
  const auto& user = *UserData;
  SetNewMapQuestProgress(NewMapQuestType::Stage, user.MaxStage);
  SetNewMapQuestProgress(NewMapQuestType::BoxLevel, user.BoxLevel);
  SetNewMapQuestProgress(NewMapQuestType::SkillGachaLevel, user.SkillGachaLevel);
  SetNewMapQuestProgress(NewMapQuestType::CoworkerGachaLevel, user.CoworkerGachaLevel);
  SetNewMapQuestProgress(NewMapQuestType::DragonSwordLevel, user.DragonSwordLevel);
  SetNewMapQuestProgress(NewMapQuestType::DragonLevel, user.DragonLevel);
  for (int dungeon = 0; dungeon < int(user.DungeonLevel.size()); ++dungeon)
    SetNewMapQuestProgress(NewMapQuestType(int(NewMapQuestType::DungeonLevel1) + dungeon), user.DungeonLevel[dungeon]);
}

void Root::AddEventQuestProgress(int type, int add) {
  if (!HUD->ConsumeEventButton || !HUD->ConsumeEventButton->object->IsShown() || !CanAttendConsumeEvent() ||
      type != RemoteData->ConsumeEvent())
    return;
  SaveManager::SetValue(UserData->EventProgress, Sum(UserData->EventProgress, add), Topic::EventQuest);
  HttpRequest->UpdateConsumeEventRank();
  for (auto& quest : UserData->EventQuest) {
    const auto* row = GameData->TableDataDic<EventQuestData>().Find(quest.ID);
    if (row && row->Type == type && row->Step == UserData->EventStep)
      SaveManager::SetValue(quest.ProgressValue, std::min(Sum(quest.ProgressValue, add), row->Dest), Topic::EventQuest);
  }
  HUD->CheckConsumeEventQuestNotice();
  OnScreen::RefreshSpendEvent();
}

bool Root::CanAttendConsumeEvent() const {
  const auto& event = RemoteData->CurrentConsumeEvent;
  return CanAttendEvents(*this) && event && !IsWeeklyRankResetTime() &&
         IsWithin(*this, event->StartTime, event->EndTime, EventRollovers::ClosedBeforeEnd);
}

bool Root::CanAttendTotalSpend() const {
  const auto& event = RemoteData->CurrentTotalSpendEvent;
  return CanAttendEvents(*this) && event &&
         IsWithin(*this, event->StartTime, event->EndTime, EventRollovers::ClosedBeforeEnd);
}

bool Root::CanAttendRouletteEvent() const {
  return CanAttendEvents(*this) &&
         IsWithin(*this, RemoteData->RouletteEventStartTime, RemoteData->RouletteEventEndTime);
}

bool Root::CanClearEventQuestStep(int step) const {
  if (step != UserData->EventStep) return false;
  int quests = 0, claimed = 0;
  for (const auto& quest : UserData->EventQuest) {
    const auto* row = GameData->TableDataDic<EventQuestData>().Find(quest.ID);
    if (!row || row->Type != RemoteData->ConsumeEvent() || row->Step != step) continue;
    ++quests;
    claimed += quest.Reward;
  }
  return quests > 0 && claimed == quests;
}

}  // namespace kestrune
