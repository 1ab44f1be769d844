#include "game/social/chat/ChatManager.h"

#include <fmt/format.h>

#include <cctype>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Tasks.h"
#include "engine/base/TextFormat.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/DataFiles.h"
#include "game/data/GameData.h"
#include "game/net/RemoteData.h"
#include "game/net/ServerAddress.h"
#include "game/net/ServerValue.h"
#include "game/net/requests/GuildInfo.h"
#include "game/rules/PlayerFacts.h"
#include "game/social/chat/ChatMessage.h"
#include "game/social/chat/ChatPopup.h"
#include "game/state/UserData.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(ChatManager);

namespace {

// Stage and section as one number: the chat opens with the second stage.
constexpr int FirstProgress = 10;
constexpr int TooManyText = 100955, RestrictedText = 100956;
constexpr int Broadcast = 3;
// Added to the guild's id, so that a guild's channel never has the id of a server channel.
constexpr int FirstGuildChannel = 1000;
// In seconds, between two attempts to reconnect.
constexpr float FirstPause = 2, LongestPause = 60;

std::string Escape(std::string_view value) {
  std::string escaped;
  for (const unsigned char byte : value)
    escaped += std::isalnum(byte) || byte == '-' ? std::string(1, char(byte)) : fmt::format("%{:02X}", byte);
  return escaped;
}

std::string MakeAddress() {
  const Root& root = *Root::Instance();
  const auto account = [&root](UserData::AccountInfoType type) { return Escape(root.UserData->GetAccountInfo(type)); };
  return fmt::format("{}?accountId={}&channelId={}&guildChannelId={}", SecureAddress(root.RemoteData->ChatServerURL),
                     account(UserData::AccountInfoType::AccountID), account(UserData::AccountInfoType::Channel),
                     root.GuildInfo->MyGuildData->id + FirstGuildChannel);
}

}  // namespace

std::string ChatManager::LocalizedMsg::Write() const {
  JsonWriter json;
  json.BeginObject().Member("key", key).Member("argName", argName).Member("argLocalizeDataValue", argLocalizeDataValue);
  return json.Member("argNormalValue", argNormalValue).EndObject().Text();
}

std::string ChatManager::LocalizedMsg::Read() const {
  const GameData& data = *Root::Instance()->GameData;
  std::string value;
  if (argLocalizeDataValue >= 0) {
    value = data.LocalizedText(argLocalizeDataValue);
  } else if (argNormalValue >= 0) {
    value = std::to_string(argNormalValue);
  }
  return FormatText(data.LocalizedText(key), argName, value);
}

void ChatManager::Connect() {
  const Root& root = *Root::Instance();
  if (PlayerFacts::StageProgress(*root.UserData) < FirstProgress)
    return Toast(Localized(Texts::OpensAtStage, FirstProgress + 1));
  if (websocket && websocket->GetState() <= WebSocket::State::Open) return;

  websocket = std::make_unique<WebSocket>(MakeAddress());
  websocket->OnOpen = [this] { limiter.Reset(); };
  websocket->OnMessage = [this](const std::string& text) { Take(text); };
  websocket->OnError = [](const std::string& reason) { Log::Warning("Chat Error: {}", reason); };
  websocket->OnClose = [this] {
    if (comeback.IsDone()) comeback = StartRoutine(ComeBack());
  };
}

// The pauses between the attempts grow: a device that wakes up has its network after seconds, a server restarts in
// minutes.
Routine ChatManager::ComeBack() {
  for (float pause = FirstPause; !IsConnected(); pause = std::min(2 * pause, LongestPause)) {
    // The pauses vary at random, so that not all players reconnect at the same moment after a restart of the server.
    co_await RealSeconds{pause * Random::Between(0.5f, 1.0f)};
    // The session has ended, as after an error of the server. The next start connects.
    if (!Root::Instance()->UserData->DataInit) co_return;
    Connect();
  }
}

// The destructor of the WebSocket closes the connection properly.
void ChatManager::Disconnect() {
  StopRoutine(comeback);
  websocket.reset();
  limiter.Reset();
}

void ChatManager::Take(const std::string& text) {
  const auto message = Json::Parse(text);
  if (!message || !message->IsObject()) return Log::Warning("Not a chat message: {}", text);
  if (ServerText((*message)["type"]) == "error") return Log::Warning("Chat Error: {}", ServerText((*message)["error"]));
  if (ChatPopup) ChatPopup->AddMessage(text);
}

bool ChatManager::SendMessage(const std::string& msg, bool checkMsg) {
  if (!IsConnected() || msg.empty() || !CanSendMessage(checkMsg)) return false;
  websocket->Send(msg);
  return true;
}

bool ChatManager::CanSendMessage(bool showMsg) {
  const ChatLimiter::Answer answer = limiter.Ask(Time::Now());
  if (answer == ChatLimiter::Answer::Yes) return true;
  if (showMsg) Toast(answer == ChatLimiter::Answer::TooMany ? TooManyText : RestrictedText);
  return false;
}

void ChatManager::SendBroadCastMessage(std::string msg) {
  if (IsConnected()) SendMessage(ChatMessage::Make(std::move(msg)).Wrap(Broadcast), false);
}

void ChatManager::SendBroadCastMessage(int type, std::string argName, int argLocalizeDataValue, int argNormalValue) {
  SendBroadCastMessage(LocalizedMsg{type, std::move(argName), argLocalizeDataValue, argNormalValue}.Write());
}

void ChatManager::DoLoadForbiddenWords() {
  const auto reading = Tasks::Run([] {
    const auto list = DataFiles::Read("forbidden");
    // A damaged download has been set aside by now, so the second reading brings the built-in list.
    return list ? list : DataFiles::Read("forbidden");
  });
  reading.Then([this, alive = Ref<ChatManager>(this), reading] {
    if (!alive || reading.HasFailed()) return;
    const auto& list = reading.Result();
    if (!list || list->empty()) return Log::Error("[ForbiddenWordLoader] Forbidden words load failed!");
    forbiddenWords = ForbiddenWords(*list);
  });
}

}  // namespace kestrune
