#pragma once

#include <functional>
#include <string>

#include "engine/base/Tasks.h"
#include "engine/device/Service.h"

namespace kestrune {

// Messages that servers send to the device.
class PushMessages : public Service<PushMessages> {
 public:
  std::function<void(const std::string& token)> OnToken;
  std::function<void(const std::string& message)> OnMessage;

  // Fails where the device lacks what the service needs.
  virtual Task<> Start() = 0;
  // The address of this device for servers.
  virtual Task<std::string> GetToken() = 0;
  virtual Task<> DeleteToken() = 0;

  static std::unique_ptr<PushMessages> MakeStandIn();
};

}  // namespace kestrune
