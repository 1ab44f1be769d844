#pragma once

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/ssl/stream.hpp>
#include <boost/beast/core/role.hpp>
#include <functional>
#include <memory>
#include <optional>
#include <string>

namespace kestrune {

// Bytes to and from a server, encrypted or not. Callbacks are plain std::functions, so that a protocol over it is
// compiled once, and not again for each kind of callback and stream.
class Transport {
 public:
  using Error = boost::system::error_code;
  using Then = std::function<void(Error)>;
  using Moved = std::function<void(Error, std::size_t)>;
  using Places = boost::asio::ip::tcp::resolver::results_type;

  explicit Transport(boost::asio::io_context& io) : socket(io) {}
  // Takes over a connected socket.
  explicit Transport(boost::asio::ip::tcp::socket socket) : socket(std::move(socket)) {}

  void Connect(const Places& places, Then then);
  void Encrypt(boost::asio::ssl::context& context, const std::string& host, Then then);
  void Close();

  // --- What a stream has to offer to a protocol of Boost.
  using executor_type = boost::asio::ip::tcp::socket::executor_type;
  executor_type get_executor() { return socket.get_executor(); }
  template <class Buffers, class Handler>
  void async_read_some(const Buffers& buffers, Handler&& handler) {
    Read(FirstOf<boost::asio::mutable_buffer>(buffers), Plain(std::forward<Handler>(handler)));
  }
  template <class Buffers, class Handler>
  void async_write_some(const Buffers& buffers, Handler&& handler) {
    Write(FirstOf<boost::asio::const_buffer>(buffers), Plain(std::forward<Handler>(handler)));
  }
  template <class Handler>
  friend void async_teardown(boost::beast::role_type, Transport& transport, Handler&& handler) {
    transport.Shutdown(Plain(std::forward<Handler>(handler)));
  }
  friend void beast_close_socket(Transport& transport) { transport.Close(); }

 private:
  void Read(boost::asio::mutable_buffer to, Moved then);
  void Write(boost::asio::const_buffer from, Moved then);
  void Shutdown(Then then);

  template <class Buffer, class Buffers>
  static Buffer FirstOf(const Buffers& buffers) {
    for (auto it = boost::asio::buffer_sequence_begin(buffers); it != boost::asio::buffer_sequence_end(buffers); ++it)
      if (const Buffer buffer = *it; buffer.size() > 0) return buffer;
    return {};
  }
  // Boost's handlers can only be moved, but a std::function must be copyable.
  template <class Handler>
  static auto Plain(Handler&& handler) {
    return [kept = std::make_shared<std::decay_t<Handler>>(std::forward<Handler>(handler))](auto... results) {
      std::move (*kept)(results...);
    };
  }

  boost::asio::ip::tcp::socket socket;
  std::optional<boost::asio::ssl::stream<boost::asio::ip::tcp::socket&>> tls;
};

}  // namespace kestrune
