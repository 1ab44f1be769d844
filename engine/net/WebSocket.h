#pragma once

#include <functional>
#include <memory>
#include <string>

namespace kestrune {

// A connection for text messages ("ws://..." or "wss://..."). It works on a thread of its own; the callbacks run on
// the main thread with Tasks::Pump, in order, and never after the object is gone.
class WebSocket {
 public:
  enum class State { Connecting, Open, Closing, Closed };

  std::function<void()> OnOpen;
  std::function<void(const std::string& text)> OnMessage;
  // Followed by OnClose.
  std::function<void(const std::string& reason)> OnError;
  // Always the last one, whichever side ended the connection.
  std::function<void()> OnClose;

  // Starts connecting.
  explicit WebSocket(const std::string& address);
  WebSocket(const WebSocket&) = delete;
  WebSocket& operator=(const WebSocket&) = delete;
  // Says goodbye in the background.
  ~WebSocket();

  State GetState() const;
  // Dropped unless the connection is open.
  void Send(std::string text);
  // Closed is reached once the other side has answered, or has not for a while.
  void Close();

  // For a stepped clock: holds the caller until each connecting and each message sent has had an answer, which the next
  // Tasks::Pump then brings. It gives up after a second.
  static void WaitForAnswers();

 private:
  std::shared_ptr<class WebSocketLink> link;
};

}  // namespace kestrune
