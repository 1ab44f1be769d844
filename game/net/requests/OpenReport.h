#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace kestrune {

// The score of a fight that the server has not confirmed. The device keeps it for the account and sends it again before
// that list is asked for the next time, as long as it counts.
struct OpenReport {
  double Score = 0;
  std::int64_t FoughtAt = 0;
  // The request that saves what the player got for the fight. Without that the fight has not taken place.
  std::string SavedBy{};

  // By the name of the rank list.
  static std::optional<OpenReport> Load(std::string_view ranks);
  void Save(std::string_view ranks) const;
  // The server has answered this score, or it counts no more. A later one stays.
  void Forget(std::string_view ranks) const;
};

}  // namespace kestrune
