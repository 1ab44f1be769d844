#include "game/social/chat/ChatPopup.h"

#include <ranges>

#include "engine/device/Device.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/net/requests/GuildInfo.h"
#include "game/social/chat/BlockListPopup.h"
#include "game/social/chat/ChatItem.h"
#include "game/social/chat/ChatManager.h"
#include "game/social/chat/ChatMessage.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(ChatPopup);

namespace {

using Info = UserData::AccountInfoType;

constexpr int TooLongText = 100162, EmptyText = 100954, NotConnectedText = 140002;
constexpr int MaxCharacters = 25;
// For each list, so that a long backlog is spread over several frames.
constexpr int BubblesPerFrame = 4;
constexpr float KeyboardHeight = 400;
// On a crowded server somebody is lucky every second, and a banner takes eight, with a fanfare.
constexpr double QuietSeconds = 60;

bool IsOwn(const ChatLine& line) {
  return line.accountId == Root::Instance()->UserData->GetAccountInfo(Info::AccountID);
}

bool HasGuild() {
  return Root::Instance()->GuildInfo->MyGuildData->id >= 1;
}

// The server's notices count apart, so that they outlast the talk of a crowd.
void KeepNewest(ScrollView& list, int count) {
  int messages = 0, notices = 0;
  const std::vector<Object*> bubbles = list.Content->object->Children();
  for (Object* bubble : bubbles | std::views::reverse)
    if (++(bubble->Get<ChatItem>() ? messages : notices) > count) bubble->Destroy();
}

// Less than a message does not count: a thumb that rests on the list moves it a little.
bool HidesNewest(const ScrollView& list) {
  constexpr float MessageHeight = 96;
  return list.HiddenSize().y - list.Offset().y > MessageHeight;
}

}  // namespace

void ChatPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  const Root& root = *Root::Instance();
  Msg->Clear();
  blockListPopup->object->Hide();
  ChannelText->SetText("Ch." + root.UserData->GetAccountInfo(Info::Channel));
  SelectTab(ChatLine::World);
  if (root.serverData) root.ChatManager->Connect();
  BindUIEventListener();
}

void ChatPopup::BindButtons() {
  originalY = uiToMove->AnchoredPosition().y;
  SendBtn->OnClick.Add(this, &ChatPopup::Send);
  tapWorldBtnOff->OnClick.Add(this, [this] { SelectTab(ChatLine::World); });
  tapGuildBtnOff->OnClick.Add(this, [this] { SelectTab(ChatLine::Guild); });
  blockListPopupButton->OnClick.Add(this, [this] { blockListPopup->Initialize(); });
  Msg->OnSelect.Add(this, [this] { Raise(!Device::HasKeyboard()); });
  Msg->OnSubmit.Add(this, [this](std::string) { Send(); });
  Msg->OnEndEdit.Add(this, [this](std::string) { Raise(false); });
}

void ChatPopup::Raise(bool isRaised) {
  uiToMove->SetAnchoredPosition({uiToMove->AnchoredPosition().x, originalY + (isRaised ? KeyboardHeight : 0)});
}

ScrollView& ChatPopup::List(int tab) const {
  return tab == ChatLine::Guild ? *ScrollGuild : *ScrollWorld;
}

void ChatPopup::SelectTab(int tab) {
  tapIdx = tab;
  const bool isWorld = tab == ChatLine::World;
  tapWorldBtnOn->object->SetShown(isWorld);
  tapWorldBtnOff->object->SetShown(!isWorld);
  tapGuildBtnOn->object->SetShown(!isWorld);
  tapGuildBtnOff->object->SetShown(isWorld);
  SetVisible(*ScrollWorld->Get<WidgetGroup>(), isWorld);
  SetVisible(*ScrollGuild->Get<WidgetGroup>(), !isWorld);
  List(tab).SetVerticalPosition(0);
  ShowHints();
}

void ChatPopup::ShowHints() {
  const bool isEmpty = std::ranges::none_of(List(tapIdx).Content->object->Children(), &Object::IsShown);
  const bool lacksGuild = tapIdx == ChatLine::Guild && !HasGuild();
  NoMessages->SetShown(isEmpty && !lacksGuild);
  NoGuild->SetShown(isEmpty && lacksGuild);
}

