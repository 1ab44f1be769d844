#pragma once

#include <memory>
#include <random>
#include <vector>

#include "engine/net/CurlTransport.h"

namespace kestrune {

// The real network on a clock that is stepped: an exchange takes frames instead of time, however slow the machine is.
// Each call waits some frames by chance, so that calls overtake one another, the same way for the same seed.
class SteppedTransport : public HttpTransport {
 public:
  SteppedTransport(int longestWait, unsigned seed) : wait(0, longestWait), chance(seed) {}

  std::shared_ptr<const HttpReply> Send(HttpCall call) override;
  HttpReply SendAndWait(HttpCall call) override { return network.SendAndWait(std::move(call)); }
  void Pump() override;

 private:
  struct Waiting {
    HttpCall call;
    std::weak_ptr<HttpReply> reply;
    int framesLeft;
  };

  CurlTransport network;
  std::vector<Waiting> calls;
  std::uniform_int_distribution<int> wait;
  std::mt19937 chance;
};

}  // namespace kestrune
