#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/data/TransformationData.h"
#include "game/gacha/GetEffectPopup.h"
#include "game/growth/dragons/DragonAbilityFrame.h"
#include "game/growth/dragons/DragonFrame.h"
#include "game/growth/dragons/DragonInfo.h"
#include "game/growth/dragons/DragonList.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/runes/DragonSwordRuneFrame.h"
#include "game/growth/sword/DragonSwordFrame.h"
#include "game/growth/sword/DragonSwordInfo.h"
#include "game/modes/DungeonListPopup.h"
#include "game/shop/StorePopup.h"
#include "game/shop/offers/FirstBuyPopup.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "harness/BootedGame.h"
#include "tours/TapAndLook.h"

namespace kestrune {

namespace {

DragonPopup& OpenWindow(int tab) {
  ContentUI& windows = ContentUI::Instance();
  windows.CloseAllContent();
  windows.object->Show();
  windows.ActivateDragon(tab);
  return *windows.DragonPopup;
}

}  // namespace

// The offer, and the hands to a new dragon and to the sword's first stat.
WALK(DragonsGuides) {
  BootedGame game;
  co_await game.Play("ready-hour");
  Root& root = *Root::Instance();
  UserData& user = *root.UserData;
  ContentUI& windows = ContentUI::Instance();
  SaveManager::SetValue(user.DragonLevel, DragonEntry(3).UnlockLevel - 1, UserData::DataType::Property);
  root.AddDragonFruit(DragonFrame::GetLevelUpExp());
  DragonPopup& window = OpenWindow(DragonPopup::DragonTab);
  co_await RealSeconds{0.5f};
  co_await TapAndLook(tour, window.DragonInfo->FirstBuyBtn, "the offer", 1);
  co_await Finger::Press(windows.FirstBuyPopup->CloseBtn);
  co_await TapAndLook(tour, window.DragonFrame->LevelUpDirectBtn, "a new dragon", 2);
  co_await TapAndLook(tour, windows.GetEffectPopup->CloseBtn, "celebrated", 0.6f);
  co_await RealSeconds{8};
  tour.Picture("the hand to it");

  SaveManager::SetValue(user.Tutorial, Tutorial::DragonSword, UserData::DataType::Quest);
  root.AddDragonSkin(DragonSwordInfo::GetUpgradePrice());
  DragonSwordInfo& sword = *window.DragonSwordInfo;
  OpenWindow(DragonPopup::SwordTab);
  co_await RealSeconds{3};
  root.IsOnTutorial = true;
  co_await TapAndLook(tour, sword.StatButtons[2], "the hand to the forge", 1);
  co_await TapAndLook(tour, sword.StatUpgradeBtn, "the first stat");
}

// Out to where each tab's currency is won, and back.
WALK(DragonsShortcuts) {
  BootedGame game;
  co_await game.Play("ready-month");
  ContentUI& windows = ContentUI::Instance();
  DragonPopup& window = OpenWindow(DragonPopup::DragonTab);
  co_await RealSeconds{0.5f};
  const std::pair<int, Ref<Button>> ways[] = {{DragonPopup::DragonTab, window.DragonFrame->GetFruitBtn},
                                              {DragonPopup::AbilityTab, window.DragonAbilityFrame->GetPieBtn},
                                              {DragonPopup::SwordTab, window.DragonSwordFrame->GetSkinBtn}};
  for (const auto& [tab, button] : ways) {
    co_await Finger::Press(window.CategoryBtns[tab]);
    co_await TapAndLook(tour, button, "the dungeon", 1);
    co_await TapAndLook(tour, windows.DungeonListPopup->CloseBtn, "back");
  }
  co_await Finger::Press(window.CategoryBtns[DragonPopup::RuneTab]);
  co_await TapAndLook(tour, window.DragonSwordRuneFrame->SwordRuneShopBtn, "the store", 1);
  co_await TapAndLook(tour, windows.StorePopup->CloseBtn, "back");
}

}  // namespace kestrune
