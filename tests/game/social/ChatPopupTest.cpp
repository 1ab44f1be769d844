#include <chrono>
#include <thread>

#include "engine/draw/Camera.h"
#include "engine/draw/Input.h"
#include "engine/ui/ScrollView.h"
#include "game/guild/Membership.h"
#include "game/hud/effects/WorldChatMsg.h"
#include "game/net/requests/GuildInfo.h"
#include "game/social/chat/BlockListPopup.h"
#include "game/social/chat/ChatItem.h"
#include "game/social/chat/ChatManager.h"
#include "game/social/chat/ChatMessage.h"
#include "game/social/chat/ChatPopup.h"
#include "tests/game/social/SocialTest.h"

namespace kestrune {

namespace {

class ChatPopupTest : public SocialTest {
 protected:
  void SetUp() override {
    StartAs("ready-month");
    chat = Windows().ChatPopup;
  }
  // The sockets run in real time.
  static bool WaitFor(const std::function<bool()>& condition) {
    return BootedGame::RunUntil([&] {
      std::this_thread::sleep_for(std::chrono::milliseconds(2));
      return condition();
    });
  }
  static std::string From(int account, std::string text, int type = 0) {
    Json envelope =
        *Json::Parse(ChatMessage{.nick = "Bo", .lv = 7, .face = "lock", .chat = std::move(text)}.Wrap(type));
    envelope.Set("accountId", account);
    return envelope.Write();
  }
  static std::vector<std::string> Texts(const ScrollView& list) {
    std::vector<std::string> texts;
    list.object->ForEachInChildren<ChatItem>([&](ChatItem& item) { texts.push_back(item.Msg->Text()); });
    return texts;
  }
  void Send(std::string_view text) {
    chat->Msg->SetTyped(text);
    chat->SendBtn->Press();
  }

