#include <gtest/gtest.h>

#include <atomic>
#include <boost/asio/read.hpp>
#include <boost/asio/read_until.hpp>
#include <boost/asio/write.hpp>
#include <chrono>
#include <mutex>
#include <optional>
#include <thread>

#include "engine/base/Gzip.h"
#include "engine/net/CurlTransport.h"
#include "engine/net/HttpTransport.h"
#include "engine/net/ScriptedTransport.h"
#include "tests/engine/net/Listener.h"

namespace kestrune {

namespace asio = boost::asio;

namespace {

// Reads one request and answers with the bytes that the test gives; notes what came.
class HttpTransportTest : public testing::Test {
 protected:
  static std::string Plain(const std::string& body, const std::string& start = "HTTP/1.1 200 OK\r\n") {
    return start + "Connection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
  }

  HttpReply Ask(HttpCall call) {
    call.address = listener.Address("http") + call.address;
    return transport.SendAndWait(std::move(call));
  }
  std::string Request() {
    const std::lock_guard lock(mutex);
    return request;
  }

  // By path.
  const std::map<std::string, std::string> answers = {
      {"/ok", Plain("fine")},
      {"/missing", Plain("not here", "HTTP/1.1 404 Not Found\r\n")},
      {"/moved", Plain("", "HTTP/1.1 302 Found\r\nX-Old: 1\r\nLocation: /ok\r\n")},
      {"/packed", Plain(Gzip::Compress(std::string(50000, 'z')), "HTTP/1.1 200 OK\r\nContent-Encoding: gzip\r\n")},
      {"/cut", "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nhalf"},
      {"/garbage", "hello?"},
      {"/head", "HTTP/1.1 200 OK\r\nConnection: close\r\ncontent-length:  123456\r\n\r\n"},
  };
  std::atomic<bool> isReleased = false;
  std::mutex mutex;
  std::string request;
  Listener listener{[this](Listener::Socket socket) {
    std::string text;
    std::size_t headers = asio::read_until(socket, asio::dynamic_buffer(text), "\r\n\r\n");
    if (const auto at = text.find("Content-Length: "); at != text.npos)
      if (const std::size_t all = headers + std::stoul(text.substr(at + 16)); all > text.size())
        asio::read(socket, asio::dynamic_buffer(text), asio::transfer_exactly(all - text.size()));
    const std::string path = text.substr(text.find(' ') + 1, text.find(" HTTP") - text.find(' ') - 1);
    {
      const std::lock_guard lock(mutex);
      request = text;
    }
    if (const auto found = answers.find(path); found != answers.end()) {
      asio::write(socket, asio::buffer(found->second));
    } else if (path == "/slow") {
      asio::write(socket, asio::buffer(std::string("HTTP/1.1 200 OK\r\nContent-Length: 8\r\n\r\nfour")));
      while (!isReleased) std::this_thread::yield();
      asio::write(socket, asio::buffer(std::string("more")));
    }
  }};
  CurlTransport transport;
};

}  // namespace

TEST_F(HttpTransportTest, AsksAProxyForOtherMachinesAlone) {
  setenv("http_proxy", "http://localhost:1", true);
  EXPECT_EQ(Ask({"GET", "/ok", {}, {}}).body, "fine");
  setenv("http_proxy", listener.Address("http").c_str(), true);
  transport.SendAndWait({"GET", "http://game.example/ok", {}, {}});
  EXPECT_TRUE(Request().starts_with("GET http://game.example/ok ")) << Request();
  unsetenv("http_proxy");
}

// The game is only ever tried against the local server, which does not speak HTTP/2.
TEST_F(HttpTransportTest, OffersNoHttp2) {
  std::string hello(2000, '\0');
  {
    const Listener secure([&](Listener::Socket socket) { hello.resize(socket.read_some(asio::buffer(hello))); });
    transport.SendAndWait({"GET", secure.Address("https"), {}, {}});
  }
  EXPECT_NE(hello.find("http/1.1"), hello.npos);
  EXPECT_EQ(hello.find("\2h2"), hello.npos);
}

TEST_F(HttpTransportTest, SendsHeadersExactlyAsGiven) {
  const std::string host = listener.Address("http").substr(7);
  Ask({"POST",
       "/ok",
       {{"X-API-KEY", "k\r\nX-Evil: 1"}, {"Accept-Encoding", "gzip,br"}, {"Content-Type", "a/b"}},
       "{}"});
  EXPECT_EQ(Request(), "POST /ok HTTP/1.1\r\nHost: " + host +
                           "\r\nX-API-KEY: kX-Evil: 1\r\nAccept-Encoding: gzip,br\r\nContent-Type: a/b\r\n"
                           "Content-Length: 2\r\n\r\n{}");
  Ask({"POST", "/ok", {{"X-Empty", ""}}, {}});
  EXPECT_EQ(Request(), "POST /ok HTTP/1.1\r\nHost: " + host + "\r\nX-Empty:\r\nContent-Length: 0\r\n\r\n");
  Ask({"GET", "/ok", {}, {}});
  EXPECT_EQ(Request(), "GET /ok HTTP/1.1\r\nHost: " + host + "\r\n\r\n");
  const std::string large(3000000, '\0');
  Ask({"POST", "/ok", {}, large});
  EXPECT_TRUE(Request().ends_with("\r\n\r\n" + large));
}

TEST_F(HttpTransportTest, TellsSuccessRefusalAndFailureApart) {
  using State = HttpReply::State;
  const std::tuple<const char*, State, int, std::string> cases[] = {
      {"/ok", State::Success, 200, "fine"},    {"/missing", State::Refused, 404, "not here"},
      {"/moved", State::Success, 200, "fine"}, {"/packed", State::Success, 200, std::string(50000, 'z')},
      {"/cut", State::Failed, 0, "half"},      {"/garbage", State::Failed, 0, ""},
  };
  for (const auto& [path, state, status, body] : cases) {
    const HttpReply reply = Ask({"GET", path, {}, {}});
    EXPECT_EQ(reply.state, state) << path;
    EXPECT_EQ(reply.status, status) << path;
    EXPECT_EQ(reply.body, body) << path;
    EXPECT_EQ(reply.error.empty(), state == State::Success) << path;
  }
  // The limit is that of the unpacked body.
  for (const std::size_t longest : {50000, 49999})
    EXPECT_EQ(Ask({"GET", "/packed", {}, {}, 0, longest}).IsSuccess(), longest == 50000);
  EXPECT_EQ(Ask({"HEAD", "/head", {}, {}}).Header("Content-LENGTH"), "123456");
  EXPECT_EQ(Ask({"GET", "/moved", {}, {}}).Header("X-Old"), "");
  EXPECT_EQ(transport.SendAndWait({"GET", "http://localhost:1/", {}, {}}).state, State::Failed);
  EXPECT_EQ(transport.SendAndWait({"GET", "file:///etc/hostname", {}, {}}).state, State::Failed);
  EXPECT_EQ(transport.SendAndWait({"GET", "", {}, {}}).state, State::Failed);
}

TEST_F(HttpTransportTest, ShowsWhatHasArrivedAndEndsInPump) {
  const auto reply = transport.Send({"GET", listener.Address("http") + "/slow", {}, {}});
  while (reply->body.size() < 4) transport.Pump();
  EXPECT_FALSE(reply->IsDone());
  EXPECT_EQ(reply->body, "four");
  isReleased = true;
  while (!reply->IsDone()) transport.Pump();
  EXPECT_EQ(reply->body, "fourmore");
}

TEST_F(HttpTransportTest, GivesUpWhenTheTimeIsUpOrNobodyWaits) {
  const auto start = std::chrono::steady_clock::now();
  const HttpReply late = Ask({"GET", "/slow", {}, {}, 0.2});
  EXPECT_EQ(late.state, HttpReply::State::Failed);
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(5));
  isReleased = true;
  EXPECT_TRUE(Ask({"GET", "/ok", {}, {}}).IsSuccess());

