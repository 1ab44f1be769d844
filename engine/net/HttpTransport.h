#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace kestrune {

struct HttpHeader {
  std::string name, value;
};

struct HttpCall {
  std::string method = "GET";
  std::string address;
  // Sent exactly so and in this order. Nothing is added but what the protocol itself needs.
  std::vector<HttpHeader> headers;
  std::optional<std::string> body;
  // Seconds for the whole exchange; 0 sets no limit. One that stands still is given up in any case.
  double timeLimit = 0;
  // Bytes of the body, unpacked. A longer reply fails.
  std::size_t longestReply = 16 << 20;
  // Without an answer, SendAndWait sends the call again after so many seconds, over a new connection; 0 never does.
  // Only for calls that the server recognises when they come twice.
  double repeatAfter = 0;
};

struct HttpReply {
  enum class State {
    Waiting,
    Success,
    // The server answered with a status of 400 or more.
    Refused,
    // No answer: no connection, a broken one or the time was up.
    Failed,
  };

  State state = State::Waiting;
  int status = 0;
  std::vector<HttpHeader> headers;
  // Grows while it arrives, already unpacked.
  std::string body;
  // What went wrong, for the log.
  std::string error;

  bool IsDone() const { return state != State::Waiting; }
  bool IsSuccess() const { return state == State::Success; }
  // The value of a header whatever its case; empty when there is none.
  std::string_view Header(std::string_view name) const;

  static HttpReply Make(int status, std::string body = {}, std::vector<HttpHeader> headers = {});
  static HttpReply MakeFailed(std::string error);
};

// The way to servers, for the main thread.
class HttpTransport {
 public:
  virtual ~HttpTransport() = default;

  // Returns at once; the reply ends inside Pump only. Letting go of it cancels the exchange.
  [[nodiscard]] virtual std::shared_ptr<const HttpReply> Send(HttpCall call) = 0;
  // Holds the thread until the end; for the moments when the program is about to stop.
  virtual HttpReply SendAndWait(HttpCall call) = 0;
  // Once a frame.
  virtual void Pump() = 0;
  // To be called after a long sleep or pause. By then the network has forgotten the connections, and would leave what
  // is sent over them unanswered. Exchanges whose answer has not arrived fail.
  virtual void Reconnect() {}
};

}  // namespace kestrune
