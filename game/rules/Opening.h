#pragma once

#include <string>

#include "game/data/Tutorial.h"

namespace kestrune {

// The stage at which a step of the tutorial comes; -1 for none.
int GetTutorialStage(Tutorial step);

// What a content waits for: a step of the tutorial, a level of the player, or both.
struct Opening {
  Tutorial step = Tutorial::Start;
  int level = 0;

  // "Opens at stage 11", for a label. Empty when neither keeps the content shut.
  std::string Label() const;
  // The same as a sentence.
  std::string Message() const;
  // The same for a content that is known to be shut: if neither step nor level is the reason, the server keeps it shut.
  std::string Reason() const;
};

}  // namespace kestrune
