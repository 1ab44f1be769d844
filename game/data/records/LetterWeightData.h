#pragma once

#include <array>

#include "game/data/TableData.h"

namespace kestrune {

// The same as GradeWeightData, for the tables that name the grades E to SSS and take whole weights only.
struct LetterWeightData : TableData {
  COLUMN(1, int, E);
  COLUMN(2, int, D);
  COLUMN(3, int, C);
  COLUMN(4, int, B);
  COLUMN(5, int, A);
  COLUMN(6, int, S);
  COLUMN(7, int, SS);
  COLUMN(8, int, SSS);

  std::array<double, 8> Weights() const {
    return {double(E), double(D), double(C), double(B), double(A), double(S), double(SS), double(SSS)};
  }
};

}  // namespace kestrune
