#pragma once

#include <string>

namespace kestrune {

// What one player says in the chat.
struct ChatMessage {
  std::string id{}, nick;
  int lv = 0;
  // The name of the speaker's profile icon.
  std::string face;
  std::string chat;

  // From the player, as things stand now.
  static ChatMessage Make(std::string chat);
  // The text that goes to the server. The type says who hears it: 0 the channel, 1 the guild, 3 everyone.
  std::string Wrap(int type) const;
};

}  // namespace kestrune
