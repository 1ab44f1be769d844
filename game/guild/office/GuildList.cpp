#include "game/guild/office/GuildList.h"

#include "engine/scene/Time.h"
#include "engine/ui/Button.h"
#include "engine/ui/Rect.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Root.h"
#include "game/guild/GuildOfficePopup.h"
#include "game/guild/office/GuildListItem.h"
#include "game/guild/office/GuildSearchPopup.h"
#include "game/net/HttpRequest.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(GuildList);

namespace {

constexpr float RefreshSeconds = 60;
constexpr std::size_t MostRows = 100;

std::vector<Held<GuildData>> ReadGuilds(const Json& list) {
  std::vector<Held<GuildData>> guilds;
  for (const Json& entry : list.Items())
    if (guilds.size() < MostRows) guilds.push_back(GuildData::Make(entry));
  return guilds;
}

}  // namespace

void GuildList::OnCreate() {
  CreateButton->OnClick.Add(this, [] { GuildOfficePopup::Instance().ActivateGuildCreate(); });
  SearchButton->OnClick.Add(this, [] { GuildOfficePopup::Instance().GuildSearchPopup->Initialize(); });
  RefreshBtn->OnClick.Add(this, [this] {
    if (time <= 0)
      ShowRecommendedGuildList();
    else if (RecommendedGuildDatas)
      ShowGuildListItem(*RecommendedGuildDatas);
  });
}

void GuildList::OnFrame() {
  if (time > 0) time -= Time::Delta();
}

void GuildList::ShowRecommendedGuildList() {
  time = RefreshSeconds;
  RecommendedGuildDatas.reset();
  NoguildNotice->Hide();
  Root::Instance()->HttpRequest->LoadRecommendedGuildList([this](const Json& guilds) {
    RecommendedGuildDatas = ReadGuilds(guilds);
    ShowGuildListItem(*RecommendedGuildDatas);
  });
}

void GuildList::SetSearchGuildDatas(const Json& guilds) {
  ShowGuildListItem(ReadGuilds(guilds));
}

void GuildList::ShowGuildListItem(const std::vector<Held<GuildData>>& guilds) {
  GuildListItems = ShowEntries<GuildListItem>(*ScrollRect->Content->object, *GuildListItemPrefab, guilds.size());
  for (std::size_t i = 0; i < guilds.size(); ++i) GuildListItems[i]->Initialize(guilds[i]);
  NoguildNotice->SetShown(guilds.empty());
  ScrollRect->SetVerticalPosition(1);
}

}  // namespace kestrune
