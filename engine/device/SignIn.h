#pragma once

#include <string>

#include "engine/base/Tasks.h"
#include "engine/device/Service.h"

namespace kestrune {

// Accounts of others by which a player can be recognised on any device.
class SignIn : public Service<SignIn> {
 public:
  enum class Provider { Google, Apple };

  // Brings the player's lasting id; fails when the player cancels, too.
  virtual Task<std::string> Start(Provider provider) = 0;
  virtual void SignOut() = 0;

  static std::unique_ptr<SignIn> MakeStandIn();
};

}  // namespace kestrune
