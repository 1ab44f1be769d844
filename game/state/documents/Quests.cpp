#include "game/state/Records.h"
#include "game/state/TableFit.h"
#include "game/state/documents/KeyDocument.h"
#include "game/state/documents/Topics.h"

namespace kestrune {
namespace {

using enum DocumentKey::Form;

const DocumentKey questKeys[] = {
    KEY(0, QuestID),
    KEY(1, QuestType),
    KEY(2, QuestProgress),
    KEY(3, Tutorial),
    KEY(4, TutorialQuestDic, Quoted),
    KEY(5, NewMapQuest, Quoted),
};

const DocumentKey dailyKeys[] = {
    KEY(0, DailyQuestPointRewardGet, Quoted | Fixed),
    KEY(1, DailyQuestDic, Quoted),
};

const DocumentKey weeklyKeys[] = {
    KEY(0, WeeklyQuestDay),
    KEY(1, WeeklyQuestDic, Quoted),
};

const DocumentKey rouletteKeys[] = {
    KEY(0, RouletteQuestDic, Quoted), KEY(2, RouletteRewardGet, Quoted | Fixed),
    KEY(1, RoulettePlayCount),        KEY(3, RouletteStep),
    KEY(4, RouletteEndDate, Time),    KEY(5, RouletteStartDate, Time),
};

const DocumentKey eventKeys[] = {
    KEY(0, EventStep),
    KEY(4, EventProgress),
    KEY(2, EndDate, Time),
    KEY(3, EventQuest, Quoted),
};

}  // namespace

void GetSaveQuestDic(UserData& state, JsonWriter& json) {
  SaveEach(state.NewMapQuest);
  WriteKeys(questKeys, state, json);
}

void SetQuestData(UserData& state, const Json& document) {
  ReadKeys(questKeys, document, state);
  // Nothing takes rune tickets, so this quest could never be finished.
  if (state.QuestType == QuestType::UseSwordRuneTicket) {
    state.QuestType = QuestType::UseSkill;
    state.QuestProgress = 0;
  }
  FitQuests(state);
}

void GetSaveDailyQuestDic(UserData& state, JsonWriter& json) {
  SaveEach(state.DailyQuestDic);
  WriteKeys(dailyKeys, state, json);
}

void SetDailyQuestData(UserData& state, const Json& document) {
  ReadKeys(dailyKeys, document, state);
  FitDailyQuests(state);
}

void GetSaveWeeklyQuestDic(UserData& state, JsonWriter& json) {
  SaveEach(state.WeeklyQuestDic);
  WriteKeys(weeklyKeys, state, json);
}

void SetWeeklyQuestData(UserData& state, const Json& document) {
  ReadKeys(weeklyKeys, document, state);
  FitWeeklyQuests(state);
}

void GetSaveRouletteQuestDic(UserData& state, JsonWriter& json) {
  SaveEach(state.RouletteQuestDic);
  WriteKeys(rouletteKeys, state, json);
}

void SetRouletteQuestData(UserData& state, const Json& document) {
  ReadKeys(rouletteKeys, document, state);
  FitRouletteQuests(state);
}

void GetSaveEventQuestDic(UserData& state, JsonWriter& json) {
  SaveEach(state.EventQuest);
  WriteKeys(eventKeys, state, json);
}

void SetEventQuestData(UserData& state, const Json& document) {
  ReadKeys(eventKeys, document, state);
  InitEach(state.EventQuest);
}

}  // namespace kestrune
