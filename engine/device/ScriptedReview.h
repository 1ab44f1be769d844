/*
 * Imitates the rating prompt, with answers steered by Script. Launches counts every call,
 * including those whose task fails.
 */
#pragma once

#include "engine/device/Script.h"
#include "engine/device/StoreReview.h"

namespace kestrune {

class ScriptedReview : public StoreReview, public Script {
 public:
  int Launches = 0;

  Task<> Request() override { return Answer(); }
  Task<> Launch() override {
    ++Launches;
    return Answer();
  }
};

}  // namespace kestrune
