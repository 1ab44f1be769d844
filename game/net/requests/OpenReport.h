#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace kestrune {

// What a fight has to tell the server. The device keeps it for the account until the server has answered, so that
// neither a lost connection nor a kill costs the player what he has won.
struct OpenReport {
  static constexpr std::string_view RankPath = "/ranking/update";

  // By this id the server recognises a repeat.
  std::string RequestId;
  std::string Path, Body;
  std::int64_t FoughtAt = 0;
  // The score before the fight, for a rank list in which a score may also fall.
  std::optional<double> FormerScore{};
  // The request of the save that brings what the player got for the fight; empty once that is safe. Without it the
  // fight has not taken place.
  std::string SavedBy{};

  // The name of the rank list and the new score; empty and 0 for damage, which the server adds up.
  std::string Ranks() const;
  std::int64_t Score() const;
  // Whether the report may replace the server's `score`: only the `FormerScore` or, without one, any lower score. So it
  // does not undo what another device has won meanwhile.
  bool Follows(std::int64_t score) const;
  // A score counts for the week, and so does damage to the guild boss; other damage counts for the day.
  bool IsInTime() const;

  // Oldest first.
  static std::vector<OpenReport> LoadAll();
  static void SaveAll(const std::vector<OpenReport>& reports);
  static void Forget(std::string_view requestId);
};

}  // namespace kestrune
