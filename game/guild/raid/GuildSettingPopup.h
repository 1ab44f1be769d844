#pragma once

#include "game/modes/deck/DeckEditor.h"

namespace kestrune {

// Edits the team of either raid.
class GuildSettingPopup : public DeckEditor {
  CONTENT(GuildSettingPopup);

 private:
  // After a copy, later changes of the main team reach no part of this team.
  void OnCopied(DeckPart) override;
};

}  // namespace kestrune
