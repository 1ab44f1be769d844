#pragma once

#include <algorithm>
#include <array>
#include <vector>

#include "engine/base/Random.h"
#include "game/rules/GradeRolls.h"

namespace kestrune {

inline constexpr int SummonGrades = 8;
using GradeWeights = std::array<double, SummonGrades>;

// The rows that a draw may give, grouped by grade.
template <class Row>
class GradePool {
 public:
  explicit GradePool(const GradeWeights& weights) : weights(weights) {}

  void Add(const Row& row) {
    if (row.Grade < 0 || row.Grade >= SummonGrades) return;
    rows[row.Grade].push_back(row);
    usableWeights[row.Grade] = weights[row.Grade];
  }

  // Some grade has both a weight and a row.
  bool CanDraw() const {
    return std::ranges::any_of(usableWeights, [](double weight) { return weight >= 1; });
  }

  // One row of the rolled grade. A grade without rows is rolled again among those that have some. Needs CanDraw.
  const Row& Pick(int grade) const {
    if (rows.at(grade).empty()) grade = DrawGrade(usableWeights);
    return rows[grade].at(Random::Range(0, int(rows[grade].size())));
  }

 private:
  GradeWeights weights, usableWeights{};
  std::array<std::vector<Row>, SummonGrades> rows;
};

}  // namespace kestrune
