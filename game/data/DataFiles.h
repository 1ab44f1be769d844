#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace kestrune {

// The texts of tables and word lists. Every call may come from any thread.
class DataFiles {
 public:
  // The downloaded file where there is one, else the copy built into the game; nothing when there is neither.
  // The name may have a folder: "QuestData/QuestData".
  static std::optional<std::string> Read(std::string_view name);

  // True once a downloaded file was damaged. It is out of the way then, and the game has to forget its data version and
  // quit, so that the next start fetches all files again.
  static bool FoundDamage();

  // The form in which the content server delivers a text.
  static std::string Encrypt(std::string_view text);
};

}  // namespace kestrune
