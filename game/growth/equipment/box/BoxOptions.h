#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace kestrune {

struct BoxLevelData;

// One of the two lists of options for opening boxes, whose rows unlock with the box level. The device remembers which
// rows the player has not seen yet; the first row is never new.
struct BoxOptions {
  std::string_view newFlagPrefix;
  // The box level that unlocks each row.
  std::vector<int> (*UnlockLevels)();

  bool IsNew(int row) const;
  bool HasNew() const;
  void MarkUnlockedAt(int boxLevel) const;
  void ClearNew() const;
};

// How many boxes are opened at a time, and the lowest grade that is kept.
extern const BoxOptions CountOptions, GradeOptions;

int MaxBoxLevel();
// In percent; 0 for a grade that does not exist.
double GetPercentByGrade(int grade, const BoxLevelData& data);
// "1.2500%". Levels beyond the table read as its last.
std::string GradeChanceText(int grade, int boxLevel);

}  // namespace kestrune
