#pragma once

#include <functional>
#include <utility>

#include "engine/net/HttpTransport.h"

namespace kestrune {

// Answers calls as a test says, without any network.
class ScriptedTransport : public HttpTransport {
 public:
  // Decides on the reply at the next Pump. One that is still Waiting leaves the call open for Answer.
  std::function<HttpReply(const HttpCall&)> OnCall = [](const HttpCall&) { return HttpReply(); };
  // Every call so far, in order.
  std::vector<HttpCall> Calls;

  // Ends the call in that place, as long as somebody still waits for it.
  void Answer(std::size_t index, HttpReply reply) {
    if (const auto waiting = replies.at(index).lock()) *waiting = std::move(reply);
  }

  std::shared_ptr<const HttpReply> Send(HttpCall call) override {
    Calls.push_back(std::move(call));
    const auto reply = std::make_shared<HttpReply>();
    replies.push_back(reply);
    return reply;
  }

  HttpReply SendAndWait(HttpCall call) override {
    const auto reply = Send(std::move(call));
    Pump();
    return reply->IsDone() ? *reply : HttpReply::MakeFailed("no answer in time");
  }

  void Pump() override {
    // A handler may send calls of its own; they wait for the next time.
    for (const std::size_t end = Calls.size(); asked < end; ++asked) Answer(asked, OnCall(HttpCall(Calls[asked])));
  }

 private:
  std::vector<std::weak_ptr<HttpReply>> replies;
  std::size_t asked = 0;
};

}  // namespace kestrune
