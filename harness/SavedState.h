#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/state/UserData.h"

namespace kestrune {

class Database;

// What a new start would load for the same account. Its `DataInit` is false when it cannot be loaded.
std::unique_ptr<UserData> LoadSavedState(const UserData& played, Database& serverData);

// A state as it was at one time.
class StateMoment {
 public:
  explicit StateMoment(UserData& state);

  // The keys in which the other one differs, and the numbers of records, without those that need no save mark. Keys of
  // the assets are their names.
  std::vector<std::string> Changes(const StateMoment& other) const;

 private:
  // In the order of the topics.
  std::vector<std::string> documents;
};

}  // namespace kestrune