// The bubble comes when the server has relayed the message.
void ChatPopup::Send() {
  ChatManager& chat = *Root::Instance()->ChatManager;
  if (Msg->Typed().empty()) return Toast(EmptyText);
  if (TextLayout::CountCharacters(Msg->Typed()) > MaxCharacters) return Toast(TooLongText);
  if (tapIdx == ChatLine::Guild && !HasGuild()) return;
  if (!chat.IsConnected()) return Toast(NotConnectedText);
  if (!chat.SendMessage(ChatMessage::Make(Msg->Typed()).Wrap(tapIdx), true)) return;
  Msg->Clear();
  List(tapIdx).SetVerticalPosition(0);
}

void ChatPopup::AddMessage(std::string text) {
  std::optional<ChatLine> line = ChatLine::Read(text);
  if (!line || line->IsFromBlockedPlayer()) return;
  if (line->type == ChatLine::Broadcast) {
    // What the server itself announces comes from no account.
    const bool isOthersLuck = line->accountId != "0" && !IsOwn(*line);
    if (!isOthersLuck || Time::RealNow() >= quietUntil) ShowBanner(line->text);
    return;
  }
  const ChatLine::Type type = line->type;
  if (type == ChatLine::Notice) notice = line->text;
  std::deque<ChatLine>& waiting = _pending[type == ChatLine::Guild ? ChatLine::Guild : ChatLine::World];
  waiting.push_back(std::move(*line));
  if (std::ranges::count(waiting, type, &ChatLine::type) > MaxChatItems)
    waiting.erase(std::ranges::find(waiting, type, &ChatLine::type));
}

void ChatPopup::ShowBanner(const std::string& text) {
  constexpr float Position = -258, FadeSeconds = 5;
  Root::Instance()->HUD->ActivateWorldChatMsg(text, Position, FadeSeconds);
  quietUntil = Time::RealNow() + QuietSeconds;
}

void ChatPopup::OnFrame() {
  if (!notice.empty()) ShowBanner(std::exchange(notice, {}));
  for (const int tab : {ChatLine::World, ChatLine::Guild}) {
    std::deque<ChatLine>& waiting = _pending[tab];
    ScrollView& list = List(tab);
    // Nothing moves the list while a finger drags it, or for a player who reads older messages.
    if (waiting.empty() || list.IsMoving() || HidesNewest(list)) continue;
    for (int made = 0; made < BubblesPerFrame && !waiting.empty(); ++made, waiting.pop_front())
      HandleMessage(waiting.front(), list);
    KeepNewest(list, MaxChatItems);
    list.SetVerticalPosition(0);
    ShowHints();
  }
}

void ChatPopup::HandleMessage(const ChatLine& line, ScrollView& list) {
  if (line.type == ChatLine::Notice)
    return ChatListServerPrefab->Make(list.Content->object)->GetInChildren<Label>()->SetText(line.text);
  // The sender may have been blocked while the message waited.
  if (line.IsFromBlockedPlayer()) return;
  (IsOwn(line) ? ChatListMePrefab : ChatListOtherPrefab)->Make<ChatItem>(list.Content->object)->Initialize(line);
}

void ChatPopup::Hush(int accountID) {
  for (const Ref<ScrollView>& list : {ScrollWorld, ScrollGuild})
    for (Object* bubble : std::vector(list->Content->object->Children()))
      if (const Ref<ChatItem> item = bubble->Get<ChatItem>(); item && item->accountId == std::to_string(accountID))
        bubble->Destroy();
  ShowHints();
}

void ChatPopup::Clear() {
  _pending = {};
  notice.clear();
  KeepNewest(*ScrollWorld, 0);
  ClearGuild();
}

void ChatPopup::ClearGuild() {
  _pending[ChatLine::Guild].clear();
  KeepNewest(*ScrollGuild, 0);
}

void ChatPopup::Close() {
  contentUI->DeactivateChatPopup();
}

}  // namespace kestrune
