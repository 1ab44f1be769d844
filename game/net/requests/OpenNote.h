#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Json.h"

namespace kestrune {

// What the device remembers of a request until the saved state has its result, whatever is lost on the way. There is
// one note of each kind for an account.
class OpenNote {
 public:
  explicit OpenNote(std::string_view kind);

  // Nothing when there is none, or when the played state has what its request was to bring.
  std::optional<Json> Load() const;
  // Names its "request". It has reached the disk when this returns.
  void Save(const Json& note) const;
  void Forget() const;
  // Unless another request has taken its place.
  void Forget(std::string_view request) const;

  // At each start: the state names only the last requests that it has the results of, and would pay for others again.
  static void ForgetSettled();

 private:
  std::string key;
};

}  // namespace kestrune
