#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/device/Service.h"

namespace kestrune {

// Pages of the game's community, shown over the game.
class Community : public Service<Community> {
 public:
  // The player has chosen one of the game's own entries in its menu.
  std::function<void(const std::string& code)> OnMenuCode;

  virtual void Start(std::string id, std::string clientId, std::string clientSecret) = 0;
  virtual void OpenHome() = 0;
  virtual void OpenBoard(std::int64_t board) = 0;
  virtual void Close() = 0;

  static std::unique_ptr<Community> MakeStandIn();
};

}  // namespace kestrune
