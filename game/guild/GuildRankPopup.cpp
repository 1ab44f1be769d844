#include "game/guild/GuildRankPopup.h"

#include "engine/ui/Rect.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Root.h"
#include "game/net/HttpRequest.h"
#include "game/net/ServerValue.h"
#include "game/net/requests/GuildData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(GuildRankPopup);

namespace {

constexpr std::size_t MostRows = 100;

GuildsRankData ReadGuild(const Json& entry) {
  const auto number = [&](std::string_view key) { return ServerNumber<int>(entry[key], 0); };
  std::string name = GuildData::ShownName(ServerText(entry["name"]));
  return {number("id"), std::move(name), number("flag"), number("emblem"), number("exp"), number("member_count")};
}

}  // namespace

void GuildRankPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  UpdateGuildRankList();
  BindUIEventListener();
}

void GuildRankPopup::UpdateGuildRankList() {
  SetGuildsRankItem({});
  const auto show = [this](const Json& top, const Json&, int, std::int64_t, int) {
    std::vector<GuildsRankData> guilds;
    for (const Json& entry : top.Items())
      if (guilds.size() < MostRows) guilds.push_back(ReadGuild(entry));
    SetGuildsRankItem(guilds);
  };
  Root::Instance()->HttpRequest->GetTopRankers("guild_exp", show, false);
}

void GuildRankPopup::SetGuildsRankItem(const std::vector<GuildsRankData>& guilds) {
  GuildRankItems = ShowEntries<GuildsRankItem>(*Scroll->Content->object, *GuildsRankPrefab, guilds.size());
  for (int i = 0; i < std::ssize(guilds); ++i) GuildRankItems[i]->Initialize(guilds[i], i + 1);
  Scroll->SetVerticalPosition(1);
}

void GuildRankPopup::Close() {
  contentUI->DeactivateGuildRankPopup();
}

}  // namespace kestrune
