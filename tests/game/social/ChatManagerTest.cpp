#include "engine/scene/Template.h"
#include "game/social/chat/ChatManager.h"
#include "game/social/chat/ChatMessage.h"
#include "game/ui/MessageWindow.h"
#include "server/GameServer.h"
#include "tests/game/net/OnlineTest.h"

namespace kestrune {
namespace {

TEST(ChatLimiter, ClosesAfterFiveMessagesInTenSeconds) {
  using enum ChatLimiter::Answer;
  ChatLimiter limiter;
  for (const double time : {0.0, 1.0, 2.0, 3.0, 9.0}) EXPECT_EQ(limiter.Ask(time), Yes);
  EXPECT_EQ(limiter.Ask(9.5), TooMany);
  EXPECT_EQ(limiter.Ask(10), StillClosed);
  for (int i = 0; i < 5; ++i) EXPECT_EQ(limiter.Ask(10.1), Yes);
  EXPECT_EQ(limiter.Ask(10.2), TooMany);
}

TEST(ForbiddenWords, CoversOneWordAfterTheOther) {
  EXPECT_EQ(ForbiddenWords("bad, ba").Filter("bad bat Bad"), "xxx xxxt Bad");
  EXPECT_EQ(ForbiddenWords("ba,, \r\nbad").Filter("bad bat"), "xxxd xxxt");
}

class ChatManagerTest : public OnlineTest {
 protected:
  ChatManagerTest() {
    root->HUD->MessageWindow = Template::Find("HUD/MessageWindow")->Make<MessageWindow>();
    root->ChatManager = chat = root->object->Add<ChatManager>();
    root->RemoteData->ChatServerURL = server.ChatAddress();
    root->UserData->SetAccountInfo(UserData::AccountInfoType::AccountID, "12345");
    root->UserData->SetAccountInfo(UserData::AccountInfoType::NickName, "Ann");
    root->GuildInfo->MyGuildData->id = 57;
    root->UserData->CurrentStage = 1;
    friendly.OnMessage = [this](const std::string& text) { heard += text; };
    EXPECT_TRUE(WaitFor([&] { return friendly.GetState() == WebSocket::State::Open; }));
  }
  bool Connect() {
    chat->Connect();
    return WaitFor([&] { return chat->IsConnected(); });
  }

  GameServer server{{}};
  Ref<ChatManager> chat;
  // Of the same guild, on another channel.
  WebSocket friendly{server.ChatAddress() + "?accountId=1&channelId=2&guildChannelId=1057"};
  std::string heard;
};

TEST_F(ChatManagerTest, SpeaksToTheGuildAndToEveryone) {
  ASSERT_TRUE(Connect());
  chat->SendMessage(ChatMessage::Make("world").Wrap(0), true);
  chat->SendMessage(ChatMessage::Make("Hello \"guild\"").Wrap(1), true);
  chat->SendBroadCastMessage(72001, "Ann", -1, 15);
  EXPECT_TRUE(WaitFor([&] { return heard.find("72001") != heard.npos; }));
  EXPECT_EQ(
      heard,
      R"({"type":1,"msg":"{\"id\":\"\",\"nick\":\"Ann\",\"lv\":1,\"face\":\"\",\"chat\":\"Hello \\\"guild\\\"\"}",)"
      R"("accountId":12345})"
      R"({"type":3,"msg":"{\"id\":\"\",\"nick\":\"Ann\",\"lv\":1,\"face\":\"\",\"chat\":\"{\\\"key\\\":72001,)"
      R"(\\\"argName\\\":\\\"Ann\\\",\\\"argLocalizeDataValue\\\":-1,\\\"argNormalValue\\\":15}\"}","accountId":12345})");
}

TEST_F(ChatManagerTest, OpensWithTheSecondStageAndMovesWithTheGuild) {
  root->UserData->CurrentStage = 0;
  root->UserData->CurrentSection = 9;
  chat->Connect();
  EXPECT_FALSE(chat->IsConnected());

  root->UserData->CurrentStage = 1;
  root->GuildInfo->MyGuildData->id = 0;
  ASSERT_TRUE(Connect());
  root->GuildInfo->MyGuildData->id = 57;
  chat->Disconnect();
  EXPECT_FALSE(chat->IsConnected());
  ASSERT_TRUE(Connect());
  chat->SendMessage(ChatMessage::Make("hi").Wrap(1), true);
  EXPECT_TRUE(WaitFor([&] { return heard.find("hi") != heard.npos; }));
}

// The network has forgotten the old connection and tells nobody: what is written there would be lost.
TEST_F(ChatManagerTest, AfterALongRestItHasANewConnection) {
  ASSERT_TRUE(Connect());
  // Keeps the game from renewing its login after the rest as well.
  root->TimeManager->refreshingToken = true;
  root->AppPauseTime -= 31;
  Step();
  EXPECT_FALSE(chat->IsConnected());
  EXPECT_TRUE(WaitFor([&] { return chat->IsConnected(); }));
  Step();
  EXPECT_TRUE(chat->IsConnected());
}

TEST_F(ChatManagerTest, ComesBackWheneverItWasLostUntilThePlayerLeaves) {
  const auto playFor = [this](int seconds) {
    for (int step = 0; step < seconds * 10; ++step) {
      Step();
      WebSocket::WaitForAnswers();
    }
  };
  auto brief = std::make_unique<GameServer>(GameServer::Options{});
  root->RemoteData->ChatServerURL = brief->ChatAddress();
  ASSERT_TRUE(Connect());
  brief.reset();
  ASSERT_TRUE(WaitFor([&] { return !chat->IsConnected(); }));
  playFor(300);
  EXPECT_FALSE(chat->IsConnected());
  root->RemoteData->ChatServerURL = server.ChatAddress();
  playFor(61);
  EXPECT_TRUE(chat->IsConnected());

  root->RemoteData->ChatServerURL = "ws://127.0.0.1:1";
  chat->Disconnect();
  chat->Connect();
  playFor(10);
  chat->Disconnect();
  root->RemoteData->ChatServerURL = server.ChatAddress();
  playFor(61);
  EXPECT_FALSE(chat->IsConnected());
}

}  // namespace
}  // namespace kestrune
