#include "engine/net/Transport.h"

#include <boost/asio/connect.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/ssl/context.hpp>
#include <boost/asio/ssl/host_name_verification.hpp>
#include <boost/asio/steady_timer.hpp>

namespace kestrune {

namespace asio = boost::asio;
using asio::ip::tcp;
using namespace std::chrono_literals;

namespace {

// An address that does not answer leaves time for the others; the last may take all there is.
constexpr std::chrono::seconds AnswerLimit = 2s, NoLimit = 24h;

}  // namespace

void Transport::Connect(const Places& places, Then then) {
  const auto patience = std::make_shared<asio::steady_timer>(get_executor());
  const auto begin = [this, patience, left = places.size()](Error, const tcp::endpoint&) mutable {
    patience->expires_after(--left > 0 ? AnswerLimit : NoLimit);
    patience->async_wait([this, patience](Error ignored) {
      // The socket may just have been closed, so an error does not matter.
      if (patience->expiry() <= asio::steady_timer::clock_type::now()) socket.cancel(ignored);
    });
    return true;
  };
  asio::async_connect(socket, places, begin, [patience, then = std::move(then)](Error error, const tcp::endpoint&) {
    patience->expires_after(NoLimit);
    then(error);
  });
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
