#pragma once

#include "game/growth/training/TrainingRow.h"

namespace kestrune {

// The hero's trained attack, hit points or defence.
class TrainingItems : public TrainingRow {
  CONTENT(TrainingItems);
};

}  // namespace kestrune
