#include "engine/ui/DropDown.h"
#include "engine/ui/Toggle.h"
#include "game/app/Root.h"
#include "game/battle/stage/tutorial/ContentUnlock.h"
#include "game/growth/equipment/EquipmentFrame.h"
#include "game/growth/equipment/EquipmentInfoPopup.h"
#include "game/growth/equipment/EquipmentItem.h"
#include "game/growth/equipment/box/EquipmentBoxInfoPopup.h"
#include "game/growth/equipment/box/EquipmentCreateOptionPopup.h"
#include "game/growth/equipment/jewels/JewelDecompose.h"
#include "game/growth/equipment/jewels/JewelEquipPopup.h"
#include "game/growth/equipment/jewels/JewelInventory.h"
#include "game/growth/equipment/selling/EquipmentBoxRewardWindow.h"
#include "game/growth/equipment/selling/EquipmentSellOptionPopup.h"
#include "game/growth/equipment/slots/HeroEquipmentSlot.h"
#include "game/growth/equipment/slots/SlotInfoPopup.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/hud/HUD.h"
#include "game/modes/DungeonListPopup.h"
#include "game/quests/NavigatorHand.h"
#include "game/shop/StorePopup.h"
#include "game/shop/offers/FirstBuyPopup.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/RewardWindow.h"
#include "harness/BootedGame.h"
#include "harness/GearedPlayer.h"
#include "harness/RunningGame.h"
#include "tours/Finger.h"
#include "tours/Tour.h"

