#pragma once

#include <string>

#include "engine/ui/ListView.h"

namespace kestrune {

struct ChatLine;

// A player's bubble in the chat. It is measured once, when it is filled.
class ChatItem : public ListViewItem {
  CONTENT(ChatItem);

 public:
  FIELD(Ref<class Label>, Msg);
  FIELD(Ref<class BoundedText>, BoundedText);
  FIELD(Ref<class Label>, nickNameAndTimeText);
  // The sender's level.
  FIELD(Ref<class Label>, channelText);
  FIELD(Ref<class Image>, faceImg);
  // Opens the sender's profile; the player's own bubbles have none.
  Ref<class Button> reportButton;
  // The sender's.
  std::string accountId;
  // What the name and the bubble's rim add to the height of the text.
  FIELD(float, ExtraHeight);

  void Initialize(const ChatLine& line);
};

}  // namespace kestrune
