// Equipment with its box, slots and jewels; the sword and its runes.
#include "game/data/ContentOpenLevel.h"
#include "game/data/records/DragonSwordRuneData.h"
#include "game/data/records/JewelData.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/equipment/EquipmentFrame.h"
#include "game/growth/equipment/EquipmentRules.h"
#include "game/growth/equipment/box/BoxOptions.h"
#include "game/growth/equipment/box/EquipmentCreateOptionPopup.h"
#include "game/growth/equipment/jewels/JewelDecompose.h"
#include "game/growth/equipment/jewels/JewelInventory.h"
#include "game/growth/equipment/selling/EquipmentBoxRewardWindow.h"
#include "game/growth/equipment/slots/HeroEquipmentSlot.h"
#include "game/growth/equipment/slots/SlotInfoPopup.h"
#include "game/growth/equipment/slots/SlotRules.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/growth/items/HammerPage.h"
#include "game/growth/items/ItemGrid.h"
#include "game/growth/runes/DragonSwordRuneFrame.h"
#include "game/growth/runes/DragonSwordRuneSlot.h"
#include "game/growth/runes/RuneCards.h"
#include "game/growth/runes/RuneRules.h"
#include "game/growth/runes/SwordRuneDecompose.h"
#include "game/growth/runes/SwordRuneFusion.h"
#include "game/growth/runes/SwordRuneFusionResult.h"
#include "game/growth/sword/DragonSwordEquipPopup.h"
#include "game/growth/sword/DragonSwordInfo.h"
#include "game/growth/sword/DragonSwordItem.h"
#include "game/ui/AccerateTimeType.h"
#include "game/ui/TimedUpgrade.h"
#include "harness/player/Errands.h"
#include "harness/player/Screen.h"

