// Summons and the shop: where tickets, keys and rubies go.
#include "engine/ui/Toggle.h"
#include "game/data/ContentOpenLevel.h"
#include "game/data/GameData.h"
#include "game/data/records/CustomizeData.h"
#include "game/data/records/ItemTableData.h"
#include "game/data/records/QuestData.h"
#include "game/data/records/StoreData.h"
#include "game/gacha/GachaPopup.h"
#include "game/gacha/SummonCategory.h"
#include "game/gacha/SummonPopup.h"
#include "game/gacha/SummonWindow.h"
#include "game/gacha/boxes/BoxGacha.h"
#include "game/gacha/boxes/BoxKind.h"
#include "game/gacha/boxes/BoxStore.h"
#include "game/gacha/boxes/BoxStoreItem.h"
#include "game/shop/StorePopup.h"
#include "game/shop/costumes/CustomStore.h"
#include "game/shop/costumes/CustomStoreItem.h"
#include "game/shop/costumes/CustomTicketPackList.h"
#include "game/shop/store/EventPackageStore.h"
#include "game/shop/store/PackageStore.h"
#include "game/shop/store/StoreDailyFreeItem.h"
#include "game/shop/store/StoreItem.h"
#include "harness/player/Errands.h"
#include "harness/player/Screen.h"

