#include "game/town/lumberyard/MiningField.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Camera.h"
#include "game/app/Root.h"
#include "game/app/pools/PoolManager.h"
#include "game/town/lumberyard/LumberPlayer.h"
#include "game/town/lumberyard/Lumberyard.h"

namespace kestrune {

REGISTER(FieldThing);
REGISTER(MiningField);

namespace {

constexpr float PickupSight = 15;
// Beyond the camera's view: for the crowns of trees, and for a camera that lags behind.
constexpr Vec2 SightMargin{3, 4};

int CellsBelow(float coordinate, int count) {
  return int(std::clamp(std::ceil((coordinate - FieldLayout::Origin) / FieldLayout::Spacing), 0.0f, float(count)));
}

}  // namespace

void FieldThing::Initialize(Ref<Lumberyard> newYard, int newCell) {
  yard = newYard;
  cell = newCell;
}

FieldCell& FieldThing::Cell() const {
  return yard->Field->Layout.cells.at(cell);
}

float FieldThing::DistanceToPlayer() const {
  return Distance(object->WorldPosition(), yard->Player()->object->WorldPosition());
}

bool FieldThing::IsNearPlayer() const {
  return DistanceToPlayer() <= yard->Player()->LumberArea;
}

bool FieldThing::IsFarFromPlayer() const {
  return DistanceToPlayer() >= PickupSight;
}

void FieldThing::Remove() {
  Cell().isTaken = true;
  yard->Field->Release(cell);
}

void MiningField::SetLayout(Ref<Lumberyard> newYard, FieldLayout layout) {
  ShowRange({});
  yard = newYard;
  Layout = std::move(layout);
  things.assign(Layout.cells.size(), {});
}

void MiningField::ShowAround(Vec2 position) {
  const Vec2 half = Root::Instance()->MainCam->View().Size() / 2 + SightMargin;
  const Vec2 min = position - half, max = position + half;
  ShowRange({CellsBelow(min.x, Layout.columns), CellsBelow(min.y, Layout.rows), CellsBelow(max.x, Layout.columns),
             CellsBelow(max.y, Layout.rows)});
}

void MiningField::ShowRange(Range range) {
  if (range == shown) return;
  const Range before = std::exchange(shown, range);
  for (int column = before.left; column < before.right; ++column)
    for (int row = before.bottom; row < before.top; ++row)
      if (!range.Contains(column, row)) Release(Layout.Index(column, row));
  for (int column = range.left; column < range.right; ++column)
    for (int row = range.bottom; row < range.top; ++row)
      if (!before.Contains(column, row)) Place(Layout.Index(column, row));
}

void MiningField::Place(int cell) {
  const FieldCell& content = Layout.cells[cell];
  const bool leavesRemains = content.kind == FieldCell::Tree || content.kind == FieldCell::Rock;
  if (content.isTaken && !leavesRemains) return;
  things[cell] = PoolManager::Instance()->GetObject<FieldThing>(ThingPrefabs.at(content.kind), object);
  things[cell]->object->SetLocalPosition(Layout.Position(cell));
  things[cell]->Initialize(yard, cell);
}

void MiningField::Release(int cell) {
  if (const Ref<FieldThing> thing = std::exchange(things.at(cell), {})) PoolManager::Instance()->Restore(thing->object);
}

}  // namespace kestrune
