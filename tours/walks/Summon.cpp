/*
 * Shows the summoning windows and the card tabs in a running game whose windows are made at the
 * start. Each walk begins with StartGame, then writes tickets, levels or cards into the user's
 * data, and opens a window after that, so that it comes up with those values. Buttons are pressed
 * through the windows' own members, and each press is followed by a wait before its picture.
 * ShowTab and ShowBoxes hold the steps that several tabs share.
 */
#include "engine/scene/Template.h"
#include "engine/ui/Toggle.h"
#include "game/app/Root.h"
#include "game/gacha/GachaInfoPopup.h"
#include "game/gacha/GachaItem.h"
#include "game/gacha/GachaNewItem.h"
#include "game/gacha/GachaNoticePopup.h"
#include "game/gacha/GachaPopup.h"
#include "game/gacha/GachaReadyPopup.h"
#include "game/gacha/GetEffectPopup.h"
#include "game/gacha/StoreListItem.h"
#include "game/gacha/SummonPopup.h"
#include "game/gacha/boxes/BoxGacha.h"
#include "game/gacha/boxes/BoxStore.h"
#include "game/gacha/boxes/BoxStoreItem.h"
#include "game/growth/cards/CardInfo.h"
#include "game/growth/cards/CardItem.h"
#include "game/growth/cards/CoworkerPopup.h"
#include "game/growth/cards/DragonRelicFrame.h"
#include "game/growth/cards/SkillFrame.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/growth/hero/UpgradeAllPopup.h"
#include "game/hud/HUD.h"
#include "game/shop/StorePopup.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "harness/AllWindows.h"
#include "harness/RunningGame.h"
#include "tours/Tour.h"

