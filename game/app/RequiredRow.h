#pragma once

#include <fmt/format.h>

#include <stdexcept>

#include "game/app/Root.h"
#include "game/data/GameData.h"

namespace kestrune {

// A row without which a battle cannot go on; a missing one ends the call with an error.
template <class Row>
const Row& RequiredRow(int id) {
  const Row* row = Root::Instance()->GameData->GetTableDataByID<Row>(id);
  if (!row) throw std::out_of_range(fmt::format("table {} has no row {}", int(Row::Table), id));
  return *row;
}

}  // namespace kestrune
