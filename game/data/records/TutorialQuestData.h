#pragma once

#include <string_view>

#include "game/data/TableData.h"
#include "game/data/TableType.h"
#include "game/data/Tutorial.h"

namespace kestrune {

struct TutorialQuestData : TableData {
  static constexpr TableType Table = TableType::TutorialQuest;
  COLUMN(0, int, ID);
  COLUMN(1, enum Tutorial, Tutorial);
  COLUMN(2, int, NameKey);
  // Stage × 10 + section; 10000 and above: reached by player level instead.
  COLUMN(3, int, Stage);
  COLUMN(4, int, RewardKey);
  COLUMN(5, int, RewardCount);
  COLUMN(6, std::string_view, QuestIcon);
  COLUMN(7, int, PlayerLevel);

  bool IsStageTutorial() const { return Stage < 10000; }
  // As the screen numbers it: it counts the sections from 1.
  int ShownStage() const { return Stage + 1; }
};

}  // namespace kestrune