  // The server notices that a dropped exchange is gone: it is free for the next one.
  isReleased = false;
  auto dropped = transport.Send({"GET", listener.Address("http") + "/slow", {}, {}});
  while (dropped->body.empty()) transport.Pump();
  dropped.reset();
  transport.Pump();
  isReleased = true;
  EXPECT_TRUE(Ask({"GET", "/ok", {}, {}}).IsSuccess());
}

TEST(CurlTransport, TakesNewConnectionsAfterARest) {
  std::atomic<int> connections = 0, answers = 0;
  const Listener listener{[&](Listener::Socket socket) {
    ++connections;
    std::string text;
    boost::system::error_code error;
    while (asio::read_until(socket, asio::dynamic_buffer(text), "\r\n\r\n", error), !error) {
      if (std::exchange(text, {}).starts_with("GET /lost")) continue;
      asio::write(socket, asio::buffer(std::string("HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n")), error);
      ++answers;
    }
  }};
  CurlTransport transport;
  const auto ask = [&] { return transport.SendAndWait({"GET", listener.Address("http"), {}, {}}).IsSuccess(); };
  EXPECT_TRUE(ask() && ask());
  EXPECT_EQ(connections, 1);
  const auto lost = transport.Send({"GET", listener.Address("http") + "/lost", {}, {}});
  transport.Reconnect();
  EXPECT_EQ(lost->state, HttpReply::State::Failed);
  EXPECT_TRUE(ask());
  EXPECT_EQ(connections, 2);

  // An answer that has already arrived still counts after Reconnect, though its time limit has passed.
  const auto arrived = transport.Send({"GET", listener.Address("http"), {}, {}, 0.1});
  while (answers < 4) std::this_thread::yield();
  std::this_thread::sleep_for(std::chrono::milliseconds(200));
  transport.Reconnect();
  EXPECT_TRUE(arrived->IsSuccess());
}

