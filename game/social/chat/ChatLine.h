#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace kestrune {

// A received message as it may be shown: bounded, filtered, and in the player's language.
struct ChatLine {
  enum Type { World = 0, Guild = 1, Notice = 2, Broadcast = 3 };

  Type type = World;
  std::string accountId{}, nick{}, face{}, text{};
  std::optional<int> level{};

  // Nothing for a message that cannot be read, is of an unknown type or has nothing to show.
  static std::optional<ChatLine> Read(std::string_view envelope);
  bool IsFromBlockedPlayer() const;
};

}  // namespace kestrune
