/*
 * Counts starts and activation reports for tests, while Script decides how a start ends.
 */
#pragma once

#include "engine/device/Attribution.h"
#include "engine/device/Script.h"

namespace kestrune {

class ScriptedSocialAnalytics : public SocialAnalytics, public Script {
 public:
  int Starts = 0, Activations = 0;

  // Follows the present NextOutcome, so switching it to Failure makes a started service report
  // false.
  bool IsStarted() const override { return Starts > 0 && NextOutcome == Outcome::Success; }
  Task<> Start() override {
    ++Starts;
    return Answer();
  }
  void ReportActivation() override { ++Activations; }
};

}  // namespace kestrune