// Connections die unnoticed when the device changes its network.
TEST(CurlTransport, OnlyOneCallWaitsForConnectionsThatHaveDied) {
  std::atomic<int> connections = 0;
  const Listener forgetful{[&connections, sockets = std::make_shared<std::vector<Listener::Socket>>(),
                            answers = std::size_t(0)](Listener::Socket socket) mutable {
    sockets->push_back(std::move(socket));
    // An answer before the second call is under way would leave its connection to that call.
    if (++connections < 2) return;
    for (; answers < sockets->size(); ++answers) {
      std::string text;
      asio::read_until((*sockets)[answers], asio::dynamic_buffer(text), "\r\n\r\n");
      asio::write((*sockets)[answers], asio::buffer(std::string("HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n")));
    }
  }};
  CurlTransport transport;
  const HttpCall call{"GET", forgetful.Address("http"), {}, {}};
  {
    const std::shared_ptr<const HttpReply> both[] = {transport.Send(call), transport.Send(call)};
    while (!both[0]->IsDone() || !both[1]->IsDone()) transport.Pump();
  }
  HttpCall unanswered = call;
  unanswered.timeLimit = 0.2;
  EXPECT_FALSE(transport.SendAndWait(unanswered).IsSuccess());
  EXPECT_TRUE(transport.SendAndWait(call).IsSuccess());
  EXPECT_EQ(connections, 3);

  HttpCall last = call;
  last.timeLimit = 10;
  last.repeatAfter = 0.1;
  EXPECT_TRUE(transport.SendAndWait(last).IsSuccess());
}

TEST(CurlTransport, ARepeatedCallFailsOnlyWhenBothSendsFail) {
  const Listener listener{[first = std::make_shared<std::optional<Listener::Socket>>()](Listener::Socket socket) {
    std::string text;
    asio::read_until(socket, asio::dynamic_buffer(text), "\r\n\r\n");
    if (!*first) return void(first->emplace(std::move(socket)));
    (*first)->close();
    std::this_thread::sleep_for(std::chrono::milliseconds(200));
    asio::write(socket, asio::buffer(std::string("HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n")));
  }};
  HttpCall call{"GET", listener.Address("http"), {}, {}, 10};
  call.repeatAfter = 0.1;
  EXPECT_TRUE(CurlTransport().SendAndWait(call).IsSuccess());
}

TEST(ScriptedTransport, AnswersAsScripted) {
  ScriptedTransport transport;
  transport.OnCall = [](const HttpCall& call) {
    return call.address == "/late" ? HttpReply() : HttpReply::Make(500, "no");
  };
  const auto late = transport.Send({"GET", "/late", {}, {}}), refused = transport.Send({"GET", "/", {}, {}});
  EXPECT_FALSE(refused->IsDone());
  transport.Pump();
  EXPECT_EQ(refused->state, HttpReply::State::Refused);
  EXPECT_FALSE(late->IsDone());
  transport.Answer(0, HttpReply::Make(200, "at last"));
  EXPECT_EQ(late->body, "at last");
  EXPECT_EQ(transport.SendAndWait({"GET", "/late", {}, {}}).state, HttpReply::State::Failed);
  EXPECT_EQ(transport.Calls.size(), 3u);
}

}  // namespace kestrune
