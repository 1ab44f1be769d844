#pragma once

#include <optional>
#include <vector>

#include "engine/scene/Component.h"
#include "game/net/requests/GuildData.h"

namespace kestrune {

// The office's panel for a player without a guild: recommended guilds, or those that a search has found.
class GuildList : public Component {
  CONTENT(GuildList);

 public:
  FIELD(Ref<class ScrollView>, ScrollRect);
  FIELD(Ref<class Button>, CreateButton);
  FIELD(Ref<class Button>, SearchButton);
  FIELD(Ref<class Button>, RefreshBtn);
  FIELD(Ref<class Template>, GuildListItemPrefab);
  FIELD(Ref<Object>, NoguildNotice);

  std::vector<Ref<class GuildListItem>> GuildListItems;

  void ShowRecommendedGuildList();
  void SetSearchGuildDatas(const Json& guilds);

  void OnCreate() override;
  void OnFrame() override;

 private:
  void ShowGuildListItem(const std::vector<Held<GuildData>>& guilds);

  // Nothing until the server has answered, which it may never do.
  std::optional<std::vector<Held<GuildData>>> RecommendedGuildDatas;
  // Seconds until the refresh button asks the server again.
  float time = 0;
};

}  // namespace kestrune
