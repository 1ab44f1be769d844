#pragma once

#include "game/app/Root.h"
#include "game/rules/PlayerFacts.h"

namespace kestrune {

// Takes the mark "new" off a content. False when it had none.
inline bool MarkVisited(std::string_view content) {
  Root& root = *Root::Instance();
  const bool wasNew = PlayerFacts::IsNew(*root.UserData, {content});
  if (wasNew) root.SetContentNew(content, false);
  return wasNew;
}

}  // namespace kestrune
