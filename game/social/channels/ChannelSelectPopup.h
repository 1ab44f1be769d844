#pragma once

#include <vector>

#include "engine/base/Json.h"
#include "game/net/HttpRequest.h"
#include "game/social/channels/LastLoginItem.h"
#include "game/ui/ContentWindow.h"

namespace kestrune {

// The choice of a server channel. Each is a world of its own, with a character of its own.
class ChannelSelectPopup : public ContentWindow {
  CONTENT(ChannelSelectPopup);

 public:
  // The channels with a character, and all that may be joined.
  FIELD(Ref<class ScrollView>, LastLoginScrollRect);
  FIELD(Ref<class ScrollView>, ServerListScrollRect);
  FIELD(Ref<class Template>, LastLoginPrefab);
  FIELD(Ref<class Label>, ServerIdxText);
  FIELD(Ref<class Button>, lastLoginBtn);
  FIELD(Ref<class Button>, serverListBtn);

  // For a player without any account on the server.
  void Initialize(Ref<ContentUI> content) { Initialize(content, {}, {}); }
  void Initialize(Ref<ContentUI> content, const std::vector<AccountData>& accounts, const Json& players);
  void doButtonTap(int idx);

 private:
  void FillLists();
  void BindButtons() override;
  void Close() override;

  int nTap = 0;
  std::vector<ChannelUserData> ChannelDatas;
};

}  // namespace kestrune
