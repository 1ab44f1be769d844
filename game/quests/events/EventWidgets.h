#pragma once

// What the windows of the roulette and of the spend event do alike.

namespace kestrune {

class Button;

// Shows the button of the day's free rubies until they are taken.
void OfferFreeRubies(Button& button, int claimsToday);
// Tells the chat that the player has got that dragon or card. Other reward keys are passed over.
void AnnouncePrize(int key);

}  // namespace kestrune
