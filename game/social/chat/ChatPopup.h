#pragma once

#include <array>
#include <deque>
#include <string>

#include "game/social/chat/ChatLine.h"
#include "game/ui/ContentWindow.h"

namespace kestrune {

// The chat window: the world's and the guild's messages in two tabs. It takes messages while it is closed, too.
class ChatPopup : public ContentWindow {
  CONTENT(ChatPopup);

 public:
  // For each list; the server's notices count apart.
  FIELD(int, MaxChatItems, 50);
  FIELD(Ref<class ScrollView>, ScrollWorld);
  FIELD(Ref<class ScrollView>, ScrollGuild);
  FIELD(Ref<class Template>, ChatListMePrefab);
  FIELD(Ref<class Template>, ChatListOtherPrefab);
  FIELD(Ref<class Template>, ChatListServerPrefab);
  FIELD(Ref<class Button>, SendBtn);
  FIELD(Ref<class Button>, tapWorldBtnOn);
  FIELD(Ref<class Button>, tapWorldBtnOff);
  FIELD(Ref<class Button>, tapGuildBtnOn);
  FIELD(Ref<class Button>, tapGuildBtnOff);
  FIELD(Ref<class Label>, ChannelText);
  FIELD(Ref<class InputField>, Msg);
  FIELD(Ref<class BlockListPopup>, blockListPopup);
  FIELD(Ref<class Button>, blockListPopupButton);
  // Rises above the on-screen keyboard.
  FIELD(Ref<class Rect>, uiToMove);
  // Shown in a list without messages, and in that of the guild for a player who has none.
  FIELD(Ref<Object>, NoMessages);
  FIELD(Ref<Object>, NoGuild);

  void Initialize(Ref<ContentUI> content);
  // Takes every message as the server sent it.
  void AddMessage(std::string text);
  // Removes the messages of a player who has just been blocked.
  void Hush(int accountID);
  // Forgets all messages, for another account.
  void Clear();
  // Forgets the guild's messages, for a player who has left the guild.
  void ClearGuild();

  void OnFrame() override;

 private:
  ScrollView& List(int tab) const;
  void SelectTab(int tab);
  void ShowHints();
  void Send();
  void HandleMessage(const ChatLine& line, ScrollView& list);
  void ShowBanner(const std::string& text);
  void Raise(bool isRaised);
  void BindButtons() override;
  void Close() override;

  // The shown tab, and the type of the messages that are sent from it.
  int tapIdx = ChatLine::World;
  // By tab: the messages that have no bubble yet.
  std::array<std::deque<ChatLine>, 2> _pending;
  // The server's newest, until the banner has shown it in the open window.
  std::string notice;
  // Until then, the luck of other players is not announced.
  double quietUntil = 0;
  float originalY = 0;
};

}  // namespace kestrune
