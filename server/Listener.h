#pragma once

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <functional>

#include "server/Message.h"

namespace kestrune {

class ChatRoom;

// Takes HTTP and chat connections on the loopback address.
class Listener {
 public:
  struct Answer {
    ServerReply reply;
    int delayMilliseconds = 0;
    // Ends the connection in place of a reply.
    bool cut = false;
  };
  using Handler = std::function<Answer(const ServerRequest&)>;

  // Port 0 takes a free one.
  Listener(boost::asio::io_context& context, unsigned short port, Handler handler, ChatRoom& chat);

  unsigned short Port() const { return acceptor.local_endpoint().port(); }

 private:
  class Session;

  void Accept();

  boost::asio::ip::tcp::acceptor acceptor;
  Handler handler;
  ChatRoom& chat;
};

}  // namespace kestrune