namespace kestrune {

namespace {

ContentUI& Windows() {
  return ContentUI::Instance();
}
UserData& User() {
  return *Root::Instance()->UserData;
}

// Must be awaited before a walk touches Windows() or opens anything. The user's values are written
// before the HUD is initialized, so that it starts out with them, and the windows are shown once
// AreMade says they are there. Walks may overwrite the values later, as SummonMenu does with Dia.
Routine StartGame() {
  const Ref<Root> root = RunningGame::Start();
  root->HUD->AllContent->Show();
  AllWindows::Make();
  User().Tutorial = Tutorial::EquipmentSlot;
  User().PlayerLevel = 60;
  User().Dia = 12000;
  root->HUD->Initialize();
  co_await Until{AllWindows::AreMade};
  Windows().object->Show();
}

// Taps away every card that the reveal stops for.
Routine WatchReveal(float seconds) {
  const Ref<GachaNewItem> panel = Windows().GachaPopup->GachaNewItem;
  // quiet is the real time since a card was last seen, and a card on show sets it back to 0. With
  // 1 second asked for and a card at 0.8, a further full second without one is needed before the
  // routine ends.
  for (float quiet = 0; quiet < seconds; quiet = panel->object->IsShown() ? 0 : quiet + Time::RealDelta()) {
    if (panel->object->IsShown()) panel->OnBackButtonPressed();
    co_await NextFrame{};
  }
}

void Collect(CardKind kind, int cards) {
  const CardCollection collection(kind);
  for (int id = 0; id < cards; ++id)
    for (int copies = id * 7 % 13; copies > 0; --copies) collection.Grant(id);
}

// Works for skills, companions and relics alike, as their frames are all passed as a CardTab. The
// card asked for should be one that Collect has granted.
Routine ShowTab(Tour& tour, Ref<CardTab> tab, int card) {
  co_await Seconds{0.6f};
  tour.Picture("tab");
  tab->EquipAllBtn->Press();
  co_await Seconds{0.6f};
  tour.Picture("all equipped");
  tab->ScrollItems.at(card)->EquipBtn->Press();
  co_await Seconds{0.6f};
  tour.Picture("card");
  // Equipping everything may have filled the slots, so one card is taken out to make room for the
  // one whose window is open. At least one card must be equipped, or at throws.
  tab->Unequip(tab->Cards().Equipped().at(0));
  tab->Info->EquipBtn->Press();
  co_await Seconds{0.5f};
  tour.Picture("card equipped");
  tab->Info->CloseBtn->Press();
}

// The same number picks the button and the page, so both lists have to be in the same order.
Routine ShowBoxes(Tour& tour, int category) {
  Windows().ActivateStore({});
  Windows().StorePopup->CategoryBtn.at(category)->Press();
  const Ref<BoxStore> tab = Windows().StorePopup->Category.at(category)->Get<BoxStore>();
  co_await Seconds{0.6f};
  tour.Picture("tab");
  tab->GachaItems.at(0)->OneBtn->Press();
  co_await Seconds{1.4f};
  tour.Picture("one");
  // The result is closed before the next box is opened, and again at the end, so that the next
  // call starts from a clear store.
  tab->ResultWindow->ExitBtn->Press();
  tab->GachaItems.at(2)->TenBtn->Press();
  co_await Seconds{1.6f};
  tour.Picture("ten");
  tab->ResultWindow->ExitBtn->Press();
}

}  // namespace

WALK(SummonMenu) {
  co_await StartGame();
  User().SkillTicket = 34;
  User().CoworkerTicket = 7;
  User().RelicGachaLevel = 14;
  User().CoworkerGachaExp = 12;
  User().Dia = 1000;
  Windows().ActivateSummonPopup();
  const Ref<SummonPopup> menu = Windows().SummonPopup;
  co_await Seconds{1};
  tour.Picture("companions");
  menu->SummonButtons.at(1)->Press();
  co_await Seconds{0.5f};
  tour.Picture("confirmation");
  Windows().GachaNoticePopup->CloseBtn->Press();
  // The categories are 0 for skills, 1 for companions and 2 for relics. The menu came up with
  // companions, so that one needs no press here.
  menu->CategoryBtn.at(0)->Press();
  co_await Seconds{1};
  tour.Picture("skills");
  menu->CategoryBtn.at(2)->Press();
  co_await Seconds{1};
  tour.Picture("relics");
  menu->GachaInfo->Press();
  co_await Seconds{0.5f};
  tour.Picture("odds");
}

WALK(SummonReveal) {
  co_await StartGame();
  User().SkillTicket = User().CoworkerTicket = 75;
  User().SkillGachaLevel = User().CoworkerGachaLevel = 12;
  // Skills 0 to 23 are in hand before the draw. Companions get no such start, and the second draw
  // is pictured with a new one.
  for (int id = 0; id < 24; ++id) Root::Instance()->AddHeroSkillCard(id, 3);
  Windows().ActivateSummonPopup();
  const Ref<SummonPopup> menu = Windows().SummonPopup;
  const Ref<GachaPopup> window = Windows().GachaPopup;
  menu->CategoryBtn.at(0)->Press();
  menu->SummonButtons.at(2)->Press();
  co_await Seconds{0.6f};
  tour.Picture("in progress");
  // A second without a new card is taken as the end of the reveal.
  co_await WatchReveal(1);
  tour.Picture("thirty");
  window->CloseBtn->Press();

  menu->CategoryBtn.at(1)->Press();
  menu->BuyCompletelyToggle->Press();
  menu->SummonButtons.at(1)->Press();
  co_await Seconds{0.8f};
  tour.Picture("new companion");
  // A shorter silence than before, as the draws repeat now and the picture should catch them under
  // way.
  co_await WatchReveal(0.45f);
  tour.Picture("repeating");
  // The repeating is switched off before the window is closed, so that it does not go on behind
  // the next summoning.
  window->DisableBuyCompleteBtn->Press();
  window->CloseBtn->Press();

  User().RelicTicket = 1;
  User().RelicGachaLevel = 20;
  menu->CategoryBtn.at(2)->Press();
  menu->SummonButtons.at(0)->Press();
  co_await Seconds{0.8f};
  tour.Picture("rare relic");
}

WALK(SummonBoxes) {
  co_await StartGame();
  User().JewelKey1 = 4;
  User().JewelKey3 = 10;
  User().DragonTear = 1250;
  co_await ShowBoxes(tour, StorePopup::Jewels);
  co_await ShowBoxes(tour, StorePopup::Runes);
  // The store is still open on the runes from the call above.
  Windows().StorePopup->Category.at(StorePopup::Runes)->Get<BoxStore>()->ProbabilityButton1->Press();
  co_await Seconds{0.5f};
  tour.Picture("odds");
}

WALK(SummonArrivals) {
  co_await StartGame();
  Windows().ActivateDragonGetEffect(2, {});
  co_await Seconds{0.65f};
  tour.Picture("dragon arrives");
  co_await Seconds{1.2f};
  tour.Picture("dragon");
  // The dragon and the sword share this popup, so it is closed between them.
  Windows().GetEffectPopup->CloseBtn->Press();
  Windows().ActivateDragonSwordGetEffect(1, {});
  co_await Seconds{1.7f};
  tour.Picture("sword");
  Windows().GetEffectPopup->CloseBtn->Press();
  // The new class is set first, because the call below is not told which one to show.
  User().HeroClass = HeroClass::Crusader;
  Windows().ActivateClassUpGetEffect({});
  co_await Seconds{1.7f};
  tour.Picture("class");
}

// No screen leads to these two.
WALK(SummonOlderPanels) {
  co_await StartGame();
  User().SkillTicket = 20;
  const Ref<GachaReadyPopup> ready = Template::Find("Summon/ReadyPopup")->Make<GachaReadyPopup>(Windows().object);
  ready->Initialize(1);
  const Ref<StoreListItem> row = Template::Find("Summon/ListItem")->Make<StoreListItem>(Windows().object);
  // Moved down, so that the popup and the row fit into one picture.
  row->object->SetLocalPosition({0, -534});
  row->Initialize(0);
  co_await Seconds{1};
  tour.Picture("ready popup and list item");
}

WALK(CardsSkills) {
  co_await StartGame();
  User().Tutorial = Tutorial::SkillSlot3;
  // The cards are granted before the window opens, so that its tab lists them.
  Collect(CardKind::Skill, 9);
  Windows().ActivateHero();
  Windows().HeroPopup->CategoryBtns.at(HeroPopup::SkillTab)->Press();
  const Ref<CardTab> tab = Windows().HeroPopup->SkillFrame;
  co_await ShowTab(tour, tab, 1);
  // ShowTab has closed the card's window, so the tab's own buttons are free again.
  tab->UpgradeAllBtn->Press();
  co_await Seconds{2};
  tour.Picture("all upgraded");
}

WALK(CardsCoworkers) {
  co_await StartGame();
  User().Tutorial = Tutorial::SkillSlot2;
  Collect(CardKind::Coworker, 13);
  Windows().ActivateHero();
  Windows().HeroPopup->CategoryBtns.at(HeroPopup::CoworkerTab)->Press();
  co_await ShowTab(tour, Windows().HeroPopup->CoworkerFrame, 3);
  // ShowTab ends by closing the card's window; this wait comes after it.
  co_await Seconds{3.2f};
  tour.Picture("equip stats");
}

WALK(CardsRelics) {
  co_await StartGame();
  User().DragonLevel = 32;
  Collect(CardKind::Relic, 24);
  // Relics are found in the dragon's window, not in the hero's like the other two kinds.
  Windows().ActivateDragon(DragonPopup::RelicTab);
  co_await ShowTab(tour, Windows().DragonPopup->DragonRelicFrame, 3);
}

}  // namespace kestrune
