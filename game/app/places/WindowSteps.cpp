#include "game/app/places/WindowSteps.h"

#include <cstdlib>

#include "game/app/Root.h"
#include "game/app/device/DeviceSettings.h"
#include "game/arena/PVPUI.h"
#include "game/guild/GuildBossPopup.h"
#include "game/guild/GuildDungeonPopup.h"
#include "game/hud/HUD.h"
#include "game/modes/DungeonListPopup.h"
#include "game/modes/tower/TowerPopup.h"
#include "game/rules/PlayerFacts.h"
#include "game/rules/TimeManager.h"
#include "game/shop/offers/FirstBuyPopup.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Shortcuts.h"

namespace kestrune::Steps {

namespace {

constexpr int OfferStage = 10, CharacterOffer = 0, CharacterOfferProduct = 53;

PlaceStep OnWindows(std::string_view name, void (*work)(ContentUI&)) {
  return {name, [work](Root& root) { work(*root.HUD->ContentUI); }};
}

// Shows the offer if it still stands and has been shown exactly `timesShown` times. True when it did.
bool OfferFirstBuy(Root& root, int timesShown) {
  const bool stands = root.TimeManager->NowTime < std::strtoll(root.UserData->Time_FirstBuyChar.c_str(), nullptr, 10);
  if (!stands || DeviceSettings::ShowFirstBuyChar.Get() != timesShown) return false;
  DeviceSettings::ShowFirstBuyChar.Set(timesShown + 1);
  ShownContentUI().ActivateFirstBuyPopup(CharacterOffer, CharacterOfferProduct);
  return true;
}

// Without a server there is no account to link.
bool ShouldLinkAccount(const Root& root) {
  return root.serverData && PlayerFacts::IsGuest(*root.UserData) && DeviceSettings::ShowLinkAccount.Get() == 0;
}

void OfferLink() {
  ShownContentUI().ActivateLinkAccount();
}

}  // namespace

const PlaceStep CloseDungeonList = OnWindows("CloseDungeonList", [](ContentUI& windows) {
  if (IsOpen(windows.DungeonListPopup)) windows.DeactivateDungeon();
});
const PlaceStep CloseTower = OnWindows("CloseTower", [](ContentUI& windows) {
  if (IsOpen(windows.TowerPopup)) windows.DeactivateTowerPopup();
});
const PlaceStep CloseGuildBoss = OnWindows("CloseGuildBoss", [](ContentUI& windows) {
  if (IsOpen(windows.GuildBossPopup)) windows.DeactivateGuildBossPopup();
});
const PlaceStep CloseGuildDungeon = OnWindows("CloseGuildDungeon", [](ContentUI& windows) {
  if (!IsOpen(windows.GuildDungeonPopup)) return;
  windows.GuildDungeonPopup->DeactivateDungeonInfoPopup();
  windows.DeactivateGuildDungeonPopup();
});
const PlaceStep CloseArena = OnWindows("CloseArena", [](ContentUI& windows) {
  if (windows.PVPUI) windows.PVPUI->DeactivateBattleListPopup();
  windows.DeactivatePVP();
});
const PlaceStep CloseTown = OnWindows("CloseTown", [](ContentUI& windows) { windows.DeactivateTown(); });
const PlaceStep CloseAllWindows = OnWindows("CloseAllWindows", [](ContentUI& windows) { windows.CloseAllContent(); });
const PlaceStep HideWindowLayer = OnWindows("HideWindowLayer", [](ContentUI& windows) { windows.object->Hide(); });

const PlaceStep MakeTownWindow = OnWindows("MakeTownWindow", [](ContentUI& windows) { windows.CreateTownWindow(); });
const PlaceStep MakeGuildWindows =
    OnWindows("MakeGuildWindows", [](ContentUI& windows) { windows.CreateGuildWindows(); });

PlaceStep Offers(bool isDungeon) {
  return {"Offers", [isDungeon](Root& root) {
            const ContentUI& windows = *root.HUD->ContentUI;
            const int maxStage = root.UserData->MaxStage;
            if (windows.object->IsShown() || maxStage < OfferStage) return;
            if (maxStage > OfferStage) {
              if (!isDungeon && ShouldLinkAccount(root)) OfferLink();
            } else if (OfferFirstBuy(root, 0) && ShouldLinkAccount(root)) {
              windows.FirstBuyPopup->OnCloseAction = OfferLink;
            }
          }};
}

void RemindOfFirstBuy(Root& root) {
  if (!root.HUD->ContentUI->object->IsShown()) OfferFirstBuy(root, 1);
}

}  // namespace kestrune::Steps
