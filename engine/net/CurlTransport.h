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

  // The connections that stay open between calls; it goes after the exchanges.
  std::unique_ptr<void, int (*)(void*)> multi;
  std::vector<std::unique_ptr<Exchange>> exchanges;
};

}  // namespace kestrune
