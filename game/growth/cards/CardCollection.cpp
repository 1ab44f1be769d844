#include "game/growth/cards/CardCollection.h"

#include <algorithm>
#include <array>

#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/StageNumber.h"
#include "game/app/Texts.h"
#include "game/app/loaders/SkeletonLoader.h"
#include "game/data/GameData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/CharacterResourceData.h"
#include "game/data/records/CoworkerData.h"
#include "game/data/records/DragonRelicData.h"
#include "game/data/records/HeroSkillData.h"
#include "game/rules/Opening.h"
#include "game/state/SaveManager.h"
#include "game/ui/Widgets.h"

namespace kestrune {

namespace {

using Topic = UserData::DataType;

constexpr std::array SkillSlotSteps = {Tutorial::SkillSlot1, Tutorial::SkillSlot2, Tutorial::SkillSlot3,
                                       Tutorial::SkillSlot4};
constexpr std::array CoworkerSlotSteps = {Tutorial::PetSlot1, Tutorial::PetSlot2};
constexpr std::array RelicSlotLevels = {0, 0, 15, 30, 45, 60};

UserData& User() {
  return *Root::Instance()->UserData;
}
const GameData& Tables() {
  return *Root::Instance()->GameData;
}

CardRow ToCardRow(const HeroSkillData& row) {
  return {row.ID, row.Grade, row.NameKey, row.SkillIcon, row.SortID, row.EventSkill != -1, row.ConditionLevel};
}

CardRow ToCardRow(const CoworkerData& row) {
  const auto* character = Tables().GetTableDataByID<CharacterData>(row.CharacterKey);
  const auto* looks = Tables().GetTableDataByID<CharacterResourceData>(row.CharacterKey);
  return {.ID = row.ID,
          .Grade = row.Grade,
          .NameKey = character ? character->NameKey : 0,
          .Icon = looks ? looks->Icon : "",
          .SortID = row.SortID,
          .IsEvent = row.EventChar != -1,
          .CharacterKey = row.CharacterKey};
}

CardRow ToCardRow(const DragonRelicData& row) {
  return {row.ID, row.Grade, row.NameKey, row.Icon, row.ID};
}

// Runs `call` with the table of a kind of card and the player's cards of that kind.
template <class Call>
auto Visit(CardKind kind, Call call) {
  if (kind == CardKind::Skill) return call(Tables().TableDataDic<HeroSkillData>(), User().HeroSkillDic);
  if (kind == CardKind::Coworker) return call(Tables().TableDataDic<CoworkerData>(), User().CoworkerDic);
  return call(Tables().TableDataDic<DragonRelicData>(), User().DragonRelicDic);
}

// The steps that open the slots of skills and coworkers after the first.
std::span<const Tutorial> SlotSteps(CardKind kind) {
  if (kind == CardKind::Skill) return SkillSlotSteps;
  return CoworkerSlotSteps;
}

}  // namespace

std::vector<CardRow> CardCollection::Rows() const {
  return Visit(Kind, [](auto table, auto&) {
    std::vector<CardRow> rows;
    rows.reserve(table.size());
    for (const auto& row : table) rows.push_back(ToCardRow(row));
    return rows;
  });
}

std::vector<CardRow> CardCollection::RowsInListOrder() const {
  std::vector<CardRow> rows = Rows();
  std::ranges::sort(rows, {}, [](const CardRow& row) { return std::pair(row.SortID, row.ID); });
  return rows;
}

std::optional<CardRow> CardCollection::Row(int id) const {
  return Visit(Kind, [id](auto table, auto&) {
    const auto* row = table.Find(id);
    return row ? std::optional(ToCardRow(*row)) : std::nullopt;
  });
}

Ref<Sprite> CardCollection::Frame(std::optional<int> grade) const {
  if (Kind != CardKind::Relic) return GradeFrame(grade.value_or(0));
  return grade ? RoundFrame(*grade) : Sprite::Find("ui_artifact_box");
}

Card* CardCollection::Find(int id) const {
  return Visit(Kind, [id](auto, auto& owned) -> Card* {
    const auto found = owned.find(id);
    return found == owned.end() ? nullptr : &found->second;
  });
}

const Card* CardCollection::Owned(int id) const {
  return Find(id);
}

std::vector<CardRow> CardCollection::OwnedBestFirst() const {
  std::vector<CardRow> rows = Rows();
  std::erase_if(rows, [this](const CardRow& row) { return !Owned(row.ID); });
  std::ranges::sort(rows, {},
                    [this](const CardRow& row) { return std::tuple(-row.Grade, -Owned(row.ID)->LV, row.SortID); });
  return rows;
}

int CardCollection::HighestOwnedGrade() const {
  return Visit(Kind, [](auto table, auto& owned) {
    int highest = 0;
    for (const auto& [id, card] : owned)
      if (const auto* row = table.Find(id)) highest = std::max(highest, row->Grade);
    return highest;
  });
}

void CardCollection::Grant(int id) const {
  Root& root = *Root::Instance();
  if (Kind == CardKind::Skill) return root.AddHeroSkillCard(id);
  if (Kind == CardKind::Coworker) return root.AddCoworkerCard(id);
  root.AddDragonRelicCard(id);
}

bool CardCollection::CanLevelUp(int id) const {
  const Card* card = Owned(id);
  return card && card->Exp >= card->GetLeveUpExp();
}

void CardCollection::LevelUp(int id) const {
  constexpr Topic topics[] = {Topic::HeroSkill, Topic::Coworker, Topic::DragonRelic};
  for (Card* card = Find(id); CanLevelUp(id);) {
    SaveManager::SetEncrypted(card->Exp, card->Exp - card->GetLeveUpExp(), topics[int(Kind)]);
    SaveManager::SetEncrypted(card->LV, card->LV + 1, topics[int(Kind)]);
  }
}

std::vector<int>& CardCollection::Slots() const {
  if (Kind == CardKind::Skill) return User().HeroSkillList;
  return Kind == CardKind::Coworker ? User().CoworkerList : User().DragonRelicList;
}

const std::vector<int>& CardCollection::Equipped() const {
  return Slots();
}

bool CardCollection::IsEquipped(int id) const {
  return std::ranges::count(Slots(), id) > 0;
}

bool CardCollection::IsSlotLocked(int slot) const {
  if (Kind == CardKind::Relic) return User().DragonLevel < RelicSlotLevel(slot);
  const auto steps = SlotSteps(Kind);
  return slot > 0 && (slot > std::ssize(steps) || User().Tutorial < steps[slot - 1]);
}

std::string CardCollection::SlotOpening(int slot) const {
  if (Kind == CardKind::Relic) return FormatText("Lv.{0}", RelicSlotLevel(slot));
  const auto steps = SlotSteps(Kind);
  return slot > 0 && slot <= std::ssize(steps) ? StageNumber(GetTutorialStage(steps[slot - 1])) : "";
}

void CardCollection::SetSlot(int slot, int id) const {
  SaveManager::SetListIdx(Slots(), slot, id, Topic::Property);
}

std::string_view CardGradeName(int grade) {
  return LocalizedText(Texts::CardGrades + grade);
}

void ShowCardExp(const Card* card, Label& text, Image& gauge) {
  const int exp = card ? card->Exp : 0, need = card ? card->GetLeveUpExp() : 0;
  text.SetText(FormatText("{0}/{1}", exp, need));
  gauge.Fill = need > 0 ? std::min(float(exp) / float(need), 1.0f) : 0;
}

Ref<SkeletonData> CharacterFigure(int characterKey) {
  const auto* looks = Tables().GetTableDataByID<CharacterResourceData>(characterKey);
  return looks ? Root::Instance()->SkeletonLoader->GetSkeletonData(looks->SkeletonID) : nullptr;
}

int RelicSlotLevel(int slot) {
  return std::size_t(slot) < RelicSlotLevels.size() ? RelicSlotLevels[slot] : 0;
}

}  // namespace kestrune
