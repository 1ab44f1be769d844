#pragma once

#include "game/modes/deck/DeckEditor.h"

namespace kestrune {

// Edits the team of either raid.
class GuildSettingPopup : public DeckEditor {
  CONTENT(GuildSettingPopup);

 private:
  // After a copy no part follows the main team any more.
  void OnCopied(DeckPart) override;
};

}  // namespace kestrune
