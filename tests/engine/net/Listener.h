#pragma once

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <functional>
#include <string>
#include <thread>
#include <utility>

namespace kestrune {

// A server on this machine that hands each connection to the test, one after the other.
class Listener {
 public:
  using Socket = boost::asio::ip::tcp::socket;

  explicit Listener(std::function<void(Socket)> serve)
      : thread([this, serve = std::move(serve)] {
          boost::system::error_code error;
          for (;;) {
            Socket socket(io);
            acceptor.accept(socket, error);
            if (isEnding) return;
            try {
              serve(std::move(socket));
            } catch (const boost::system::system_error&) {
              // The client went away, as some tests want.
            }
          }
        }) {}
  ~Listener() {
    isEnding = true;
    // A last connection wakes the thread.
    boost::system::error_code error;
    Socket(io).connect(acceptor.local_endpoint(), error);
    thread.join();
  }

  std::string Address(const std::string& scheme) const {
    return scheme + "://localhost:" + std::to_string(acceptor.local_endpoint().port());
  }

 private:
  std::atomic<bool> isEnding = false;
  boost::asio::io_context io;
  boost::asio::ip::tcp::acceptor acceptor{io, {boost::asio::ip::address_v4::loopback(), 0}};
  std::thread thread;
};

}  // namespace kestrune
