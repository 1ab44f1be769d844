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

// After each upload that the server accepts, loads what a new start would load, and logs an error unless the played
// state was the same at some moment: otherwise something was paid and not got, or got and not paid. It also makes some
// uploads fail, and others lose their reply.
//
// It works from its construction on, and must be destroyed before the server.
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
  // The last change of the state that `moments` contains.
  std::uint64_t lookedAt = 0;
  // The first is the one that was saved last.
  std::deque<StateMoment> moments;
};

}  // namespace kestrune
