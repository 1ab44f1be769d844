#pragma once

#include "engine/device/SignIn.h"

namespace kestrune {

// Sign-in for machines that have none: a sheet asks for a name. The same name is the same player on every device.
class LocalSignIn : public SignIn {
 public:
  Task<Identity> Start(Provider provider) override;
  void SignOut() override {}
};

}  // namespace kestrune
