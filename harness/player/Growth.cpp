// The hero's and the dragon's windows: training, ranks, classes, costumes, cards and levels.
#include "game/data/ContentOpenLevel.h"
#include "game/growth/cards/CardCollection.h"
#include "game/growth/cards/CardTab.h"
#include "game/growth/cards/CoworkerPopup.h"
#include "game/growth/cards/DragonRelicFrame.h"
#include "game/growth/cards/SkillFrame.h"
#include "game/growth/dragons/DragonAbilityFrame.h"
#include "game/growth/dragons/DragonEquipPopup.h"
#include "game/growth/dragons/DragonFrame.h"
#include "game/growth/dragons/DragonInfo.h"
#include "game/growth/dragons/DragonItem.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/dragons/DragonStats.h"
#include "game/growth/dragons/DragonTraining.h"
#include "game/growth/dragons/SpecialDragonEquipPopup.h"
#include "game/growth/hero/CharacterFrame.h"
#include "game/growth/hero/ClassUpPopup.h"
#include "game/growth/hero/CustomizePopup.h"
#include "game/growth/hero/HeroClasses.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/growth/hero/HeroTraining.h"
#include "game/growth/hero/PromotionInfo.h"
#include "game/growth/hero/PromotionPopup.h"
#include "game/growth/hero/UpgradeAllPopup.h"
#include "game/growth/hero/classes/ClassUpItem.h"
#include "game/growth/hero/costumes/CustomEquipPopup.h"
#include "game/growth/hero/costumes/CustomizeItem.h"
#include "game/growth/hero/promotion/PromotionCondItem.h"
#include "game/growth/hero/promotion/PromotionUpgradePopup.h"
#include "game/growth/training/TrainingPanel.h"
#include "game/growth/training/TrainingRow.h"
#include "game/ui/AccerateTimeType.h"
#include "game/ui/TimedUpgrade.h"
#include "harness/player/Errands.h"
#include "harness/player/Screen.h"

