#pragma once

#include "engine/device/Device.h"
#include "engine/device/Script.h"
#include "engine/device/SignIn.h"

namespace kestrune {

// Everybody has an account with each provider: one for each device.
class ScriptedSignIn : public SignIn, public Script {
 public:
  std::string PlayerId = Device::Id();

  Task<Identity> Start(Provider provider) override {
    return Answer<Identity>({(provider == Provider::Apple ? "apple" : "google") + PlayerId, "test"});
  }
  void SignOut() override {}
};

}  // namespace kestrune
