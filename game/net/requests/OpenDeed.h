#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Json.h"

namespace kestrune {

// What the server carries out before the game knows of it: it links an account, it founds a guild. The player's part, a
// reward or a price, follows. From the request until the state with that part has been saved the device remembers the
// deed for the account, so that a lost answer or a kill makes the part neither fail nor come twice.
class OpenDeed {
 public:
  static const OpenDeed Link, Founding, GuildMark, Donation;

  // To be called before the request leaves.
  void Begin(const Json& details) const;
  // Nothing when none is open, or when the played state has the player's part.
  std::optional<Json> Details() const;
  // For a deed that the server has refused or never heard of.
  void Forget() const;
  // Runs the player's part and saves it.
  void Settle(const std::function<void()>& part) const;
  // The same for a deed whose answer was lost, if `isDone` finds that the server has carried it out.
  void Resume(const std::function<bool(const Json& details)>& isDone, const std::function<void()>& part) const;

 private:
  explicit constexpr OpenDeed(std::string_view name) : name(name) {}
  class OpenNote Note() const;

  std::string_view name;
};

// Saves the state with the note that it has what this request was to bring, and calls back once that is safe.
void SaveSettled(std::string requestId, std::function<void()> saved);

}  // namespace kestrune