namespace kestrune::autoplay {

namespace {

// The stats are raised in turn, so that they stay close together.
Routine Train(Hand& hand, std::string content, Ref<TrainingPanel> panel, AccerateTimeType timer, const int& adsLeft) {
  constexpr int MostHolds = 15, PointsPerHold = 20;
  const auto canRaise = [panel](int stat) {
    return panel->Points(stat) < panel->RowOf(panel->CurrentLevel()).MaxLevel &&
           panel->GetUpgradePrice(stat) <= panel->Balance();
  };
  for (int holds = 0; holds < MostHolds; ++holds) {
    if (const TimedUpgrade wait(timer); wait.IsRunning())
      co_await Hurry(hand, wait, adsLeft, panel->AdAccelerateBtn, panel->AccelerateTrainingBtn);
    const int stat = std::ranges::min({0, 1, 2}, {}, [panel](int index) { return panel->Points(index); });
    if (!canRaise(stat)) break;
    const int before = panel->Points(stat);
    // A third of the balance is left for each of the others.
    const int floor = panel->Balance() / 3 * 2;
    const auto goesOn = [&] {
      return canRaise(stat) && panel->Balance() > floor && panel->Points(stat) < before + PointsPerHold;
    };
    co_await hand.Hold(panel->Items.at(stat)->LevelUpBtn->object, goesOn, 3);
    if (panel->Points(stat) != before) ++hand.Log.Used[content];
  }
}

Routine UseCards(Hand& hand, std::string content, Ref<Button> tabButton, Ref<CardTab> tab) {
  co_await hand.Tap(tabButton);
  const CardCollection cards = tab->Cards();
  if (Sees(tab->UpgradeAllNotice))
    co_await hand.Use(content + " upgrade", tab->UpgradeAllBtn, [] { return Sees(Windows().UpgradeAllPopup); });
  if (cards.OwnedBestFirst().empty()) co_return;
  const Condition hasChanged = Changes(cards.Equipped());
  co_await hand.Tap(tab->EquipAllBtn);
  if (hasChanged()) ++hand.Log.Used[content + " deck"];
}

Routine Promote(Hand& hand) {
  const HeroPopup& window = *Windows().HeroPopup;
  co_await hand.Tap(window.CategoryBtns.at(HeroPopup::PromotionTab));
  const PromotionPopup& ranks = *window.PromotionFrame;
  for (const Ref<PromotionCondItem>& mission : ranks.PromotionCondItems)
    if (Sees(mission->ClearNoticeDot)) co_await hand.Claim("promotion missions", mission->Button);
  if (Sees(ranks.PromoteDot)) {
    co_await hand.Use("promotion", ranks.PromoBtn, Changes(User().Promotion));
    if (Sees(ranks.UpgradePopup)) co_await hand.Tap(ranks.UpgradePopup->CloseBtn);
  }
  if (PromotionInfo::IsMaxClassStep() || !PromotionInfo::CanClassUp(CurrentClassRow())) co_return;
  const Ref<ClassUpPopup> choice = Windows().ClassUpPopup;
  co_await hand.Tap(window.PromotionInfo->ClassUpBtn);
  co_await hand.Tap(choice->ClassUpItems.at(0)->Button);
  co_await hand.Tap(choice->ClassChangeBtn);
  co_await hand.Use("class", choice->ClassChangeNoticeBtn, Changes(User().HeroClass));
  co_await hand.Wait("the new class", [choice] { return !Sees(choice); });
}

Routine WearNewCostumes(Hand& hand) {
  const HeroPopup& window = *Windows().HeroPopup;
  co_await hand.Tap(window.CategoryBtns.at(HeroPopup::CostumeTab));
  const CustomizePopup& wardrobe = *window.CustomizeFrame;
  for (std::size_t category = 0; category < wardrobe.CategoryDot.size(); ++category) {
    if (!Sees(wardrobe.CategoryDot[category])) continue;
    co_await hand.Tap(wardrobe.CategoryBtn.at(category));
    for (const Ref<CustomizeItem>& item : std::vector(wardrobe.CustomizeItems)) {
      if (!Sees(item->Dot)) continue;
      co_await hand.Tap(item->button);
      if (Sees(wardrobe.EquipPopup->EquipBtn))
        co_await hand.Use("wardrobe", wardrobe.EquipPopup->EquipBtn, [item] { return !Sees(item->Dot); });
      if (Sees(wardrobe.EquipPopup)) co_await hand.Tap(wardrobe.EquipPopup->CloseBtn);
    }
  }
}

Routine ChooseStrongestDragon(Hand& hand) {
  const DragonPopup& window = *Windows().DragonPopup;
  const auto attack = [](int dragon) { return DragonStats::AtLevel(dragon, User().DragonLevel).ATK; };
  Ref<DragonItem> best;
  for (const Ref<DragonItem>& item : window.DragonInfo->DragonItems)
    if (!item->IsLocked() && attack(item->GetDragonIdx()) > attack(best ? best->GetDragonIdx() : User().CurrDragonIdx))
      best = item;
  if (!best) co_return;
  co_await hand.Tap(best->Button);
  const Ref<DragonEquipPopup> card =
      Sees(window.DragonEquipPopup) ? window.DragonEquipPopup : Ref<DragonEquipPopup>(window.SpecialDragonEquipPopup);
  const Condition hasChanged = Changes(User().CurrDragonIdx);
  co_await hand.Tap(card->EquipBtn);
  // A dragon is not called back in the middle of its skill; the next visit tries again.
  if (hasChanged()) ++hand.Log.Used["new dragon"];
  if (Sees(card)) co_await hand.Tap(card->CloseBtn);
}

}  // namespace

Routine GrowHero(Hand& hand) {
  const UserData& user = User();
  co_await hand.Tap(Hud().HeroButton);
  const HeroPopup& window = *Windows().HeroPopup;
  co_await Train(hand, "training", window.CharacterFrame->HeroTraining, AccerateTimeType::HeroTraining,
                 user.HeroTrainingAd);
  if (user.Tutorial >= Tutorial::Pet) {
    co_await UseCards(hand, "skill", window.CategoryBtns.at(HeroPopup::SkillTab), window.SkillFrame);
    co_await UseCards(hand, "companion", window.CategoryBtns.at(HeroPopup::CoworkerTab), window.CoworkerFrame);
  }
  if (user.Tutorial >= Tutorial::UpgradeClass) co_await Promote(hand);
  if (HasDot(window.CategoryBtns.at(HeroPopup::CostumeTab))) co_await WearNewCostumes(hand);
}

Routine GrowDragon(Hand& hand) {
  constexpr int MostMeals = 40;
  const UserData& user = User();
  co_await hand.Tap(Hud().DragonButton);
  const DragonPopup& window = *Windows().DragonPopup;
  for (int meals = 0; meals < MostMeals && user.DragonFruit > 0 && !DragonFrame::IsMaxLevel(); ++meals)
    co_await hand.Use("dragon level", window.DragonFrame->LevelUpDirectBtn, Changes(user.DragonFruit));
  co_await ChooseStrongestDragon(hand);
  co_await TakeOfferRubies(hand, window.DragonInfo->FirstBuyBtn, user.FirstDragonFree);
  if (user.Tutorial >= Tutorial::DragonStat) {
    co_await hand.Tap(window.CategoryBtns.at(DragonPopup::AbilityTab));
    co_await Train(hand, "dragon training", window.DragonAbilityFrame->DragonTraining, AccerateTimeType::DragonTraining,
                   user.DragonTrainingAd);
  }
  if (user.PlayerLevel >= ContentOpenLevel::DragonRelic)
    co_await UseCards(hand, "relic", window.CategoryBtns.at(DragonPopup::RelicTab), window.DragonRelicFrame);
}

}  // namespace kestrune::autoplay
