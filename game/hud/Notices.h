#pragma once

#include <initializer_list>

namespace kestrune {

// The notice dots of the main screen, each named like its HUD::Check...Notice.
enum class Notice {
  Hero,
  Dragon,
  DragonRelic,
  EquipmentBox,
  EquipmentStepUp,
  Summon,
  Shop,
  Pass,
  Fund,
  Membership,
  TotalSpend,
  FirstBuyChar,
  DailyQuest,
  WeeklyQuest,
  NewMapQuest,
  TutorialQuest,
  Roulette,
  ConsumeEventQuest,
  Dungeon,
  Tower,
  WorldBoss,
  StageRankRuby,
  Town,
  Guild,
  Mail,
  Update,
  NewProfile
};

// Works these dots out anew, most of them once, at the end of the frame.
void CheckNotices(std::initializer_list<Notice> notices);

}  // namespace kestrune
