#include "game/quests/events/RouletteBoard.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "engine/base/TextFormat.h"
#include "engine/scene/Time.h"
#include "engine/ui/Label.h"
#include "game/app/RequiredRow.h"
#include "game/app/SFXManager.h"
#include "game/data/records/ItemTableData.h"
#include "game/data/records/RouletteData.h"
#include "game/growth/hero/CustomizeCharacter.h"
#include "game/quests/events/RouletteItem.h"
#include "game/state/SaveManager.h"

namespace kestrune {

REGISTER(RouletteBoard);

namespace {

constexpr int LongestMove = 12;
constexpr double StepSeconds = 0.05;
// As a share of the way to the next cell.
constexpr float HopHeight = 0.3f;

int CellCount() {
  return std::max(int(Root::Instance()->GameData->TableDataDic<RouletteData>().size()), 1);
}

// A saved step may come from a larger board.
int PieceStep() {
  return std::max(Root::Instance()->UserData->RouletteStep, 0) % CellCount();
}

}  // namespace

RouletteRolls RouletteRolls::Settle(int count) {
  Root& root = *Root::Instance();
  RouletteRolls rolls;
  rolls.startStep = PieceStep();
  for (int roll = 0; roll < count; ++roll) {
    const int move = rolls.moveCounts.emplace_back(Random::Between(1, LongestMove));
    const int step = rolls.rewardSteps.emplace_back((PieceStep() + move) % CellCount());
    SaveManager::SetValue(root.UserData->RouletteStep, step, UserData::DataType::RouletteQuest);
    const RouletteData& cell = RequiredRow<RouletteData>(step);
    rolls.itemDatas.push_back(root.AddRewardByID(RequiredRow<ItemTableData>(cell.ItemKey).ItemType, cell.CountValue,
                                                 Contents::ROULETTE_ROLL));
  }
  SaveManager::SaveSoon();
  return rolls;
}

RouletteItem& RouletteBoard::Cell(int step) const {
  return *RouletteItem.at(step % CellCount());
}

void RouletteBoard::DressPiece() {
  for (const Ref<CustomizeCharacter>& piece : {MoveCharacter, Hopper}) piece->SetCustomAttachment(WornCostumes());
}

void RouletteBoard::InitRoulette() {
  for (int step = 0; step < CellCount(); ++step) Cell(step).Initalize(RequiredRow<RouletteData>(step));
  Cell(PieceStep()).DeactivateItem();
  MoveCharacter->object->Show();
  MoveCharacter->object->SetWorldPosition(Cell(PieceStep()).object->WorldPosition());
  Hopper->object->Hide();
  MoveCount->SetText("?");
}

Routine RouletteBoard::Play(RouletteRolls rolls) {
  int step = rolls.startStep;
  MoveCharacter->object->Hide();
  Hopper->object->Show();
  Hopper->object->SetWorldPosition(Cell(step).object->WorldPosition());
  for (const auto& cell : RouletteItem) cell->ActivateItem();
  co_await RealSeconds{0.3f};

  for (const int moves : rolls.moveCounts) {
    MoveCount->SetText(NumberText(moves));
    for (const auto& cell : RouletteItem) cell->DeactivateMoveFx();
    co_await Hop(step, moves);
    step += moves;
    Cell(step).ActivateSelectedFx();
    co_await RealSeconds{0.2f};
    Cell(step).ActivateBoomFx();
    SFXManager::Instance()->PlaySFX("RoulettePosFix", 1.5f, true);
    co_await RealSeconds{0.8f};
  }
}

// The hops are timed by the clock, so that slow frames do not lengthen them.
Routine RouletteBoard::Hop(int from, int moves) {
  const double start = Time::RealNow();
  Cell(from).ActivateMoveFx();
  for (int made = 0; made < moves;) {
    co_await NextFrame{};
    const float way = std::min(float((Time::RealNow() - start) / StepSeconds), float(moves));
    if (int(way) > made) {
      Cell(from + made).DeactivateMoveFx();
      made = int(way);
      Cell(from + made).ActivateMoveFx();
    }
    const Vec3 left = Cell(from + made).object->WorldPosition(), next = Cell(from + made + 1).object->WorldPosition();
    const float share = way - float(made), lift = 4 * share * (1 - share) * HopHeight * (next - left).Length();
    Hopper->object->SetWorldPosition(Lerp(left, next, share) + Vec3(0, lift));
  }
}

void RouletteBoard::MarkLandings(const RouletteRolls& rolls) {
  Hopper->object->Hide();
  for (const int step : rolls.rewardSteps) Cell(step).ActivateSelectedFx();
}

}  // namespace kestrune
