#pragma once

#include <string>

#include "engine/base/Tasks.h"
#include "engine/device/Service.h"

namespace kestrune {

// Accounts with other companies, by which a player can be recognised on any device.
class SignIn : public Service<SignIn> {
 public:
  enum class Provider { Google, Apple };
  struct Identity {
    // The player's lasting id, and the provider's proof of it for a server that asks for one.
    std::string id, token;
  };

  // Fails when the player cancels, too.
  virtual Task<Identity> Start(Provider provider) = 0;
  virtual void SignOut() = 0;

  static std::unique_ptr<SignIn> MakeStandIn();
};

}  // namespace kestrune
