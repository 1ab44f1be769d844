#include <fmt/format.h>
#include <gtest/gtest.h>

#include <boost/beast/websocket.hpp>

#include "server/ChatRoom.h"
#include "tests/server/Client.h"

namespace kestrune {
namespace {

class Talker {
 public:
  Talker(const GameServer& server, int account, int channel, int guild) : stream(context) {
    const Client client(server);
    stream.next_layer().connect(client.endpoint);
    stream.handshake("localhost",
                     fmt::format("/chat?accountId={}&channelId={}&guildChannelId={}", account, channel, 1000 + guild));
  }
  void Say(const std::string& text) { stream.write(boost::asio::buffer(text)); }
  std::string Hear() {
    boost::beast::flat_buffer buffer;
    stream.read(buffer);
    return boost::beast::buffers_to_string(buffer.data());
  }

 private:
  boost::asio::io_context context;
  boost::beast::websocket::stream<boost::beast::tcp_stream> stream;
};

TEST(ChatRoom, RelaysToTheSameChannelOrGuild) {
  const GameServer server{{.testControl = true}};
  Talker ann(server, 1, 1, 7), bob(server, 2, 1, 0), cid(server, 3, 2, 7);
  ann.Say(R"({"type":0,"msg":"{\"chat\":\"world\"}"})");
  ann.Say(R"({"type":1,"msg":"guild"})");
  ann.Say(R"({"type":3,"msg":"everyone"})");
  const std::string world = R"({"type":0,"msg":"{\"chat\":\"world\"}","accountId":1})",
                    guild = R"({"type":1,"msg":"guild","accountId":1})",
                    everyone = R"({"type":3,"msg":"everyone","accountId":1})";
  for (const std::string& text : {world, guild, everyone}) EXPECT_EQ(ann.Hear(), text);
  for (const std::string& text : {world, everyone}) EXPECT_EQ(bob.Hear(), text);
  for (const std::string& text : {guild, everyone}) EXPECT_EQ(cid.Hear(), text);

  // Without a guild there is nobody to talk to.
  for (const char* text : {R"({"type":1,"msg":"hello?"})", R"({"type":2,"msg":"{}"})", "nonsense"}) {
    bob.Say(text);
    EXPECT_EQ(Json::Parse(bob.Hear()).value()["type"].AsText(), "error") << text;
  }
  Client(server).Send("POST", "/control/notice", R"({"en":"Soon"})");
  EXPECT_EQ(cid.Hear(), R"({"type":2,"msg":"{\"en\":\"Soon\"}"})");
}

}  // namespace
}  // namespace kestrune
