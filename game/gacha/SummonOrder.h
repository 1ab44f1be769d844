#pragma once

#include <string_view>

#include "engine/scene/Event.h"

namespace kestrune {

class Button;
class Image;
class Label;

// The price of a batch: the tickets that the player holds, and rubies for the missing ones.
struct SummonPrice {
  SummonPrice(int ticketValue, int price, int rubyPerTicket);

  int Tickets, Rubies;

  bool HasRubies() const;
  // Fills a batch button, which turns gray when the rubies are short.
  void Show(Button& button, Image& icon, Label& text, std::string_view ticketIcon, std::string_view sprite,
            std::string_view graySprite) const;
};

// One batch of cards that the player has asked for.
struct SummonOrder {
  int Category;
  SummonPrice Price;
  int ButtonIdx, ItemCount;
  bool IsSkipAnim;

  // Summons, after a confirmation when rubies are needed and the player wants to be asked. The action follows a paid
  // summon.
  void Place(Action onSummoned) const;

 private:
  // Pays with both currencies or with none, and draws only what has been paid for.
  bool Summon() const;
};

}  // namespace kestrune
