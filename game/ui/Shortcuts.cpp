#include "game/ui/Shortcuts.h"

#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/hud/notices/NewContents.h"
#include "game/modes/DungeonListPopup.h"
#include "game/shop/StorePopup.h"
#include "game/town/TownContent.h"
#include "game/ui/AccerateTimeType.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

namespace {

void OpenScreenOf(AccerateTimeType timer) {
  using enum AccerateTimeType;
  ContentUI& windows = ShownContentUI();
  switch (timer) {
    case BoxLevel: return OpenHeroTab(HeroPopup::EquipmentTab);
    case HeroTraining: return OpenHeroTab(HeroPopup::CharacterTab);
    case DragonSwordLevel:
    case DragonTraining:
      windows.ActivateDragon(0);
      return PressTab(windows.DragonPopup->CategoryBtns,
                      timer == DragonTraining ? DragonPopup::AbilityTab : DragonPopup::SwordTab);
    case Lab: return TownContent::Open().ActivateLab();
    case DragonTrip: return TownContent::Open().ActivateDragonTrip();
    case FarmHouse:
    case FarmDog:
    case FarmCarriage: return TownContent::Open().ActivateFarm();
    case FishingLevel: return TownContent::Open().ActivateFishing();
  }
}

}  // namespace

ContentUI& ShownContentUI() {
  ContentUI& windows = ContentUI::Instance();
  windows.object->Show();
  return windows;
}

void OpenHeroTab(int tab) {
  ContentUI& windows = ShownContentUI();
  windows.ActivateHero();
  // The window opens on its first tab.
  if (tab != HeroPopup::CharacterTab) PressTab(windows.HeroPopup->CategoryBtns, tab);
}

void OpenStoreTab(int tab, Action back) {
  ContentUI& windows = ShownContentUI();
  windows.ActivateStore(std::move(back));
  windows.StorePopup->PressCategory(tab);
}

void OpenDungeonsAt(int dungeon, Action back) {
  MarkVisited("Dungeon");
  ContentUI& windows = ShownContentUI();
  windows.ActivateDungeon(std::move(back), false);
  windows.DungeonListPopup->PointAt(dungeon);
}

void OpenTicketShop(AccerateTimeType timer) {
  OpenStoreTab(StorePopup::DailyShop, [timer] { OpenScreenOf(timer); });
}

}  // namespace kestrune
