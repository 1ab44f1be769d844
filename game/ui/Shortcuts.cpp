#include "game/ui/Shortcuts.h"

#include "game/growth/hero/HeroPopup.h"
#include "game/modes/DungeonListPopup.h"
#include "game/shop/StorePopup.h"

namespace kestrune {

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
  ContentUI& windows = ShownContentUI();
  windows.ActivateDungeon(std::move(back), false);
  windows.DungeonListPopup->PointAt(dungeon);
}

}  // namespace kestrune
