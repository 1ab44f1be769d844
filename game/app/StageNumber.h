#pragma once

#include "game/app/Localized.h"

namespace kestrune {

// "STAGE 12"
inline std::string StageNumber(int number) {
  constexpr int StageText = 114001;
  return Localized(StageText, number);
}

}  // namespace kestrune
