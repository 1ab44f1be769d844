#include "server/Listener.h"

#include <boost/asio/steady_timer.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/websocket/rfc6455.hpp>
#include <optional>

#include "engine/base/Gzip.h"
#include "server/ChatRoom.h"

namespace kestrune {
namespace {

namespace http = boost::beast::http;
using boost::asio::ip::tcp;
using boost::system::error_code;

constexpr std::size_t largestBody = 64 << 20;

// A web page in a browser can reach the loopback address, too. Its requests have an Origin or a foreign Host.
bool IsFromBrowser(const http::request<http::string_body>& message) {
  const std::string host(message[http::field::host]), name = host.substr(0, host.rfind(':'));
  return message.count(http::field::origin) > 0 || !(name.empty() || name == "127.0.0.1" || name == "localhost");
}

// Nothing when the body is packed and damaged.
std::optional<ServerRequest> ReadRequest(http::request<http::string_body>& message) {
  ServerRequest request;
  request.method = std::string(message.method_string());
  request.path = std::string(message.target().substr(0, message.target().find('?')));
  for (const auto& field : message) request.headers.emplace_back(field.name_string(), field.value());
  request.body = std::move(message.body());
  if (request.Header("Content-Encoding") == "gzip") {
    auto unpacked = Gzip::Decompress(request.body, largestBody);
    if (!unpacked) return std::nullopt;
    request.body = std::move(*unpacked);
  }
  return request;
}

}  // namespace

// One connection with its requests, one after the other.
class Listener::Session : public std::enable_shared_from_this<Session> {
 public:
  Session(Listener& listener, tcp::socket socket)
      : listener(listener), stream(std::move(socket)), timer(stream.get_executor()) {}

  void Read() {
    parser.emplace();
    parser->body_limit(largestBody);
    http::async_read(stream, buffer, *parser, [self = shared_from_this()](error_code error, std::size_t) {
      if (!error) self->Handle();
    });
  }

 private:
  void Handle() {
    const bool isRefused = IsFromBrowser(parser->get());
    if (!isRefused && boost::beast::websocket::is_upgrade(parser->get())) {
      listener.chat.Accept(stream.release_socket(), parser->release());
      return;
    }
    const bool headOnly = parser->get().method() == http::verb::head;
    response = {};
    response.version(parser->get().version());
    response.keep_alive(parser->get().keep_alive());
    const auto request = ReadRequest(parser->get());
    Answer answer = isRefused ? Answer{{403, "Not for browsers"}}
                    : request ? listener.handler(*request)
                              : Answer{{400, "Damaged body"}};
    response.result(answer.reply.status);
    response.content_length(answer.reply.body.size());
    if (!headOnly) response.body() = std::move(answer.reply.body);

    timer.expires_after(std::chrono::milliseconds(answer.delayMilliseconds));
    timer.async_wait([self = shared_from_this(), cut = answer.cut](error_code) {
      if (!cut) self->Write();
    });
  }

  void Write() {
    http::async_write(stream, response, [self = shared_from_this()](error_code error, std::size_t) {
      if (!error && self->response.keep_alive()) self->Read();
    });
  }

  Listener& listener;
  boost::beast::tcp_stream stream;
  boost::asio::steady_timer timer;
  boost::beast::flat_buffer buffer;
  std::optional<http::request_parser<http::string_body>> parser;
  http::response<http::string_body> response;
};

Listener::Listener(boost::asio::io_context& context, unsigned short port, Handler handler, ChatRoom& chat)
    : acceptor(context, {boost::asio::ip::address_v4::loopback(), port}), handler(std::move(handler)), chat(chat) {
  Accept();
}

void Listener::Accept() {
  acceptor.async_accept([this](error_code error, tcp::socket socket) {
    if (!error) std::make_shared<Session>(*this, std::move(socket))->Read();
    Accept();
  });
}

}  // namespace kestrune
