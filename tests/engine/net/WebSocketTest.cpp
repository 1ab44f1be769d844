/*
 * Runs the client WebSocket against an echo server in the same process. The client's callbacks
 * append to notes; each test pumps Tasks until enough notes have come and then compares the whole
 * list, so order counts too. The server works on the listener's thread and leaves notes alone.
 */
#include <gtest/gtest.h>

#include <boost/beast/core.hpp>
#include <boost/beast/websocket.hpp>
#include <memory>
#include <vector>

#include "engine/base/Tasks.h"
#include "engine/net/WebSocket.h"
#include "tests/engine/net/Listener.h"

namespace kestrune {

namespace {

// The server sends each message back, and hangs up without a word at "hang up", politely at "bye".
class WebSocketTest : public testing::Test {
 protected:
  using Texts = std::vector<std::string>;

  // The handlers are set after the constructor got the address, so even the error for a bad
  // address has to come later, during Pump.
  std::unique_ptr<WebSocket> Connect(const std::string& address) {
    auto socket = std::make_unique<WebSocket>(address);
    socket->OnOpen = [this] { notes.push_back("open"); };
    socket->OnMessage = [this](const std::string& text) { notes.push_back(text); };
    // An empty reason gives another word, so comparing with "error" also checks that a reason was
    // given.
    socket->OnError = [this](const std::string& reason) { notes.push_back(reason.empty() ? "no reason" : "error"); };
    socket->OnClose = [this] { notes.push_back("closed"); };
    return socket;
  }
  // The wait has no time limit, so count must be a number of notes that surely comes.
  void AwaitNotes(std::size_t count) {
    while (notes.size() < count) Tasks::Pump();
  }

  Texts notes;
  // The listener joins its thread when it goes. The clients are locals of the tests and so are
  // gone before, which ends a pending read.
  Listener listener{[](Listener::Socket connection) {
    namespace beast = boost::beast;
    beast::websocket::stream<Listener::Socket> stream(std::move(connection));
    stream.accept();
    for (;;) {
      beast::flat_buffer buffer;
      boost::system::error_code error;
      stream.read(buffer, error);
      if (error) return;
      const std::string text = beast::buffers_to_string(buffer.data());
      if (text == "hang up") return;
      if (text == "bye") return stream.close(beast::websocket::close_code::normal);
      stream.write(buffer.data());
    }
  }};
};

}  // namespace

TEST_F(WebSocketTest, CarriesMessagesInOrderBothWays) {
  const auto socket = Connect(listener.Address("ws") + "/chat?room=1");
  // The socket is not open yet: this text is dropped, not queued, so no echo of it is expected
  // below.
  socket->Send("too early");
  AwaitNotes(1);
  EXPECT_EQ(socket->GetState(), WebSocket::State::Open);
  const std::string large(300000, 'x');
  for (const std::string& text : {std::string("ä"), large, std::string("2")}) socket->Send(text);
  AwaitNotes(4);
  socket->Close();
  socket->Close();
  socket->Send("too late");
  AwaitNotes(5);
  EXPECT_EQ(socket->GetState(), WebSocket::State::Closed);
  EXPECT_EQ(notes, (Texts{"open", "ä", large, "2", "closed"}));
}

TEST_F(WebSocketTest, TellsHowTheOtherSideEnded) {
  const std::pair<std::string, Texts> cases[] = {
      {"bye", {"open", "closed"}},
      {"hang up", {"open", "error", "closed"}},
  };
  for (const auto& [word, expected] : cases) {
    notes.clear();
    const auto socket = Connect(listener.Address("ws"));
    AwaitNotes(1);
    socket->Send(word);
    AwaitNotes(expected.size());
    EXPECT_EQ(notes, expected) << word;
  }
  for (const char* address : {"ws://localhost:1", "http://localhost", "", "ws://", "wss://localhost:1/"}) {
    notes.clear();
    const auto socket = Connect(address);
    AwaitNotes(2);
    EXPECT_EQ(notes, (Texts{"error", "closed"})) << address;
  }
}

TEST_F(WebSocketTest, IsSilentOnceClosedEarlyOrGone) {
  auto early = Connect(listener.Address("ws"));
  early->Close();
  AwaitNotes(1);
  EXPECT_EQ(notes, Texts{"closed"});

  auto gone = Connect(listener.Address("ws"));
  AwaitNotes(2);
  gone->Send("unheard");
  // The server takes one connection at a time, so next can open because this ends the old one.
  gone.reset();
  auto next = Connect(listener.Address("ws"));
  AwaitNotes(3);
  EXPECT_EQ(notes, (Texts{"closed", "open", "open"}));
  next.reset();

  // A handler may end its own socket.
  auto own = Connect(listener.Address("ws"));
  own->OnOpen = [&] { own.reset(); };
  while (own) Tasks::Pump();
}

}  // namespace kestrune
