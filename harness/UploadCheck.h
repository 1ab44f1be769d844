#pragma once

#include <cstdint>
#include <deque>
#include <memory>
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
// It looks from its making on, and must be gone before the server.
class UploadCheck {
 public:
  // The file is that of the server's data.
  UploadCheck(TestControl& server, const std::string& file);

  int Accepted = 0;

 private:
  // The world outlives the check.
  struct Eye : System {
    explicit Eye(std::weak_ptr<UploadCheck*> check) : check(std::move(check)) {}
    void Update() override {
      if (const auto owner = check.lock()) (*owner)->Look();
    }
    const std::weak_ptr<UploadCheck*> check;
  };
  void Look();
  void DisturbNext();
  void Compare(UserData& state);

  const std::shared_ptr<UploadCheck*> self = std::make_shared<UploadCheck*>(this);
  TestControl& server;
  Database serverData;
  int documents = 0;
  // The last change that the moments have.
  std::uint64_t lookedAt = 0;
  // The first is the one that was saved last.
  std::deque<StateMoment> moments;
};

}  // namespace kestrune