namespace kestrune::autoplay {

namespace {

constexpr int LargestBatch = 2, MostBatches = 8;

bool IsOpen(int category) {
  return category == SummonCategory::Relic ? User().PlayerLevel >= ContentOpenLevel::DragonRelic
                                           : User().Tutorial >= Tutorial::Pet;
}

// The largest batch that the tickets pay for; -1 for none. Fewer than ten tickets wait, unless the main quest asks for
// summons or a boss has to be beaten.
int BatchForTickets(int category) {
  const SummonCategory& kind = SummonCategory::At(category);
  constexpr QuestType Quests[] = {QuestType::UseSkillTicket, QuestType::UseCoworkerTicket, QuestType::UseRelicTicket};
  const int smallest = User().QuestType == Quests[category] || StandsBeforeBoss() ? 0 : 1;
  for (int batch = LargestBatch; batch >= smallest && IsOpen(category); --batch)
    if (kind.Tickets() >= SummonWindow::BatchPrices[batch]) return batch;
  return -1;
}

// Rubies go to the category that lags behind.
int CategoryForRubies() {
  int lowest = SummonCategory::Skill;
  const auto progress = [](int category) {
    const SummonProgress reached = SummonCategory::At(category).Progress();
    return std::pair(reached.Level, reached.Exp);
  };
  for (int category = 0; category < SummonCategory::Count; ++category)
    if (IsOpen(category) && progress(category) < progress(lowest)) lowest = category;
  return lowest;
}

// The largest batch, or before a boss also the one below it; -1 for none.
int BatchForRubies() {
  const int smallest = StandsBeforeBoss() ? LargestBatch - 1 : LargestBatch;
  for (int batch = LargestBatch; batch >= smallest; --batch)
    if (User().Dia >= RubyReserve + SummonWindow::BatchPrices[batch] * SummonWindow::RubyPerTicket) return batch;
  return -1;
}

Routine SummonBatch(Hand& hand, int category, int batch) {
  constexpr const char* Contents[] = {"skill summon", "companion summon", "relic summon"};
  const SummonPopup& menu = *Windows().SummonPopup;
  const Ref<GachaPopup> result = Windows().GachaPopup;
  if (!Sees(menu.Category.at(category))) co_await hand.Tap(menu.CategoryBtn[category]);
  if (!menu.SkipAnimToggle->IsOn()) co_await hand.Tap(menu.SkipAnimToggle);
  co_await hand.Use(Contents[category], menu.SummonButtons.at(batch), [result] { return Sees(result); });
  // Each new card is presented.
  co_await hand.Wait(
      "the end of the reveal", [result] { return TouchPoint(*result->CloseBtn->object) && !Overlay(); }, 90);
  co_await hand.Tap(result->CloseBtn);
}

Routine TakeGift(Hand& hand, Ref<StoreDailyFreeItem> gift) {
  if (Sees(gift)) co_await hand.Claim("free shop goods", gift->GetBtn);
}

Routine OpenBox(Hand& hand, std::string content, Ref<BoxStore> tab, Ref<Button> button) {
  co_await hand.Use(content, button, [tab] { return Sees(tab->ResultWindow); });
  co_await hand.Tap(tab->ResultWindow->ExitBtn);
}

Routine OpenFreeBoxes(Hand& hand, std::string content, Ref<BoxStore> tab) {
  co_await TakeGift(hand, tab->FreeItem);
  for (int box = 0; box < BoxKind::Boxes; ++box)
    for (int ads = tab->ResultWindow->Kind().AdsLeft(box); ads > 0; --ads)
      co_await OpenBox(hand, content, tab, tab->GachaItems.at(box)->AdBtn);
}

Routine OpenJewelBoxes(Hand& hand, Ref<BoxStore> tab) {
  co_await OpenFreeBoxes(hand, "jewel boxes", tab);
  for (int box = 0; box < BoxKind::Boxes; ++box)
    for (int opened = 0; opened < MostBatches; ++opened) {
      const BoxStoreItem& item = *tab->GachaItems.at(box);
      if (!Sees(item.OneButtonDot)) break;
      co_await OpenBox(hand, "jewel boxes", tab, Sees(item.TenButtonDot) ? item.TenBtn : item.OneBtn);
    }
}

// One box a day and what the main quest asks for; the other tears are for the runes that are worn.
Routine OpenRuneBoxes(Hand& hand, Ref<BoxStore> tab) {
  const bool isWanted = User().RuneFree < 1 || User().QuestType == QuestType::GachaRune;
  co_await OpenFreeBoxes(hand, "rune boxes", tab);
  const BoxStoreItem& lowest = *tab->GachaItems.at(0);
  if (isWanted && Sees(lowest.OneButtonDot)) co_await OpenBox(hand, "rune boxes", tab, lowest.OneBtn);
}

Routine BuyCostume(Hand& hand, Ref<CustomStore> tab) {
  if (User().CostumeFree < 1) {
    co_await hand.Tap(tab->TicketPackBtn);
    co_await TakeGift(hand, tab->TicketPackList->FreeItem);
    co_await hand.Tap(tab->CustomBtn);
  }
  for (const Ref<Button>& type : tab->CategoryBtn) {
    co_await hand.Tap(type);
    for (const Ref<CustomStoreItem>& item : std::vector(tab->StoreItems)) {
      if (CustomStoreItem::IsOwned(item->GetData().ID) || item->GetData().Price > User().CostumeTicket) continue;
      co_await hand.Tap(item->Button);
      co_return co_await hand.Claim("costume shop", tab->BuyBtn);
    }
  }
}

// Once a day, buys each of the goods that make the hero stronger.
Routine BuyDailyGoods(Hand& hand) {
  constexpr Item Wanted[] = {Item::Box, Item::DragonFruit, Item::TrainingCoin, Item::DungeonTicket5};
  const StorePopup& store = *Windows().StorePopup;
  const GameData& tables = *Root::Instance()->GameData;
  co_await hand.Tap(store.CategoryBtn.at(StorePopup::DailyShop));
  for (const StoreData& row : tables.TableDataDic<StoreData>()) {
    const auto bought = User().StoreBuyCountDic.find(row.ID);
    if (bought != User().StoreBuyCountDic.end() && bought->second > 0) continue;
    const Item item = tables.GetTableDataByID<ItemTableData>(row.ItemKey)->ItemType;
    if (std::ranges::count(Wanted, item) > 0 && User().Dia >= RubyReserve + row.Price)
      co_await hand.Use("daily shop", store.StoreItems.at(row.ID)->BuyBtn, Changes(User().StoreBuyCountDic));
  }
}

template <class Tab>
Routine Visit(Hand& hand, StorePopup::Tab index, std::function<Routine(Ref<Tab>)> work) {
  const StorePopup& store = *Windows().StorePopup;
  co_await hand.Tap(store.CategoryBtn.at(index));
  co_await work(store.Category.at(index)->Get<Tab>());
}

}  // namespace

bool CanSummon() {
  for (int category = 0; category < SummonCategory::Count; ++category)
    if (BatchForTickets(category) >= 0) return true;
  return IsOpen(SummonCategory::Skill) && BatchForRubies() >= 0;
}

Routine Summon(Hand& hand) {
  co_await hand.Tap(Hud().SummonButton);
  for (int category = 0; category < SummonCategory::Count; ++category)
    for (int batches = 0; batches < MostBatches && BatchForTickets(category) >= 0; ++batches)
      co_await SummonBatch(hand, category, BatchForTickets(category));
  for (int batches = 0; batches < MostBatches && BatchForRubies() >= 0; ++batches)
    co_await SummonBatch(hand, CategoryForRubies(), BatchForRubies());
}

Routine Shop(Hand& hand) {
  const UserData& user = User();
  co_await hand.Tap(Hud().ShopButton);
  if (user.PackFree < 1)
    co_await Visit<PackageStore>(hand, StorePopup::Packages, [&](auto tab) { return TakeGift(hand, tab->FreeItem); });
  if (user.EventPackFree < 1)
    co_await Visit<EventPackageStore>(hand, StorePopup::EventPackages,
                                      [&](auto tab) { return TakeGift(hand, tab->FreeItem); });
  const StorePopup& store = *Windows().StorePopup;
  if (!Sees(store.CustomLockBtn) && user.CostumeFree < 1)
    co_await Visit<CustomStore>(hand, StorePopup::Costumes, [&](auto tab) { return BuyCostume(hand, tab); });
  if (!Sees(store.RuneLockBtn))
    co_await Visit<BoxStore>(hand, StorePopup::Runes, [&](auto tab) { return OpenRuneBoxes(hand, tab); });
  if (!Sees(store.JewelLockBtn))
    co_await Visit<BoxStore>(hand, StorePopup::Jewels, [&](auto tab) { return OpenJewelBoxes(hand, tab); });
  co_await BuyDailyGoods(hand);
}

}  // namespace kestrune::autoplay
