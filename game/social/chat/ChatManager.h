#pragma once

#include <memory>
#include <string>

#include "engine/net/WebSocket.h"
#include "engine/scene/Component.h"
#include "game/social/chat/ChatLimiter.h"
#include "game/social/chat/ForbiddenWords.h"

namespace kestrune {

// The chat connection. After Connect, it is opened again when it is lost, until Disconnect or the end of the session.
class ChatManager : public Component {
  CONTENT(ChatManager);

 public:
  // A message that each player reads in their own language.
  struct LocalizedMsg {
    // The number of its text, with the places {0} and {1}.
    int key = 0;
    std::string argName;
    // The number of a text or a plain number for {1}; -1 for none.
    int argLocalizeDataValue = -1, argNormalValue = -1;

    std::string Write() const;
    std::string Read() const;
  };

  // Gets every message.
  Ref<class ChatPopup> ChatPopup;

  // Does nothing while there is a connection already. The player's channel and guild are those of this moment.
  void Connect();
  void Disconnect();
  bool IsConnected() const { return websocket && websocket->GetState() == WebSocket::State::Open; }

  // Sends a message as ChatMessage::Wrap makes it; `checkMsg` tells the player when it was one too many.
  // False when it did not go out.
  bool SendMessage(const std::string& msg, bool checkMsg);
  // To everyone, from the game itself.
  void SendBroadCastMessage(std::string msg);
  void SendBroadCastMessage(int type, std::string argName, int argLocalizeDataValue, int argNormalValue);

  // Loads the forbidden words in the background. Until they are there, nothing is filtered.
  void DoLoadForbiddenWords();
  std::string FilterMessage(std::string msg) const { return forbiddenWords.Filter(std::move(msg)); }

 private:
  Routine ComeBack();
  bool CanSendMessage(bool showMsg);
  void Take(const std::string& text);

  std::unique_ptr<WebSocket> websocket;
  RoutineHandle comeback;
  ChatLimiter limiter;
  ForbiddenWords forbiddenWords;
};

}  // namespace kestrune
