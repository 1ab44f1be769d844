// Where the buttons of the main screen lead, and what keeps them shut.
#include "engine/base/Random.h"
#include "engine/ui/Button.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/app/places/SetOut.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/data/ContentOpenLevel.h"
#include "game/growth/equipment/EquipmentInfoPopup.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/guild/GuildMap.h"
#include "game/hud/HUD.h"
#include "game/hud/Notices.h"
#include "game/hud/automation/BetterEquipment.h"
#include "game/hud/main/RankedModes.h"
#include "game/hud/notices/NewContents.h"
#include "game/rules/Opening.h"
#include "game/rules/TimeManager.h"
#include "game/town/Village.h"
#include "game/town/village/TownMap.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/RankedLobby.h"
#include "game/ui/Shortcuts.h"

namespace kestrune {

namespace {

constexpr int InTownText = 100105, NothingToCollectText = 102030;
constexpr int CharacterOffer = 53;
constexpr int SecondsBetweenTimerChecks = 10;

// Each of these tells the player why when it answers true.
bool Refuses(bool refused, std::string reason) {
  if (refused) Toast(std::move(reason));
  return refused;
}
bool IsLocked(Ref<Object> lock) {
  return Refuses(lock->IsShown(), Localized(Texts::NotOpenYet));
}
bool IsLocked(Ref<Object> lock, int level) {
  return Refuses(lock->IsShown(), Opening{.level = level}.Reason());
}
bool IsBefore(Tutorial step) {
  return Refuses(Root::Instance()->UserData->Tutorial < step, Localized(Texts::NotOpenYet));
}

void PressEquipmentBox(HUD&) {
  if (!IsBefore(Tutorial::EquipmentBox)) OpenHeroTab(HeroPopup::EquipmentTab);
}

void PressBetterEquipment(HUD& hud) {
  std::vector<Held<Equipment>> pieces = BetterEquipment();
  if (pieces.empty()) return;
  ShownContentUI().ActivateEquipmentInfoPopup(pieces.front());
  hud.ContentUI->EquipmentInfoPopup->AdvancedEquipments = std::move(pieces);
}

void PressGuild(HUD& hud) {
  MarkVisited("Guild");
  hud.CheckGuildNotice();
  if (const Village* village = Village::Instance(); village && village->GuildMap->object->IsShown())
    return Toast(Texts::AtTheGuild);
  if (!IsLocked(hud.GuildButtonLock) && MaySetOut()) Root::Instance()->LoadVillage(true);
}

void PressTown(HUD& hud) {
  hud.VillageNewDot->Hide();
  hud.CheckTownNotice();
  if (IsLocked(hud.TownButtonLock)) return;
  if (TownMap::Shown()) return Toast(InTownText);
  if (!MaySetOut()) return;
  for (const char* building : {"DragonTrip", "Lab", "Farm", "Temple", "Fishing", "Cook", "Lumbery"})
    MarkVisited(building);
  Root::Instance()->LoadVillage(false);
}

void PressDungeon(HUD& hud) {
  MarkVisited("Dungeon");
  if (hud.DungeonNewDot->IsShown()) {
    hud.DungeonNewDot->Hide();
    hud.CheckDungeonNotice();
  }
  if (!IsLocked(hud.DungeonButtonLock)) ShownContentUI().ActivateDungeon({}, false);
}

void PressFarming(HUD& hud) {
  if (!hud.FarmingNotice->IsShown()) Toast(NothingToCollectText);
  ShownContentUI().ActivateFarmingPopup();
}

void PressTower(HUD& hud) {
  if (IsLocked(hud.TowerButtonLock, ContentOpenLevel::Tower)) return;
  if (MarkVisited("Tower")) hud.CheckTowerNotice();
  if (!AreRanksSettling()) ShownContentUI().ActivateTowerPopup();
}

void PressWorldBoss(HUD& hud) {
  if (IsLocked(hud.WorldBossButtonLock, ContentOpenLevel::WorldBoss)) return;
  if (MarkVisited("WorldBoss")) hud.CheckWorldBossNotice();
  if (!AreRanksSettling()) EnterWorldBoss();
}

void PressArena(HUD& hud) {
  if (IsLocked(hud.PVPButtonLock)) return;
  if (MarkVisited("PVP")) hud.CheckPVPTimer();
  if (!AreRanksSettling()) EnterArena();
}

void PressVillageExit(HUD& hud) {
  Root& root = *Root::Instance();
  if (root.IsLoadingStage) return;
  root.JoyStick->Init(-150);
  root.LoadStage(false, false);
  hud.VillageExitBtn->Hide();
}

// Nobody reports that a trip, a research or a level-up has run out.
void CheckTimedNotices(HUD& hud) {
  if (Root::Instance()->TimeManager->NowTime % SecondsBetweenTimerChecks == 0)
    CheckNotices({Notice::Hero, Notice::EquipmentBox, Notice::Dragon, Notice::Town});
  hud.CheckCanHarvest();
}

}  // namespace

void HUD::BindButtons() {
  using Windows = class ContentUI;
  const std::pair<Ref<Button>, void (Windows::*)()> alwaysOpen[] = {
      {ConsumeEventButton, &Windows::ActivateConsumeEvent},
      {SideMenuButton, &Windows::ActivateSideMenu},
      {NewMapQuestButton, &Windows::ActivateNewMap},
      {DailyQuestButton, &Windows::ActivateDailyQuest},
      {TutorialQuestButton, &Windows::ActivateTutorialQuest},
      {WeeklyQuestButton, &Windows::ActivateWeeklyQuest},
      {RouletteButton, &Windows::ActivateRoulettePopup},
      {StageRankBtn, &Windows::ActivateStageRankPopup},
      {PassBtn, &Windows::ActivatePassContent},
      {FundBtn, &Windows::ActivateFundContent},
      {MembershiopBtn, &Windows::ActivateMemberShip},
      {TotalSpendBtn, &Windows::ActivateTotalSpend},
      {LinkAccountBtn, &Windows::ActivateLinkAccount}};
  for (const auto& [button, activate] : alwaysOpen)
    if (button) button->OnClick.Add(this, [activate] { (ShownContentUI().*activate)(); });

  const auto on = [this](Ref<Button> button, void (*press)(HUD&)) {
    button->OnClick.Add(this, [this, press] { press(*this); });
  };
  on(EquipmentBoxButton, PressEquipmentBox);
  on(GetEquipmentsButton, PressBetterEquipment);
  on(GuildButton, PressGuild);
  on(TownButton, PressTown);
  on(DungeonButton, PressDungeon);
  on(FarmingItemBtn, PressFarming);
  on(TowerButton, PressTower);
  on(WorldBossButton, PressWorldBoss);
  on(PVPButton, PressArena);
  on(VillageExitBtn->Get<Button>(), PressVillageExit);
  on(SummonButton, [](HUD&) {
    if (!IsBefore(Tutorial::Pet)) ShownContentUI().ActivateSummonPopup();
  });
  on(HeroButton, [](HUD& hud) {
    if (!IsLocked(hud.HeroButtonLock)) ShownContentUI().ActivateHero();
  });
  on(DragonButton, [](HUD& hud) {
    if (!IsLocked(hud.DragonButtonLock)) ShownContentUI().ActivateDragon(0);
  });
  on(ShopButton, [](HUD& hud) {
    if (!IsLocked(hud.ShopButtonLock)) ShownContentUI().ActivateStore({});
  });
  on(OfflineButton, [](HUD& hud) {
    if (!IsLocked(hud.OfflineButtonLock, ContentOpenLevel::OfflineReward)) ShownContentUI().ActivateOfflinePopup();
  });
  on(FirstBuyCharBtn, [](HUD&) { ShownContentUI().ActivateFirstBuyPopup(0, CharacterOffer); });
  on(DeactivateAllUIBtn, [](HUD& hud) { hud.ActivateAllUI(hud.TopUI->Get<WidgetGroup>()->Opacity == 0); });

  BindCombatButtons();
  TimeManager& clock = *Root::Instance()->TimeManager;
  clock.OnChangeTime.Add(this, [this] { CheckTimedNotices(*this); });
  // The ranks of the day before are paid by mail, once the server's clock has reached the new day, too. The delay is
  // random, so that not all games ask at once.
  clock.OnChangeDay.Add(this,
                        [this] { CallLaterInRealTime(Random::Between(10.0f, 70.0f), [this] { CheckMailNotice(); }); });
}

}  // namespace kestrune
