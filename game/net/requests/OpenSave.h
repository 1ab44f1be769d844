#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Json.h"
#include "game/state/UserData.h"

namespace kestrune {

// The upload of the whole state that does not get through. The device keeps it, however the game ends, and the next
// start sends it before it loads the state.
class OpenSave {
 public:
  // When the game may end at once, the call returns only after the file is on the disk.
  static void Keep(const UserData& state, std::string_view body, bool mayEnd);
  static void Forget(const UserData& state);
  // The server has refused the upload at a start. It may only be in trouble itself, so the next starts try again. After
  // an hour of refusals the upload is forgotten, or no start would get any further: then this returns true.
  static bool NoteRefusal(const UserData& state);

  // Names the save that the server's `tables` are.
  static std::string NameOf(const Json& tables);
  // Nothing when none is kept for this account, or when the server has a later save: then it is forgotten.
  static std::optional<std::string> Load(const UserData& state, const Json& tables);
};

}  // namespace kestrune