  Ref<ChatPopup> chat;
};

TEST_F(ChatPopupTest, TwoPlayersTalkUntilOneBlocksTheOther) {
  WebSocket other(game.Server.ChatAddress() + "?accountId=9001&channelId=1&guildChannelId=1000");
  std::string heard;
  other.OnMessage = [&](const std::string& text) { heard += text; };
  OpenFromMenu("worldChatBtn");
  ASSERT_TRUE(WaitFor(
      [&] { return other.GetState() == WebSocket::State::Open && Root::Instance()->ChatManager->IsConnected(); }));
  const auto shows = [&](std::size_t count) {
    return WaitFor([&] { return Texts(*chat->ScrollWorld).size() == count; });
  };
  Send("안녕 🐉");
  ASSERT_TRUE(shows(1));
  EXPECT_EQ(chat->Msg->Typed(), "");
  other.Send(From(0, "<b>shit</b>"));
  ASSERT_TRUE(shows(2));
  EXPECT_EQ(Texts(*chat->ScrollWorld).back(), "<b>xxx</b>");

  Press("faceImg");
  Press("UserBlockButton");
  Press("OKBtn");
  ASSERT_TRUE(shows(1));
  Windows().DeactivateUserInfoPopup();
  other.Send(From(0, "unheard"));
  ASSERT_TRUE(WaitFor([&] { return heard.find("unheard") != heard.npos; }));
  Send("bye");
  ASSERT_TRUE(shows(2));
  Press("blockListPopupButton");
  Press("unBlockButton");
  other.Send(From(0, "sorry"));
  ASSERT_TRUE(shows(3));
  EXPECT_EQ(Texts(*chat->ScrollWorld), (std::vector<std::string>{"안녕 🐉", "bye", "sorry"}));
  EXPECT_NE(heard.find("안녕"), heard.npos);

  // A guide has closed all windows.
  Windows().CloseAllContent();
  OpenFromMenu("worldChatBtn");
  EXPECT_FALSE(chat->blockListPopup->object->IsShown());
}

TEST_F(ChatPopupTest, WhatIsNotSentStaysInTheField) {
  OpenFromMenu("worldChatBtn");
  Root::Instance()->ChatManager->Disconnect();
  std::string families;
  for (int count = 0; count < 25; ++count) families += "👨‍👩‍👧";
  Send(families + "a");
  EXPECT_TRUE(Onlooker::Reads(100162));
  Send(families);
  EXPECT_TRUE(Onlooker::Reads(140002));
  chat->Msg->Activate();
  EXPECT_EQ(chat->Msg->Typed(), families);
}

TEST_F(ChatPopupTest, EachListKeepsItsNewestFifty) {
  chat->AddMessage(From(5, "guild", 1));
  for (int count = 0; count < 60; ++count) chat->AddMessage(R"({"type":2,"msg":{"en":"The server rests tonight"}})");
  for (int number = 0; number < 500; ++number) chat->AddMessage(From(5, std::to_string(number)));
  OpenFromMenu("worldChatBtn");
  RunningGame::Run(0.5f);
  chat->AddMessage(From(5, "last"));
  RunningGame::Run(0.1f);
  const auto texts = Texts(*chat->ScrollWorld);
  ASSERT_EQ(texts.size(), 50u);
  EXPECT_EQ(texts.front() + texts.back(), "451last");
  EXPECT_EQ(chat->ScrollWorld->Content->object->Children().size(), 100u) << "the server's notices count apart";
  EXPECT_NEAR(chat->ScrollWorld->VerticalPosition(), 0, 0.001);
  EXPECT_EQ(Texts(*chat->ScrollGuild), std::vector<std::string>{"guild"});

  // After a change of guild, the guild's list starts empty.
  Membership::AnnounceChange();
  RunningGame::Run(0.1f);
  EXPECT_TRUE(Texts(*chat->ScrollGuild).empty());
}

TEST_F(ChatPopupTest, TheListFollowsNewMessagesOnlyAtItsEnd) {
  for (int number = 0; number < 20; ++number) chat->AddMessage(From(5, std::to_string(number)));
  OpenFromMenu("worldChatBtn");
  RunningGame::Run(0.3f);
  ScrollView& list = *chat->ScrollWorld;
  list.SetVerticalPosition(0.5f);
  chat->AddMessage(R"({"type":2,"msg":{"en":"The server rests tonight"}})");
  chat->AddMessage(From(5, "later"));
  RunningGame::Run(0.1f);
  EXPECT_NEAR(list.VerticalPosition(), 0.5, 0.001);
  EXPECT_TRUE(Onlooker::Reads("The server rests tonight"));
  list.SetVerticalPosition(0);
  RunningGame::Run(0.1f);
  EXPECT_EQ(Texts(list).back(), "later");

  // A thumb rests on the end of the list, and trembles.
  const Vec2 middle = Camera::OfInterface()->WorldToScreen(list.object->GetRect()->WorldArea().Center());
  const auto touch = [&](InputEvent::Kind kind, float below) {
    Input::Add({.kind = kind, .position = middle - Vec2{0, below}});
    RunningGame::Run(0.1f);
  };
  touch(InputEvent::Kind::TouchDown, 0);
  touch(InputEvent::Kind::TouchMove, 30);
  touch(InputEvent::Kind::TouchMove, 50);
  chat->AddMessage(From(5, "meanwhile"));
  RunningGame::Run(0.1f);
  touch(InputEvent::Kind::TouchMove, 49);
  touch(InputEvent::Kind::TouchUp, 49);
  chat->AddMessage(From(5, "afterwards"));
  RunningGame::Run(0.5f);
  EXPECT_EQ(Texts(list).back(), "afterwards");
  EXPECT_NEAR(list.VerticalPosition(), 0, 0.001);
}

TEST_F(ChatPopupTest, ReadsEveryFormOfEnvelope) {
  const std::pair<std::string, std::optional<std::string>> cases[] = {
      {R"({"type":"1","msg":{"chat":"nested"}})", "nested"},
      {R"({"type":"odd","msg":"{\"chat\":\"a\\nb\"}"})", "a b"},
      {R"({"type":2,"msg":{"kr":"공지","en":"Notice"}})", "Notice"},
      {R"({"type":3,"msg":"plain shit"})", "plain xxx"},
      {From(5, ChatManager::LocalizedMsg{72001, "shit", -1, 15}.Write(), 3), "xxx has drawn 15!"},
      {From(5, " {broken", 3), " {broken"},
      {From(5, std::string(5000, 'a'), 3), std::string(100, 'a')},
      {R"({"msg":{"chat":"no type"}})", {}},
      {R"({"type":4,"msg":{"chat":"unknown"}})", {}},
      {R"({"type":0,"msg":"no body"})", {}},
      {"[", {}}};
  for (const auto& [envelope, text] : cases) {
    const auto line = ChatLine::Read(envelope);
    EXPECT_EQ(line ? std::optional(line->text) : std::nullopt, text) << envelope;
  }

  User().AddBlockedUser({.accountID = 5, .nickName = "Bo"});
  chat->AddMessage(From(5, "blocked banner", 3));
  EXPECT_FALSE(Onlooker::Reads("blocked banner"));
  chat->AddMessage(From(6, "open banner", 3));
  EXPECT_TRUE(Onlooker::Reads("open banner"));
  chat->AddMessage(From(7, "next banner", 3));
  EXPECT_FALSE(Onlooker::Reads("next banner")) << "within the minute";
  chat->AddMessage(R"({"type":3,"msg":"server's banner"})");
  EXPECT_TRUE(Onlooker::Reads("server's banner"));
  chat->AddMessage(From(std::stoi(User().GetAccountInfo(Info::AccountID)), "own banner", 3));
  EXPECT_TRUE(Onlooker::Reads("own banner"));
}

}  // namespace

}  // namespace kestrune
