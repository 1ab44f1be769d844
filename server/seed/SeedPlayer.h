#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "game/state/documents/JsonForms.h"

namespace kestrune {

// What a made-up player's game has sent. The build lets the game play them and leaves the list beside the content.
struct SeedPlayer {
  static constexpr std::string_view File = "seed.json";
  // The moment at which all of them were last played: noon on a Wednesday in Korea.
  static constexpr std::int64_t Played = 1736910000;

  std::string player, nickname;
  // Rivals are met on all channels and cannot be played.
  bool isRival = false;
  // By the names of their tables.
  std::map<std::string, std::string> documents{};
  std::map<int, std::int64_t> assets{};
  // Header and body.
  std::map<std::string, std::array<std::string, 2>> decks{};
  std::map<std::string, double> scores{};

  static const std::vector<SeedPlayer>& All();
};

void VisitMembers(RecordOf<SeedPlayer> auto& seed, auto visit) {
  visit("player", seed.player);
  visit("nickname", seed.nickname);
  visit("isRival", seed.isRival);
  visit("documents", seed.documents);
  visit("assets", seed.assets);
  visit("decks", seed.decks);
  visit("scores", seed.scores);
}

}  // namespace kestrune
