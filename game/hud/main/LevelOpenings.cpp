#include "game/hud/main/LevelOpenings.h"

#include "engine/ui/Button.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/ContentOpenLevel.h"
#include "game/hud/HUD.h"
#include "game/hud/Notices.h"
#include "game/net/HttpRequest.h"
#include "game/quests/NavigatorHand.h"
#include "game/rules/OnScreen.h"
#include "game/rules/TimeManager.h"
#include "game/rules/TownTasks.h"
#include "game/state/SaveManager.h"

namespace kestrune {

namespace {

// When the offline reward opens, it has already gathered for so many seconds.
constexpr int OfflineHeadStart = 600;

struct Opening {
  int level;
  // Its new flag; empty for none.
  std::string_view content;
  int text;
  const char* icon;
  Ref<Button> HUD::* button;
  void (*open)(HUD&);
};

void OpenOfflineReward(HUD& hud) {
  const Root& root = *Root::Instance();
  hud.UnlockOfflineReward(true);
  SaveManager::SetValue(root.UserData->OfflineTime, std::to_string(root.TimeManager->NowTime - OfflineHeadStart),
                        UserData::DataType::Time);
}

using Level = ContentOpenLevel;
constexpr Opening Openings[] = {
    {Level::PVP, "PVP", 100110, "ui_main_bottom_icon_3", &HUD::PVPButton, [](HUD& hud) { hud.UnlockPVP(true); }},
    {Level::WorldBoss, "WorldBoss", 100111, "ui_main_bottom_icon_12", &HUD::WorldBossButton,
     [](HUD& hud) { hud.UnlockWorldBoss(true); }},
    {Level::DragonRelic, "DragonRelic", 100112, "ui_main_bottom_icon_17", &HUD::DragonButton,
     [](HUD&) { CheckNotices({Notice::Dragon, Notice::Summon}); }},
    {Level::Tower, "Tower", 100096, "ui_main_bottom_icon_29", &HUD::TowerButton,
     [](HUD& hud) { hud.UnlockTower(true); }},
    {Level::Fishing, "Fishing", 100103, "ui_main_bottom_icon_32", &HUD::TownButton,
     [](HUD& hud) { hud.CheckTownNotice(); }},
    {Level::Cook, "Cook", 100104, "ui_main_bottom_icon_33", &HUD::TownButton, [](HUD& hud) { hud.CheckTownNotice(); }},
    {Level::OfflineReward, "", 102029, "ui_main_bottom_icon_34", &HUD::OfflineButton, OpenOfflineReward}};

bool IsInTown(const Opening& opening) {
  return opening.button == &HUD::TownButton;
}

bool NeedsChannel(const Opening& opening) {
  return opening.button == &HUD::PVPButton || opening.button == &HUD::WorldBossButton;
}

void Announce(HUD& hud, const Opening& opening) {
  hud.ActivateContentAlert(
      opening.icon, Localized(opening.text),
      Action(&hud, [&hud, button = hud.*opening.button] { hud.NavigatorHand->ShowWayTo(*button->object, 1); }),
      opening.content);
}

void Open(HUD& hud, const Opening& opening) {
  Root& root = *Root::Instance();
  if (!opening.content.empty()) root.SetContentNew(opening.content, true);
  if (!IsInTown(opening) || !hud.TownButtonLock->IsShown()) Announce(hud, opening);
  opening.open(hud);
  root.OnOpenContent();
}

}  // namespace

void HUD::CheckLevelContentOpen() {
  const Root& root = *Root::Instance();
  for (const Opening& opening : Openings)
    if (opening.level == root.UserData->PlayerLevel && !(NeedsChannel(opening) && root.HttpRequest->IsDefaultChannel()))
      Open(*this, opening);
}

void OpenChannelContents(HUD& hud) {
  if (Root::Instance()->HttpRequest->IsDefaultChannel()) return;
  const UserData& user = *Root::Instance()->UserData;
  for (const Opening& opening : Openings)
    if (NeedsChannel(opening) && opening.level <= user.PlayerLevel && !user.ContNewDic.contains(opening.content))
      Open(hud, opening);
}

void AnnounceTownContents(HUD& hud) {
  Root& root = *Root::Instance();
  for (const Opening& opening : Openings)
    if (IsInTown(opening) && opening.level <= root.UserData->PlayerLevel) Announce(hud, opening);
  if (TownTasks::OpenTrips(root)) OnScreen::AnnounceTrips();
}

}  // namespace kestrune
