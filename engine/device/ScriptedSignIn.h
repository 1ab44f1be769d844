#pragma once

#include "engine/device/Device.h"
#include "engine/device/Script.h"
#include "engine/device/SignIn.h"

namespace kestrune {

// Everybody has an account with each provider: one for each device.
class ScriptedSignIn : public SignIn, public Script {
 public:
  std::string PlayerId = Device::Id();

  Task<std::string> Start(Provider provider) override {
    return Answer<std::string>((provider == Provider::Apple ? "apple" : "google") + PlayerId);
  }
  void SignOut() override {}
};

}  // namespace kestrune
