#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"

namespace kestrune {

// What the device remembers of a request until the saved state has its result, whatever is lost on the way. There is
// one note of each kind for an account.
class OpenNote {
 public:
  explicit OpenNote(std::string_view kind);

  // Nothing when there is none, or when the played state has what its request was to bring.
  std::optional<Json> Load() const;
  // A member "request" of the note names the request whose result settles it. The note has reached the disk when this
  // returns.
  void Save(const Json& note) const;
  void Forget() const;
  // Unless another request has taken its place.
  void Forget(std::string_view request) const;

  // Those that the account's notes of claims and deeds name.
  static std::vector<std::string> Requests();
  // Deletes the notes whose results the state has. To be called at each start: the state names only the latest
  // requests, so an old note would later count as open, and be paid again.
  static void ForgetSettled();

 private:
  std::string key;
};

}  // namespace kestrune
