#include "game/guild/raid/GuildSettingPopup.h"

namespace kestrune {

REGISTER(GuildSettingPopup);

void GuildSettingPopup::OnCopied(DeckPart) {
  for (const DeckPart part : {DeckPart::Skills, DeckPart::Coworkers, DeckPart::Dragon}) deck.MarkEdited(part);
}

}  // namespace kestrune
