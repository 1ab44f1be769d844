#include "harness/SteppedTransport.h"

namespace kestrune {

std::shared_ptr<const HttpReply> SteppedTransport::Send(HttpCall call) {
  const auto reply = std::make_shared<HttpReply>();
  calls.push_back({std::move(call), reply, wait(chance)});
  return reply;
}

void SteppedTransport::Pump() {
  for (Waiting& waiting : calls)
    if (waiting.framesLeft-- == 0)
      if (const auto reply = waiting.reply.lock()) *reply = network.SendAndWait(std::move(waiting.call));
  std::erase_if(calls, [](const Waiting& waiting) { return waiting.framesLeft < 0; });
}

}  // namespace kestrune
