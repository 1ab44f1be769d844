#include "server/ChatRoom.h"

#include <boost/beast/core/buffers_to_string.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/websocket/stream.hpp>
#include <charconv>
#include <deque>

#include "engine/base/Json.h"
#include "engine/net/Transport.h"

namespace kestrune {
namespace {

namespace beast = boost::beast;
using boost::system::error_code;

enum MessageType { World = 0, Guild = 1, Notice = 2, Broadcast = 3 };
// Players without a guild all give this guild channel.
constexpr int noGuild = 1000;

int ReadQuery(const ChatRoom::Handshake& handshake, std::string_view key) {
  const std::string target(handshake.target());
  int value = 0;
  const auto start = target.find(std::string(key) + "=");
  if (start != target.npos)
    std::from_chars(target.data() + start + key.size() + 1, target.data() + target.size(), value);
  return value;
}

}  // namespace

class ChatRoom::Guest : public std::enable_shared_from_this<Guest> {
 public:
  Guest(ChatRoom& room, boost::asio::ip::tcp::socket socket, const Handshake& handshake)
      : account(ReadQuery(handshake, "accountId")),
        channel(ReadQuery(handshake, "channelId")),
        guild(ReadQuery(handshake, "guildChannelId")),
        room(room),
        stream(std::move(socket)) {}
  Guest(const Guest&) = delete;
  Guest& operator=(const Guest&) = delete;
  ~Guest() { room.guests.erase(this); }

  void Start(const Handshake& handshake) {
    stream.set_option(beast::websocket::stream_base::timeout::suggested(beast::role_type::server));
    stream.async_accept(handshake, [self = shared_from_this()](error_code error) {
      if (error) return;
      self->room.guests.insert(self.get());
      self->Read();
    });
  }

  void Send(std::shared_ptr<const std::string> text) {
    outgoing.push_back(std::move(text));
    if (outgoing.size() == 1) Write();
  }

  const int account, channel, guild;

 private:
  void Read() {
    stream.async_read(buffer, [self = shared_from_this()](error_code error, std::size_t) {
      if (error) return;
      self->room.Relay(*self, beast::buffers_to_string(self->buffer.data()));
      self->buffer.clear();
      self->Read();
    });
  }

  void Write() {
    stream.text(true);
    stream.async_write(boost::asio::buffer(*outgoing.front()),
                       [self = shared_from_this()](error_code error, std::size_t) {
                         self->outgoing.pop_front();
                         if (!error && !self->outgoing.empty()) self->Write();
                       });
  }

  ChatRoom& room;
  beast::websocket::stream<Transport> stream;
  beast::flat_buffer buffer;
  std::deque<std::shared_ptr<const std::string>> outgoing;
};

void ChatRoom::Accept(boost::asio::ip::tcp::socket socket, Handshake handshake) {
  const auto shared = std::make_shared<const Handshake>(std::move(handshake));
  std::make_shared<Guest>(*this, std::move(socket), *shared)->Start(*shared);
}

void ChatRoom::Relay(Guest& from, std::string_view text) {
  const auto message = Json::Parse(text);
  const int type = message ? (*message)["type"].AsNumber(-1) : -1;
  const bool allowed = type == World || type == Broadcast || (type == Guild && from.guild != noGuild);
  if (!allowed || !(*message)["msg"].IsText()) {
    from.Send(std::make_shared<const std::string>(R"({"type":"error","error":"Unknown message"})"));
    return;
  }
  JsonWriter relayed;
  relayed.BeginObject().Member("type", type).Member("msg", (*message)["msg"].AsText());
  relayed.Member("accountId", from.account).EndObject();
  const auto shared = std::make_shared<const std::string>(std::move(relayed.Text()));
  for (Guest* guest : guests) {
    const bool hears =
        type == Broadcast || (type == World ? guest->channel == from.channel : guest->guild == from.guild);
    if (hears) guest->Send(shared);
  }
}

void ChatRoom::SendNotice(std::string_view texts) {
  JsonWriter notice;
  notice.BeginObject().Member("type", int{Notice}).Member("msg", texts).EndObject();
  const auto shared = std::make_shared<const std::string>(std::move(notice.Text()));
  for (Guest* guest : guests) guest->Send(shared);
}

}  // namespace kestrune
