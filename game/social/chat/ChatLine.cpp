#include "game/social/chat/ChatLine.h"

#include "engine/base/Log.h"
#include "game/app/Root.h"
#include "game/net/ServerLanguage.h"
#include "game/net/ServerValue.h"
#include "game/social/chat/ChatManager.h"
#include "game/social/chat/PlayerText.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {

// In code points, of which an emoji may have several.
constexpr int LongestName = 32, LongestMessage = 200, LongestBroadcast = 100, LongestNotice = 400;

std::string Filtered(std::string_view text, int maxLength) {
  return Root::Instance()->ChatManager->FilterMessage(PlayerText(text, maxLength));
}

std::string ReadBroadcast(const Json& msg) {
  const Json body = ServerJson(msg);
  if (!body.IsObject()) return ServerText(msg);
  std::string chat = ServerText(body["chat"]);
  const std::size_t start = chat.find_first_not_of(" \t\r\n");
  if (start == chat.npos || chat[start] != '{') return chat;
  try {
    const Json record = Json::Parse(chat).value();
    return ChatManager::LocalizedMsg{
        ServerNumber<int>(record["key"]).value(), PlayerText(ServerText(record["argName"]), LongestName),
        ServerNumber<int>(record["argLocalizeDataValue"], -1), ServerNumber<int>(record["argNormalValue"], -1)}
        .Read();
  } catch (const std::exception& error) {
    Log::Warning("[Chat] LocalizedMsg parse fail: {}", error.what());
    return chat;
  }
}

std::string ReadNotice(const Json& msg) {
  const Json texts = ServerJson(msg);
  return ServerText(texts[texts.Find(ServerLanguage()) ? ServerLanguage() : "en"]);
}

}  // namespace

std::optional<ChatLine> ChatLine::Read(std::string_view text) {
  std::string error = "no type";
  const Json envelope = Json::Parse(text, &error).value_or(Json());
  if (envelope["type"].IsNull()) {
    Log::Warning("[Chat] Envelope parse fail: {}", error);
    return {};
  }
  const int type = ServerNumber<int>(envelope["type"], World);
  if (type < World || type > Broadcast) return {};

  ChatLine line{.type = Type(type), .accountId = envelope.Find("accountId") ? ServerText(envelope["accountId"]) : "0"};
  if (type == Notice) {
    line.text = PlayerText(ReadNotice(envelope["msg"]), LongestNotice);
  } else if (type == Broadcast) {
    line.text = Filtered(ReadBroadcast(envelope["msg"]), LongestBroadcast);
  } else {
    const Json body = ServerJson(envelope["msg"]);
    line.nick = Filtered(ServerText(body["nick"]), LongestName);
    line.face = PlayerText(ServerText(body["face"]), LongestName);
    line.level = ServerNumber<int>(body["lv"]);
    line.text = Filtered(ServerText(body["chat"]), LongestMessage);
  }
  if (line.text.empty()) return {};
  return line;
}

bool ChatLine::IsFromBlockedPlayer() const {
  return type != Notice && Root::Instance()->UserData->IsUserBlocked(ServerNumber<int>(Json(accountId), 0));
}

}  // namespace kestrune
