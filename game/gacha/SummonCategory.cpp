#include "game/gacha/SummonCategory.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/DailyQuestData.h"
#include "game/data/records/DragonRelicGachaData.h"
#include "game/data/records/GachaExpData.h"
#include "game/data/records/GachaLevelData.h"
#include "game/data/records/NewMapQuestData.h"
#include "game/data/records/RelicGachaExpData.h"
#include "game/data/records/RouletteQuestData.h"
#include "game/data/records/WeeklyQuestData.h"
#include "game/hud/HUD.h"
#include "game/hud/Notices.h"
#include "game/quests/Quest.h"
#include "game/state/SaveManager.h"

namespace kestrune {

namespace {

constexpr std::array<SummonCategory, SummonCategory::Count> Categories = {{
    {CardCollection(CardKind::Skill),
     "icon_skill_ticket",
     &UserData::SkillTicket,
     &Root::AddSkillTicket,
     &Root::OnChangeSkillTicket,
     &UserData::SkillGachaLevel,
     &UserData::SkillGachaExp,
     Contents::SUMMON_SKILL_1,
     {"SkipAniSkill"},
     "summon_skill_"},
    {CardCollection(CardKind::Coworker),
     "icon_coworker_ticket",
     &UserData::CoworkerTicket,
     &Root::AddCoworkerTicket,
     &Root::OnChangeCoworkerTicket,
     &UserData::CoworkerGachaLevel,
     &UserData::CoworkerGachaExp,
     Contents::SUMMON_COWORKER_1,
     {"SkipAniCoworker"},
     "summon_coworker_"},
    {CardCollection(CardKind::Relic),
     "icon_artifact_ticket",
     &UserData::RelicTicket,
     &Root::AddRelicTicket,
     &Root::OnChangeRelicTicket,
     &UserData::RelicGachaLevel,
     &UserData::RelicGachaExp,
     Contents::SUMMON_RELIC_1,
     {"SkipAniRelic"},
     "summon_relic_"},
}};

UserData& User() {
  return *Root::Instance()->UserData;
}

// Runs `call` with the experience table and the weight table of a kind of card.
template <class Call>
auto WithTables(CardKind kind, Call call) {
  const GameData& tables = *Root::Instance()->GameData;
  if (kind == CardKind::Relic)
    return call(tables.TableDataDic<RelicGachaExpData>(), tables.TableDataDic<DragonRelicGachaData>());
  return call(tables.TableDataDic<GachaExpData>(), tables.TableDataDic<GachaLevelData>());
}

template <class Type>
Type TicketQuest(CardKind kind) {
  if (kind == CardKind::Skill) return Type::UseSkillTicket;
  return kind == CardKind::Coworker ? Type::UseCoworkerTicket : Type::UseRelicTicket;
}

}  // namespace

const SummonCategory& SummonCategory::At(int category) {
  return Categories.at(category);
}

int SummonCategory::Tickets() const {
  return User().*TicketField;
}

void SummonCategory::AddQuestProgress(int count) const {
  Root& root = *Root::Instance();
  root.HUD->Quest->AddProgress(TicketQuest<QuestType>(Cards.Kind), count);
  root.AddDailyQuestProgress(TicketQuest<DailyQuestType>(Cards.Kind), count);
  root.AddWeeklyQuestProgress(TicketQuest<WeeklyQuestType>(Cards.Kind), count);
  root.AddRouletteQuestProgress(TicketQuest<RouletteQuestType>(Cards.Kind), count);
}

SummonProgress SummonCategory::Progress() const {
  return {User().*LevelField, User().*ExpField};
}

int SummonCategory::MaxLevel() const {
  return WithTables(Cards.Kind, [](auto exp, auto) { return exp.size(); });
}

std::optional<int> SummonCategory::ExpNeeded(int level) const {
  return WithTables(Cards.Kind, [level](auto exp, auto) {
    const auto* row = level < exp.size() ? exp.Find(level) : nullptr;
    return row ? std::optional(row->Exp) : std::nullopt;
  });
}

SummonProgress SummonCategory::Advanced(SummonProgress from, int count) const {
  std::optional<int> need = ExpNeeded(from.Level);
  if (need) from.Exp = int(std::min<std::int64_t>(std::int64_t(from.Exp) + count, INT_MAX));
  for (; need && from.Exp >= *need; need = ExpNeeded(++from.Level)) from.Exp -= *need;
  return from;
}

void SummonCategory::AddExp(int count) const {
  const SummonProgress before = Progress(), after = Advanced(before, count);
  SaveManager::SetEncrypted(User().*ExpField, after.Exp, UserData::DataType::UserInfo);
  SaveManager::SetEncrypted(User().*LevelField, after.Level, UserData::DataType::UserInfo);
  if (after.Level == before.Level || Cards.Kind == CardKind::Relic) return;
  CheckNotices({Notice::Pass});
  const bool isSkill = Cards.Kind == CardKind::Skill;
  Root::Instance()->SetNewMapQuestProgress(
      isSkill ? NewMapQuestType::SkillGachaLevel : NewMapQuestType::CoworkerGachaLevel, after.Level);
}

void SummonCategory::ShowExp(SummonProgress progress, Label& text, Image& gauge, std::string_view atMaxLevel) const {
  const std::optional<int> need = ExpNeeded(progress.Level);
  text.SetText(need ? FormatText("{0}/{1}", progress.Exp, *need) : atMaxLevel);
  gauge.Fill = need > 0 ? float(progress.Exp) / float(*need) : 0;
}

std::optional<GradeWeights> SummonCategory::Weights(int level) const {
  return WithTables(Cards.Kind, [level](auto, auto weights) {
    const auto* row = weights.Find(level);
    return row ? std::optional(row->Weights()) : std::nullopt;
  });
}

int SummonCategory::WeightLevels() const {
  return WithTables(Cards.Kind, [](auto, auto weights) { return weights.size(); });
}

GradePool<CardRow> SummonCategory::Candidates(int level) const {
  GradePool<CardRow> pool(Weights(level).value_or(GradeWeights{}));
  for (const CardRow& row : Cards.Rows())
    if (row.ConditionLevel <= level && (!row.IsEvent || Cards.Owned(row.ID))) pool.Add(row);
  return pool;
}

const CardRow& SummonCategory::Draw(const GradePool<CardRow>& candidates) const {
  const Root& root = *Root::Instance();
  return candidates.Pick(Cards.Kind == CardKind::Relic ? root.GetRandomDragonRelicGrade()
                                                       : root.GetRandomGachaGrade(Progress().Level));
}

}  // namespace kestrune
