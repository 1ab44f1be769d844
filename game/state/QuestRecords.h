#pragma once

#include "game/data/Tutorial.h"
#include "game/data/records/DailyQuestData.h"
#include "game/data/records/RouletteQuestData.h"
#include "game/data/records/WeeklyQuestData.h"

namespace kestrune {

// How far the player is with one quest. `ProgressValue` is what is saved; play counts in `Progress`.
template <class Type>
struct CountedQuest {
  Type type{};
  int ID = 0, ProgressValue = 0;
  bool GetReward = false;
  int Progress = 0;

  void InitInfo() { Progress = ProgressValue; }
  void SaveInfo() { ProgressValue = Progress; }
};

struct DailyQuest : CountedQuest<DailyQuestType> {};
struct WeeklyQuest : CountedQuest<WeeklyQuestType> {};
struct RouletteQuest : CountedQuest<RouletteQuestType> {};

// Here `Progress` is what is saved, and play counts in `ProgressValue`.
struct StepQuest {
  int ID = 0, Progress = 0;
  // 1 once it has been taken.
  int Reward = 0;
  int ProgressValue = 0;

  void InitInfo() { ProgressValue = Progress; }
  void SaveInfo() { Progress = ProgressValue; }
};

struct NewMapQuest : StepQuest {};
struct EventQuest : StepQuest {};

struct TutorialQuest {
  enum Tutorial tutorial = Tutorial::Start;
  int ID = 0;
  bool GetReward = false;
};

}  // namespace kestrune
