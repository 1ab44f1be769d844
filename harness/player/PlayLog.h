#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace kestrune {

// What the automatic player has done so far.
struct PlayLog {
  // How often each content has shown a result.
  std::map<std::string, int> Used;
  // How long each errand has taken in all. Meanwhile the hero fights on in the stage behind open windows, but not
  // during other fights and in the village.
  std::map<std::string, double> Seconds;
  struct Defeat {
    std::int64_t power = 0;
    double time = 0;
  };
  // The combat power with which a fight was last lost, and when.
  std::map<std::string, Defeat> Defeats;
  // "errand: what went wrong"
  std::vector<std::string> Failures;
  // Called while the screen still shows the failure.
  std::function<void(const std::string&)> OnFailure = [](const std::string&) {};

  void Fail(std::string failure) { OnFailure(Failures.emplace_back(std::move(failure))); }
};

}  // namespace kestrune
