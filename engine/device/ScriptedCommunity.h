#pragma once

#include "engine/device/Community.h"

namespace kestrune {

// Notes what would be open.
class ScriptedCommunity : public Community {
 public:
  bool IsStarted = false;
  // Empty while no page is shown, else "home" or the number of the board.
  std::string Page;

  void Start(std::string, std::string, std::string) override { IsStarted = true; }
  void OpenHome() override { Page = "home"; }
  void OpenBoard(std::int64_t board) override { Page = std::to_string(board); }
  void Close() override { Page.clear(); }
};

}  // namespace kestrune
