#pragma once

#include <boost/asio/ip/tcp.hpp>
#include <boost/beast/http/message.hpp>
#include <boost/beast/http/string_body.hpp>
#include <memory>
#include <set>
#include <string>
#include <string_view>

namespace kestrune {

// Relays what each player writes to the players of the same channel or guild, the writer included.
class ChatRoom {
 public:
  using Handshake = boost::beast::http::request<boost::beast::http::string_body>;

  // Takes over a connection that asked for a WebSocket.
  void Accept(boost::asio::ip::tcp::socket socket, Handshake handshake);
  // Texts by language code, shown to everyone.
  void SendNotice(std::string_view texts);

 private:
  class Guest;

  void Relay(Guest& from, std::string_view text);

  std::set<Guest*> guests;
};

}  // namespace kestrune
