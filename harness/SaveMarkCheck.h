#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Held.h"
#include "game/state/UserData.h"

namespace kestrune {

// Finds changes of the player's state that no save would carry: a topic or an asset that differs at the end of this
// object's life must have been marked during it. In all tests and walks, one stands around each button press and each
// longer wait, so that what a test sets up by hand in between does not count.
class SaveMarkCheck {
 public:
  SaveMarkCheck();
  SaveMarkCheck(const SaveMarkCheck&) = delete;
  SaveMarkCheck& operator=(const SaveMarkCheck&) = delete;
  ~SaveMarkCheck();

  // The keys in which two documents of a topic differ, but for those that need no mark; empty when there are none.
  static std::string Difference(UserData::DataType topic, const std::string& before, const std::string& after);

  // Logs an error, unless something else is put here.
  static std::function<void(const std::string& fault)> OnFault;

 private:
  // Empty when this one checks nothing.
  Held<UserData> state;
  std::vector<std::string> documents;
  std::vector<std::int64_t> assets;
  std::uint64_t topicMoment = 0, assetMoment = 0;
};

}  // namespace kestrune
