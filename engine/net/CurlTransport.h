#pragma once

#include <memory>
#include <vector>

#include "engine/net/HttpTransport.h"

namespace kestrune {

// The real network.
class CurlTransport : public HttpTransport {
 public:
  CurlTransport();
  ~CurlTransport() override;

  std::shared_ptr<const HttpReply> Send(HttpCall call) override;
  HttpReply SendAndWait(HttpCall call) override;
  void Pump() override;
  void Reconnect() override;

 private:
  class Exchange;

  // Whatever begins from now on takes new connections. What is under way keeps its own.
  void ForgetConnections();

  // Holds the connections, which stay open between calls.
  std::shared_ptr<void> multi;
  // In the order of their beginning.
  std::vector<std::unique_ptr<Exchange>> exchanges;
};

}  // namespace kestrune
