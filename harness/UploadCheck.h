#pragma once

#include <deque>
#include <string>

#include "engine/scene/World.h"
#include "harness/SavedState.h"
#include "server/Database.h"

namespace kestrune {

class TestControl;

// Loads, after each upload that the server accepts, what a new start would find there. That must be a moment that the
// player has had: else something was paid and not got, or got and not paid. An error is logged if it is none. On the
// way some uploads lose their reply, and some meet a server that fails.
//
//   World::Get().Add<UploadCheck>(Phase::EndOfFrame, game.Server.Control(), file);
class UploadCheck : public System {
 public:
  // The file is that of the server's data.
  UploadCheck(TestControl& server, const std::string& file) : server(server), serverData(file) {}

  void Update() override;
  int Accepted = 0;

 private:
  void Compare(UserData& state);

  TestControl& server;
  Database serverData;
  // The first is the one that was saved last.
  std::deque<StateMoment> moments;
};

}  // namespace kestrune
