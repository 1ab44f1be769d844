#pragma once

#include <optional>
#include <string_view>

#include "engine/base/Setting.h"
#include "engine/scene/Event.h"
#include "game/gacha/GradePool.h"
#include "game/growth/cards/CardCollection.h"
#include "game/rules/Contents.h"

namespace kestrune {

class Image;
class Label;
class Root;
class UserData;

// A summon level, and the experience gathered in it.
struct SummonProgress {
  int Level = 1, Exp = 0;
};

// What sets the summons of skills, coworkers and relics apart.
struct SummonCategory {
  static constexpr int Skill = 0, Coworker = 1, Relic = 2, Count = 3;
  static const SummonCategory& At(int category);

  CardCollection Cards;
  std::string_view TicketIcon;
  int UserData::* TicketField;
  bool (Root::*AddTickets)(int, Contents, std::string_view, bool);
  Event<int> Root::* OnChangeTickets;
  int UserData::* LevelField;
  int UserData::* ExpField;
  // The source that is logged for the first batch button; those of the other buttons follow it.
  Contents FirstContents;
  // 1 when the player skips the reveal.
  Setting<int> SkipSetting;
  std::string_view AnalyticsPrefix;

  int Tickets() const;
  void AddQuestProgress(int count) const;

  SummonProgress Progress() const;
  int MaxLevel() const;
  // The experience that completes a level; nothing at the highest one.
  std::optional<int> ExpNeeded(int level) const;
  // The progress after `count` more cards.
  SummonProgress Advanced(SummonProgress from, int count) const;
  void AddExp(int count) const;
  void ShowExp(SummonProgress progress, Label& text, Image& gauge, std::string_view atMaxLevel) const;

  // What both the draw and the probability view read. Nothing for a level without a row.
  std::optional<GradeWeights> Weights(int level) const;
  int WeightLevels() const;
  // The cards that this player may draw at a level.
  GradePool<CardRow> Candidates(int level) const;
  // One card at the player's level, not yet granted.
  const CardRow& Draw(const GradePool<CardRow>& candidates) const;
};

}  // namespace kestrune
