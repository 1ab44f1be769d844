#pragma once

#include <string>
#include <vector>

namespace kestrune {

// A player made up from one number, its strength from 0 to 1, with the documents that this player's client would send.
class Hero {
 public:
  Hero(std::string nickname, double strength, int variety);

  std::string nickname;
  int level, heroClass, promotion, stage, section, dragon, power;
  double attack, health, defence;
  std::vector<int> skills, coworkers;
  int profileIcon = 0;

  // The save table "player_data".
  std::string WriteProfile() const;
  // The save tables "skill_collect" and "Quibol_collect" have the same form.
  std::string WriteCards(const std::vector<int>& cards) const;
  std::string WriteDeck(std::string_view deckName) const;
};

}  // namespace kestrune
