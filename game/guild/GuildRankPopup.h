#pragma once

#include <vector>

#include "game/guild/GuildsRankItem.h"
#include "game/ui/ContentWindow.h"

namespace kestrune {

// The guilds with the most experience.
class GuildRankPopup : public ContentWindow {
  CONTENT(GuildRankPopup);

 public:
  FIELD(Ref<class ScrollView>, Scroll);
  FIELD(Ref<class Template>, GuildsRankPrefab);

  std::vector<Ref<GuildsRankItem>> GuildRankItems;

  void Initialize(Ref<ContentUI> content);

 private:
  void Close() override;
  void UpdateGuildRankList();
  void SetGuildsRankItem(const std::vector<GuildsRankData>& guilds);
};

}  // namespace kestrune
