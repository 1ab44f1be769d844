#include "engine/net/WebSocket.h"

#include <atomic>
#include <boost/asio/executor_work_guard.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/ssl/context.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/beast/core/buffers_to_string.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/websocket/stream.hpp>
#include <chrono>
#include <deque>
#include <future>
#include <string_view>
#include <thread>
#include <utility>

#include "engine/base/Tasks.h"
#include "engine/net/Transport.h"

namespace kestrune {

namespace {

namespace asio = boost::asio;
namespace beast = boost::beast;
using boost::system::error_code;
using namespace std::chrono_literals;

constexpr auto ConnectLimit = 15s;
constexpr auto HandshakeLimit = 5s;
constexpr auto FarewellLimit = 500ms;
// After half of it a ping goes out: connections die without a word, and proxies cut those that are silent for a minute.
constexpr auto SilenceLimit = 40s;

// Connection attempts and sent messages that wait for an answer, of all connections together.
std::atomic<int> unanswered = 0;

// One thread serves all connections. At the end of the program they get a moment to say goodbye.
class Network {
 public:
  static Network& Get() {
    static Network network;
    return network;
  }
  ~Network() {
    work.reset();
    if (running.wait_for(FarewellLimit) != std::future_status::ready) io.stop();
    running.wait();
  }

  // The system's certificates take longer than a frame to read. This thread does it, ahead of the first connection.
  asio::ssl::context& Tls() {
    if (!tls) {
      tls.emplace(asio::ssl::context::tls_client).set_verify_mode(asio::ssl::verify_peer);
      asio::post(io, [this] {
        // Without them no server is trusted, and each connection fails with that reason.
        boost::system::error_code ignored;
        tls->set_default_verify_paths(ignored);
      });
    }
    return *tls;
  }

  asio::io_context io;

 private:
  Network() = default;

  std::optional<asio::ssl::context> tls;
  asio::executor_work_guard<asio::io_context::executor_type> work{io.get_executor()};
  std::future<void> running = std::async(std::launch::async, [this] { io.run(); });
};

struct Address {
  bool isSecure = false;
  std::string host, port, target;

  explicit Address(std::string_view text) {
    isSecure = text.starts_with("wss://");
    if (!isSecure && !text.starts_with("ws://")) return;
    text.remove_prefix(text.find("//") + 2);
    const auto end = std::min(text.find_first_of("/?"), text.size());
    target = text.substr(end);
    if (!target.starts_with('/')) target.insert(0, 1, '/');
    text = text.substr(0, end);
    const auto colon = std::min(text.rfind(':'), text.size());
    host = text.substr(0, colon);
    port = colon < text.size() ? std::string(text.substr(colon + 1)) : isSecure ? "443" : "80";
  }
};

}  // namespace

// What the main thread and the network thread share. All members but the virtual calls belong to the main thread.
class WebSocketLink : public std::enable_shared_from_this<WebSocketLink> {
 public:
  static std::shared_ptr<WebSocketLink> Open(WebSocket& owner, const std::string& address);

  virtual ~WebSocketLink() = default;
  virtual void Send(std::string text) = 0;
  virtual void Close() = 0;

  WebSocket* owner = nullptr;
  WebSocket::State state = WebSocket::State::Connecting;

 protected:
  // Called on the network thread; the rest happens on the main one.
  void ReportOpen() {
    OnMain([](WebSocketLink& link) {
      // Closed meanwhile.
      if (link.state != WebSocket::State::Connecting) return;
      link.state = WebSocket::State::Open;
      link.Call(&WebSocket::OnOpen);
    });
  }
  void ReportMessage(std::string text) {
    OnMain([text = std::move(text)](WebSocketLink& link) { link.Call(&WebSocket::OnMessage, text); });
  }
  void ReportEnd(const std::string& error) {
    OnMain([error](WebSocketLink& link) {
      const bool isExpected = link.state == WebSocket::State::Closing || error.empty();
      link.state = WebSocket::State::Closed;
      if (!isExpected) link.Call(&WebSocket::OnError, error);
      link.Call(&WebSocket::OnClose);
    });
  }

 private:
  template <class Action>
  void OnMain(Action action) {
    Tasks::RunOnMainThread([self = shared_from_this(), action = std::move(action)] { action(*self); });
    if (unanswered > 0) --unanswered;
  }
  template <class Handler, class... Args>
  void Call(Handler WebSocket::* member, const Args&... args) {
    if (!owner) return;
    // A copy, since the handler may destroy its socket.
    const Handler handler = owner->*member;
    if (handler) handler(args...);
  }
};

// The connection itself. Every function but the two public ones runs on the network thread.
class Connection : public WebSocketLink {
 public:
  explicit Connection(Address to)
      : address(std::move(to)), resolver(Network::Get().io), timer(Network::Get().io), socket(Network::Get().io) {
    // Starts to read the certificates before the first connection needs them.
    if (address.isSecure) Network::Get().Tls();
  }

