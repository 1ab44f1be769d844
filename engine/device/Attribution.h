#pragma once

#include "engine/base/Tasks.h"
#include "engine/device/Service.h"

namespace kestrune {

// Learns which advertisement has led to an installation. Where the device has no such service, this class itself stands
// in, and reports nothing.
class Attribution : public Service<Attribution> {
 public:
  virtual void Start() {}
  virtual void ReportPurchase(const std::string& /*product*/, float /*amount*/, const std::string& /*currency*/) {}

  static std::unique_ptr<Attribution> MakeStandIn() { return std::make_unique<Attribution>(); }
};

// Counts the starts of the program for the social network that advertises it.
class SocialAnalytics : public Service<SocialAnalytics> {
 public:
  virtual bool IsStarted() const = 0;
  virtual Task<> Start() = 0;
  virtual void ReportActivation() = 0;
  virtual void ReportPurchase(const std::string& /*product*/, float /*amount*/, const std::string& /*currency*/) {}

  static std::unique_ptr<SocialAnalytics> MakeStandIn();
};

}  // namespace kestrune