namespace kestrune {

WALK(EquipmentEarly) {
  const Ref<Root> root = RunningGame::Start();
  UserData& user = *root->UserData;
  user.Tutorial = Tutorial::EquipmentBox;
  user.ItemBox = 12;
  user.Gold = 60000;
  for (const int row : {0, 1, 40, 73, 150, 4, 218}) root->AddEquipment(row);
  co_await GearedPlayer::MakeWindows();
  EquipmentFrame& tab = GearedPlayer::OpenEquipment();
  co_await RealSeconds{0.6f};
  tour.Picture("first pieces");
  co_await Finger::Press(tab.EquipmentItemView->Items().front());
  tour.Picture("piece for an empty slot");
  co_await Finger::Press(ContentUI::Instance().EquipmentInfoPopup->EquipButton);
  co_await Finger::Press(tab.EquipBtn, 0.4f);
  tour.Picture("best equipped");
  co_await RealSeconds{2.5f};
  co_await Finger::Press(tab.EquipmentSlots[3]->Button);
  tour.Picture("locked slot");
  co_await Finger::Press(tab.SlotInfoPopup->CloseBtn);
  co_await Finger::Press(tab.CreateAutoBtn);
  tour.Picture("box options");
  co_await Finger::Press(tab.CreateOptionPopup->GradeOption);
  tour.Picture("grades to keep");
  tab.CreateOptionPopup->Dismiss();

  user.Tutorial = Tutorial::UpgradeBox;
  GearedPlayer::OpenEquipment();
  for (int step = 0; step < 4; ++step) tab.LevelUpBtn->Press();
  co_await RealSeconds{0.5f};
  tour.Picture("box timer");
  co_await Finger::Press(tab.SellBtn, 0);
  co_await Until{[] { return IsOpen(ContentUI::Instance().EquipmentBoxRewardWindow); }};
  co_await RealSeconds{1};
  tour.Picture("sold");
}

WALK(EquipmentLate) {
  const Ref<Root> root = RunningGame::Start();
  GearedPlayer::Grow();
  root->UserData->EquipmentSalesGold = 125000;
  co_await GearedPlayer::MakeWindows();
  EquipmentFrame& tab = GearedPlayer::OpenEquipment();
  tab.SetHighGradeAnim(*GearedPlayer::FinePiece());
  tab.SetBoxAnim(true);
  tab.AddGetCoin(125000);
  co_await RealSeconds{0.6f};
  tour.Picture("full bag");
  co_await Finger::Press(tab.EquipmentItemView->Items().front());
  tour.Picture("compared");
  co_await Finger::Press(ContentUI::Instance().EquipmentInfoPopup->CloseBtn);
  co_await Finger::Press(tab.InfoBtn);
  tour.Picture("box chances");
  co_await Finger::Press(tab.BoxInfoPopup->CloseBtn);

  SlotInfoPopup& slot = *tab.SlotInfoPopup;
  co_await Finger::Press(tab.EquipmentSlots[0]->Button);
  tour.Picture("weapon slot");
  co_await Finger::Press(slot.NextSlotInfoBtn);
  co_await Finger::Press(slot.LevelUpBtn, 0.55f);
  tour.Picture("forging");
  co_await RealSeconds{1.1f};
  tour.Picture("forged");
  slot.UpgradeCloseBtn->Press();
  tab.HidePopups();
  co_await RealSeconds{2.5f};

  tab.ActivateMultiEquipmentSell(root->GetEquipmentsExceptSlot());
  co_await RealSeconds{0.5f};
  tour.Picture("selling several");
  tab.HidePopups();
  tab.SellOptionPopup->Initialize(&tab);
  co_await RealSeconds{0.5f};
  tour.Picture("picking by grade");
}

// From the announcement of the slots along the hand, and out through each door of the slot's popup and back.
WALK(EquipmentShortcuts) {
  BootedGame game;
  co_await game.Play("ready-month");
  HUD& hud = *Root::Instance()->HUD;
  ContentUI& windows = ContentUI::Instance();
  windows.CloseAllContent();
  AnnounceContent(Tutorial::EquipmentSlot);
  co_await Until{[&hud] { return hud.NavigatorHand->Light->IsShownInTree(); }};
  co_await Finger::Press(hud.HeroButton, 1);
  tour.Picture("hand on the tab");
  EquipmentFrame& tab = *windows.HeroPopup->EquipmentFrame;
  co_await Finger::Press(windows.HeroPopup->CategoryBtns[HeroPopup::EquipmentTab], 1);
  tour.Picture("hand on the slot");

  SlotInfoPopup& slot = *tab.SlotInfoPopup;
  co_await Finger::Press(tab.EquipmentSlots[3]->Button);
  co_await Finger::Press(slot.FirstBuyBtn, 1);
  tour.Picture("the offer");
  co_await Finger::Press(windows.FirstBuyPopup->CloseBtn);
  co_await Finger::Press(slot.GetDiaBtn, 1.5f);
  tour.Picture("the way to rubies");
  co_await Finger::Press(windows.DungeonListPopup->CloseBtn, 1);
  tour.Picture("back from the dungeons");
  co_await Finger::Press(slot.GetSocketBtn, 1);
  tour.Picture("the way to jewels");
  co_await Finger::Press(windows.StorePopup->CloseBtn, 1);
  for (int attempt = 0; attempt < 20 && !slot.UpgradeStat->IsShownInTree(); ++attempt) {
    Root::Instance()->AddEquipmentDia(slot.GetLevelUpDia());
    co_await Finger::Press(attempt == 0 ? slot.LevelUpBtn : slot.UpgradeAgainBtn, 2);
  }
  tour.Picture("back from the store, and a level up");
}

WALK(EquipmentJewels) {
  RunningGame::Start();
  GearedPlayer::Grow();
  co_await GearedPlayer::MakeWindows();
  EquipmentFrame& tab = GearedPlayer::OpenEquipment();
  JewelInventory& jewels = *tab.SlotInfoPopup->SocketInventory;
  co_await RealSeconds{0.4f};
  co_await Finger::Press(tab.EquipmentSlots[2]->Button);
  co_await Finger::Press(tab.SlotInfoPopup->SocketInventoryBtn);
  tour.Picture("inventory");
  co_await Finger::Press(jewels.JewelScroll->Items().front());
  tour.Picture("choosing a socket");
  co_await Finger::Press(jewels.JewelEquipPopup->CloseBtn);
  co_await Finger::Press(jewels.EquipAllBtn);
  tour.Picture("best jewels set");
  co_await RealSeconds{2.5f};

  JewelDecompose& hammer = *jewels.DecomposeFrame;
  co_await Finger::Press(jewels.DecomposeBtn);
  hammer.Option->SetValue(4);
  co_await Finger::Press(hammer.DecomposeAllBtn);
  tour.Picture("chosen to break");
  co_await Finger::Press(hammer.DecomposeBtn, 0.35f);
  tour.Picture("hammer");
  co_await RealSeconds{0.8f};
  tour.Picture("breaking");
  co_await RealSeconds{2};
  tour.Picture("yield");
}

}  // namespace kestrune
