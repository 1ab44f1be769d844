#pragma once

#include <array>

#include "game/data/TableData.h"

namespace kestrune {

// The weight of each grade in a draw.
struct GradeWeightData : TableData {
  COLUMN(1, double, Common);
  COLUMN(2, double, Magic);
  COLUMN(3, double, Fine);
  COLUMN(4, double, Rare);
  COLUMN(5, double, Superior);
  COLUMN(6, double, Epic);
  COLUMN(7, double, Legendary);
  COLUMN(8, double, Eternal);

  std::array<double, 8> Weights() const { return {Common, Magic, Fine, Rare, Superior, Epic, Legendary, Eternal}; }
};

}  // namespace kestrune
