#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace kestrune {

// The texts of tables and word lists. Every call may come from any thread.
class DataFiles {
 public:
  // The downloaded file where there is one, else the copy built into the game; nothing when there is neither.
  // The name may have a folder: "QuestData/QuestData". A damaged download gives nothing, too; it is set aside and the
  // device's data version is forgotten, so that the next start fetches all files again.
  static std::optional<std::string> Read(std::string_view name);

  // Forgets the data version; it is called on the main thread.
  static inline void (*OnDamage)() = nullptr;

  static bool IsDownloaded(std::string_view name);

  // The form in which the content server delivers a text.
  static std::string Encrypt(std::string_view text);
};

}  // namespace kestrune
