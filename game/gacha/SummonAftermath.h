#pragma once

#include "game/growth/cards/CardCollection.h"

namespace kestrune {

// Brings the card tab, the notice dots and the fighting hero up to date with the cards of a batch.
void RefreshAfterSummon(CardKind kind);
// Leads a new player from the result window to where the cards are equipped, and ends the tutorial there.
void GuideAfterSummon(CardKind kind);
// The last step of such a guide: the battle goes on.
void EndGuidedSummon();

}  // namespace kestrune
