/*
 * Imitates push messaging with a token that tests can read or set, each call ending as NextOutcome
 * says.
 */
#pragma once

#include "engine/device/PushMessages.h"
#include "engine/device/Script.h"

namespace kestrune {

class ScriptedPushMessages : public PushMessages, public Script {
 public:
  // Empty while the device has none.
  std::string Token;

  Task<> Start() override { return Answer(); }
  Task<std::string> GetToken() override {
    // Token changes at the call, even while the answer is held back; on other outcomes it stays as
    // it was.
    if (NextOutcome == Outcome::Success) Token = "stand-in";
    return Answer<std::string>(Token);
  }
  Task<> DeleteToken() override {
    if (NextOutcome == Outcome::Success) Token.clear();
    return Answer();
  }
};

}  // namespace kestrune
