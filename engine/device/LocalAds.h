#pragma once

#include <string>

#include "engine/device/ScriptedAds.h"

namespace kestrune {

// Advertisements for machines that have none: a card of a few seconds. Who closes it early gets no reward.
class LocalAds : public ScriptedAds {
 public:
  Task<std::shared_ptr<RewardedAd>> Load(std::string unit) override;
};

}  // namespace kestrune