namespace kestrune::autoplay {

namespace {

// Of jewels and runes that are not in use, so many are kept before those of low grades are broken.
constexpr std::size_t ReserveSize = 15;

Routine OpenEquipment(Hand& hand) {
  co_await hand.Tap(Hud().HeroButton);
  co_await hand.Tap(Windows().HeroPopup->CategoryBtns.at(HeroPopup::EquipmentTab));
}

Routine RaiseBox(Hand& hand, Ref<EquipmentFrame> tab) {
  constexpr int MostSteps = 16;
  const UserData& user = User();
  for (int steps = 0; steps < MostSteps; ++steps) {
    if (const TimedUpgrade wait(AccerateTimeType::BoxLevel); wait.IsRunning())
      co_await Hurry(hand, wait, user.BoxLevelUpAd, tab->AddAccelrateBtn, tab->AccelerateBtn);
    if (!Sees(tab->LevelUpBtn) || user.Gold < Root::Instance()->GetBoxLevelUpGoldAmount()) break;
    co_await hand.Use("box level", tab->LevelUpBtn, Changes(user.BoxLevelExp));
  }
}

// As many at a time as the box allows.
Routine StartOpeningBoxes(Hand& hand, Ref<EquipmentFrame> tab) {
  const UserData& user = User();
  const auto unlocked =
      std::ranges::count_if(CountOptions.UnlockLevels(), [&](int level) { return level <= user.BoxLevel; });
  const int option = std::max(int(unlocked) - 1, 0);
  if (user.ItemBox < 1 || (user.AutoCreateOpt && user.CreateCountOpt == option)) co_return;
  if (user.AutoCreateOpt) co_await hand.Tap(tab->CreateAutoBtn);
  co_await hand.Tap(tab->CreateAutoBtn);
  if (!Sees(tab->CreateOptionPopup)) co_return;
  co_await hand.Choose(tab->CreateOptionPopup->CountOption, option);
  // A kill may drop a new box right after the last one has been opened.
  const Condition hasFewer = Changes(user.ItemBox), hasCounted = Changes(user.BoxFundExp);
  co_await hand.Use("boxes", tab->CreateOptionPopup->StartBtn, [=] { return hasFewer() || hasCounted(); });
}

// Breaks everything below grade 3, if there is anything.
Routine BreakLowGrades(Hand& hand, std::string content, Ref<HammerPage> page) {
  co_await hand.Choose(page->Option, 3);
  if (!page->Scroll->Entries().empty()) {
    co_await hand.Tap(page->DecomposeAllBtn);
    co_await hand.Claim(content, page->DecomposeBtn);
  }
  co_await hand.Tap(page->CloseBtn);
}

bool HasBetterJewel(const SlotGrowth& slot) {
  const std::vector<GridItem> held = ListJewels();
  for (int socket = 0; socket < SocketCount; ++socket) {
    const JewelData* set = slot.JewelIn(socket);
    const auto isBetter = [&](const GridItem& jewel) {
      return slot.Accepts(jewel.id) && (!set || jewel.grade > set->Grade);
    };
    if (slot.IsOpen(socket) && std::ranges::any_of(held, isBetter)) return true;
  }
  return false;
}

Routine SetJewels(Hand& hand, Ref<SlotInfoPopup> popup, int slot) {
  if (Sees(popup->InventoryLocked)) co_return;
  const JewelInventory& inventory = *popup->SocketInventory;
  co_await hand.Tap(popup->SocketInventoryBtn);
  const Condition hasChanged = Changes(SlotGrowth(slot).Data().Jewels);
  co_await hand.Tap(inventory.EquipAllBtn);
  if (hasChanged()) ++hand.Log.Used["jewels"];
  if (ListJewels().size() > ReserveSize) {
    co_await hand.Tap(inventory.DecomposeBtn);
    co_await BreakLowGrades(hand, "breaking jewels", inventory.DecomposeFrame);
  }
  co_await hand.Tap(inventory.CloseBtn);
}

// -1 when the crystals pay for none.
int CheapestSlot() {
  int cheapest = -1;
  for (int index = 0; index < EquipmentSlotCount; ++index) {
    const SlotGrowth slot(index);
    if (slot.CanLevelUp() && slot.IsAffordable(User().EquipmentDia) &&
        (cheapest < 0 || slot.Price() < SlotGrowth(cheapest).Price()))
      cheapest = index;
  }
  return cheapest;
}

Routine TakeBestSword(Hand& hand) {
  const DragonPopup& window = *Windows().DragonPopup;
  Ref<DragonSwordItem> best;
  for (const Ref<DragonSwordItem>& item : std::vector(window.DragonSwordInfo->DragonSwordItems)) {
    if (Sees(item->GetSwordObj)) co_await hand.Tap(item->Button);
    if (Sees(item->Unlock)) best = item;
  }
  if (!best || Sees(best->Equipped)) co_return;
  co_await hand.Tap(best->Button);
  co_await hand.Use("new sword", window.DragonSwordEquipPopup->EquipBtn, Changes(User().DragonSword));
  if (Sees(window.DragonSwordEquipPopup)) co_await hand.Tap(window.DragonSwordEquipPopup->CloseBtn);
}

// The slot of the lowest sword rune that the tears can raise; -1 for none.
int RuneToRaise() {
  const std::vector<int>& worn = User().DragonSwordRuneList;
  int lowest = -1;
  for (int slot = 0; slot < std::ssize(worn); ++slot)
    if (worn[slot] != NoRune && !IsFusionRune(worn[slot]) && CanUpgradeRune(worn[slot]) &&
        (lowest < 0 || FindSwordRune(worn[slot])->Grade < FindSwordRune(worn[lowest])->Grade))
      lowest = slot;
  return lowest;
}

Routine FuseRunes(Hand& hand) {
  const DragonPopup& window = *Windows().DragonPopup;
  const Ref<SwordRuneFusion> altar = window.SwordRuneFusion;
  co_await hand.Tap(window.DragonSwordRuneFrame->FusionBtn);
  for (const Ref<Button>& category : altar->FusionRuneCategorys) {
    co_await hand.Tap(category);
    if (altar->RuneScroll->Entries().size() < 2 || altar->IsFusionRuneMaxLevel() ||
        User().DragonTear < altar->GetFusionPrice())
      continue;
    for (const int cell : {0, 1}) co_await hand.Tap(altar->RuneScroll->VisibleCells().at(cell)->Button);
    if (altar->GetProbability() <= 0) continue;
    co_await hand.Use("rune fusion", altar->FusionBtn, Changes(User().DragonTear));
    co_await hand.Wait("the fusion", [altar] { return !altar->IsBusy(); });
    if (Sees(window.FusionResult)) co_await hand.Tap(window.FusionResult->Close);
  }
  co_await hand.Tap(altar->CloseBtn);
}

}  // namespace

Routine TendEquipment(Hand& hand) {
  const UserData& user = User();
  co_await OpenEquipment(hand);
  const Ref<EquipmentFrame> tab = Windows().HeroPopup->EquipmentFrame;
  if (Sees(tab->EquipNotice)) co_await hand.Use("equipping", tab->EquipBtn, Changes(user.EquippedList));
  if (!Root::Instance()->GetEquipmentsExceptSlot().empty())
    co_await hand.Use("selling", tab->SellBtn, [] { return Sees(Windows().EquipmentBoxRewardWindow); });
  if (user.Tutorial >= Tutorial::UpgradeBox) co_await RaiseBox(hand, tab);
  co_await StartOpeningBoxes(hand, tab);
}

Routine TendSlots(Hand& hand) {
  constexpr int MostAttempts = 15;
  co_await OpenEquipment(hand);
  const EquipmentFrame& tab = *Windows().HeroPopup->EquipmentFrame;
  const Ref<SlotInfoPopup> popup = tab.SlotInfoPopup;
  for (int attempts = 0; attempts < MostAttempts && CheapestSlot() >= 0; ++attempts) {
    co_await hand.Tap(tab.EquipmentSlots.at(CheapestSlot())->Button);
    co_await hand.Use("slot level", popup->LevelUpBtn, Changes(User().EquipmentDia));
    co_await hand.Tap(popup->UpgradeCloseBtn);
    co_await TakeOfferRubies(hand, popup->FirstBuyBtn, User().FirstSlotFree);
    co_await hand.Tap(popup->CloseBtn);
  }
  for (int slot = 0; slot < EquipmentSlotCount; ++slot) {
    if (!HasBetterJewel(SlotGrowth(slot))) continue;
    co_await hand.Tap(tab.EquipmentSlots.at(slot)->Button);
    co_await SetJewels(hand, popup, slot);
    if (Sees(popup)) co_await hand.Tap(popup->CloseBtn);
  }
}

Routine TendSword(Hand& hand) {
  constexpr int MostLevels = 4;
  const UserData& user = User();
  co_await hand.Tap(Hud().DragonButton);
  co_await hand.Tap(Windows().DragonPopup->CategoryBtns.at(DragonPopup::SwordTab));
  const DragonSwordInfo& ring = *Windows().DragonPopup->DragonSwordInfo;
  for (int levels = 0, before = -1; levels < MostLevels && before != user.DragonSwordLevel; ++levels) {
    before = user.DragonSwordLevel;
    for (std::size_t stat = 0; stat < ring.StatButtons.size(); ++stat) {
      if (!Sees(ring.StatDots.at(stat))) continue;
      co_await hand.Tap(ring.StatButtons[stat]);
      co_await hand.Use("sword", ring.StatUpgradeBtn, Changes(user.DragonSkin));
    }
    if (const TimedUpgrade wait(AccerateTimeType::DragonSwordLevel); wait.IsRunning())
      co_await Hurry(hand, wait, user.DragonSwordAd, ring.AdAccelerateBtn, ring.AccelerateButton);
  }
  co_await TakeBestSword(hand);
}

Routine TendRunes(Hand& hand) {
  constexpr int MostUpgrades = 8;
  const UserData& user = User();
  co_await hand.Tap(Hud().DragonButton);
  const DragonPopup& window = *Windows().DragonPopup;
  co_await hand.Tap(window.CategoryBtns.at(DragonPopup::RuneTab));
  const DragonSwordRuneFrame& tab = *window.DragonSwordRuneFrame;
  const Condition hasChanged = Changes(user.DragonSwordRuneList);
  co_await hand.Tap(tab.EquipAllBtn);
  if (hasChanged()) ++hand.Log.Used["runes"];
  if (ReserveRuneCopies().size() > ReserveSize) {
    co_await hand.Tap(tab.DecomposeBtn);
    co_await BreakLowGrades(hand, "breaking runes", window.SwordRuneDecompose);
  }
  if (user.DragonSwordLevel >= ContentOpenLevel::FusionRune) co_await FuseRunes(hand);
  // The tears are saved while the main quest asks for a rune box.
  if (user.QuestType == QuestType::GachaRune) co_return;
  for (int upgrades = 0; upgrades < MostUpgrades && RuneToRaise() >= 0; ++upgrades) {
    co_await hand.Tap(tab.SwordRuneSlots.at(RuneToRaise())->SwordRuneBtn);
    co_await hand.Use("rune grade", tab.SwordRuneInfoPopup->UpgradeBtn, Changes(user.DragonTear));
    co_await hand.Tap(tab.SwordRuneInfoPopup->CloseBtn);
  }
}

}  // namespace kestrune::autoplay
