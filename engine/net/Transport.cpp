#include "engine/net/Transport.h"

#include <boost/asio/connect.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/ssl/context.hpp>
#include <boost/asio/ssl/host_name_verification.hpp>

namespace kestrune {

namespace asio = boost::asio;
using asio::ip::tcp;

void Transport::Connect(const Places& places, Then then) {
  asio::async_connect(socket, places, [then = std::move(then)](Error error, const tcp::endpoint&) { then(error); });
}

void Transport::Encrypt(asio::ssl::context& context, const std::string& host, Then then) {
  tls.emplace(socket, context);
  SSL_set_tlsext_host_name(tls->native_handle(), host.c_str());
  tls->set_verify_callback(asio::ssl::host_name_verification(host));
  tls->async_handshake(asio::ssl::stream_base::client, std::move(then));
}

void Transport::Close() {
  Error ignored;
  socket.close(ignored);
}

void Transport::Read(asio::mutable_buffer to, Moved then) {
  tls ? tls->async_read_some(to, std::move(then)) : socket.async_read_some(to, std::move(then));
}

void Transport::Write(asio::const_buffer from, Moved then) {
  tls ? tls->async_write_some(from, std::move(then)) : socket.async_write_some(from, std::move(then));
}

void Transport::Shutdown(Then then) {
  if (tls) return tls->async_shutdown(std::move(then));
  Error error;
  socket.shutdown(tcp::socket::shutdown_both, error);
  Close();
  asio::post(get_executor(), [then = std::move(then)] { then({}); });
}

}  // namespace kestrune