  void Start();

  void Send(std::string text) override {
    asio::post(Network::Get().io, [self = Self(), text = std::move(text)]() mutable {
      self->outgoing.push_back(std::move(text));
      if (self->outgoing.size() == 1) self->Write();
    });
  }

  void Close() override {
    asio::post(Network::Get().io, [self = Self()] {
      self->isClosing = true;
      if (!self->isOpen) {
        self->resolver.cancel();
        self->socket.next_layer().Close();
      } else if (self->outgoing.empty()) {
        self->SayGoodbye();
      }
    });
  }

 private:
  std::shared_ptr<Connection> Self() { return std::static_pointer_cast<Connection>(shared_from_this()); }

  // The handler that goes on with the given step, or ends the connection when this one failed.
  template <auto Step>
  auto Next() {
    return [self = Self()](error_code error, auto&&... results) {
      if (error || (self->isClosing && !self->isOpen)) return self->End(error);
      ((*self).*Step)(std::forward<decltype(results)>(results)...);
    };
  }

  void Connect(const Transport::Places& found) {
    timer.expires_after(ConnectLimit);
    timer.async_wait([self = Self()](error_code error) {
      if (!error && self->isConnecting) self->socket.next_layer().Close();
    });
    socket.next_layer().Connect(found, Next<&Connection::Encrypt>());
  }

  void Encrypt() {
    if (!address.isSecure) return Greet();
    socket.next_layer().Encrypt(Network::Get().Tls(), address.host, Next<&Connection::Greet>());
  }

  void Greet() {
    isConnecting = false;
    timer.cancel();
    auto limits = beast::websocket::stream_base::timeout::suggested(beast::role_type::client);
    limits.handshake_timeout = HandshakeLimit;
    limits.idle_timeout = SilenceLimit;
    limits.keep_alive_pings = true;
    socket.set_option(limits);
    socket.async_handshake(address.host + ':' + address.port, address.target, Next<&Connection::Begin>());
  }

  void Begin() {
    isOpen = true;
    ReportOpen();
    Read();
  }

  void Read() { socket.async_read(incoming, Next<&Connection::Take>()); }
  void Take(std::size_t) {
    ReportMessage(beast::buffers_to_string(incoming.data()));
    incoming.clear();
    Read();
  }

  void Write() {
    socket.async_write(asio::buffer(outgoing.front()), [self = Self()](error_code error, std::size_t) {
      // A failure ends the pending read too, which reports it.
      if (error) return;
      self->outgoing.pop_front();
      if (!self->outgoing.empty()) {
        self->Write();
      } else if (self->isClosing) {
        self->SayGoodbye();
      }
    });
  }

  void SayGoodbye() {
    socket.async_close(beast::websocket::close_code::normal, [self = Self()](error_code) {});
  }

  void End(error_code error) {
    timer.cancel();
    ReportEnd(error == beast::websocket::error::closed ? std::string() : error.message());
  }

  const Address address;
  asio::ip::tcp::resolver resolver;
  asio::steady_timer timer;
  beast::websocket::stream<Transport> socket;
  beast::flat_buffer incoming;
  std::deque<std::string> outgoing;
  bool isConnecting = true, isOpen = false, isClosing = false;
};

void Connection::Start() {
  resolver.async_resolve(address.host, address.port, Next<&Connection::Connect>());
}

std::shared_ptr<WebSocketLink> WebSocketLink::Open(WebSocket& owner, const std::string& address) {
  const auto made = std::make_shared<Connection>(Address(address));
  made->owner = &owner;
  ++unanswered;
  made->Start();
  return made;
}

WebSocket::WebSocket(const std::string& address) : link(WebSocketLink::Open(*this, address)) {}

WebSocket::~WebSocket() {
  link->owner = nullptr;
  Close();
}

WebSocket::State WebSocket::GetState() const {
  return link->state;
}

void WebSocket::Send(std::string text) {
  if (link->state != State::Open) return;
  ++unanswered;
  link->Send(std::move(text));
}

void WebSocket::WaitForAnswers() {
  for (int waited = 0; unanswered > 0 && waited < 1000; ++waited) std::this_thread::sleep_for(1ms);
  unanswered = 0;
}

void WebSocket::Close() {
  if (link->state != State::Connecting && link->state != State::Open) return;
  link->state = State::Closing;
  link->Close();
}

}  // namespace kestrune
