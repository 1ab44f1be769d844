// Notice dots as a player uses them: from the main screen, from dot to dot, down to the button that puts them out.
#include <map>
#include <ranges>
#include <set>

#include "game/data/GameData.h"
#include "game/data/RewardKey.h"
#include "game/data/records/DailyQuestData.h"
#include "game/data/records/ProfileData.h"
#include "game/guild/GuildMap.h"
#include "game/hud/Notices.h"
#include "game/net/RemoteData.h"
#include "game/rules/ItemData.h"
#include "game/rules/TimeManager.h"
#include "game/shop/StorePopup.h"
#include "game/town/village/TownMap.h"
#include "harness/AutoPlayer.h"
#include "harness/CraftsPlay.h"
#include "harness/GuildPlay.h"
#include "harness/player/Errands.h"
#include "tests/game/QuietGameTest.h"
#include "tests/game/SavedState.h"

namespace kestrune {
namespace {

using ScreenButtons::HasDot;
using Names = std::vector<std::string_view>;

// One row of the tables below: which dot to follow, what lights it and which undotted buttons lie
// on the way. Check plays a row through, and Follow reads the steps and the battle button.
struct Trail {
  const char* name;
  // A pointer to member, so a row names the dot without holding it, and Check looks it up in the
  // HUD of the moment. Follow doesn't read it, so a caller that uses Follow alone may leave it
  // null.
  Ref<Object> HUD::* dot;
  // Repeated until the dot lights. Without one it is lit already.
  void (*cause)(Root&) = nullptr;
  // The main buttons of the screens on the way, which need no dot of their own.
  Names steps = {};
  // The button that would begin a battle. There the test spends the ticket itself.
  std::string_view battle = {};
};

// Compares beginnings, so "Category" also matches a button called "Category3", and a short name
// can match more buttons than intended. An empty list matches nothing.
bool IsAmong(const Button& button, const Names& names) {
  return std::ranges::any_of(names, [&](std::string_view name) { return button.object->Name.starts_with(name); });
}

// Follow takes a lit tab after the other lit buttons and at most once per path, so the open page
// is worked off before the next one is turned to.
bool IsTab(const Button& button) {
  return IsAmong(button, {"Category", "WindowTab", "PassButtons", "QuestDayButtons"});
}

// Their dots stand for another content or an offer, and have no part in the dot that is followed.
bool LeadsAway(const Button& button) {
  // Follow passes these over even when they are lit, so a page where nothing else is lit counts as
  // done and is closed.
  return IsAmong(button, {"GetFruitBtn", "GetPieBtn", "GetSkinBtn", "FirstBuyBtn"});
}

// Grants the negative of each balance, so a balance of 40 gets a grant of -40. The change goes
// through the same Grant methods as a gain instead of being written into the fields.
void SpendEverything() {
  Root& root = *Root::Instance();
// CURRENCIES expands this once per currency. Of the five parameters just Grant and Field matter
// here, but the macro has to accept them all.
#define ASSET(Grant, Name, Field, Type, Start) root.Grant(-root.UserData->Field);
  CURRENCIES(ASSET)
#undef ASSET
}

// Doubles the balance: repeated, it finds the least that buys something, whatever the prices are.
template <Item... Assets>
void More(Root& root) {
  (root.AddRewardByID(Assets, int(root.UserData->GetAsset(Assets)) + 1), ...);
}

// Check runs one trail from dark to lit to dark again, with Follow doing the walking in between.
// Trails of one test share one game, so each begins with whatever the trails before it left
// behind.
class DotTrails : public QuietGameTest {
 protected:
  using QuietGameTest::QuietGameTest;

  // On a map, `sign` is the dot of the building that the main screen's dot leads to.
  void Check(const Trail& trail, Ref<Object> sign = {}) {
    // Many trails run inside one test, so a failure has to say which of them it belongs to.
    SCOPED_TRACE(trail.name);
    // Without a sign both names stand for the same object, so the conditions below serve the main
    // screen and a map alike.
    const Ref<Object> dot = Hud().*trail.dot, first = sign ? sign : dot;
    // Clears what earlier trails have won. Otherwise an old balance could light the dot and the
    // cause would prove nothing.
    SpendEverything();
    Settle();
    if (trail.cause) {
      // Applies to trails with a cause. The others have to be lit by the state as it stands, which
      // the check after the loop demands.
      EXPECT_FALSE(dot->IsShown() || first->IsShown()) << "lit without a cause";
      // With More as the cause the balance goes 0, 1, 3, 7 and so on. Thirty tries end at
      // 1,073,741,823, which still fits an int.
      for (int tries = 0; tries < 30 && !(dot->IsShown() && first->IsShown()); ++tries) {
        trail.cause(*Root::Instance());
        // Gives the game a moment to bring the dots up to date before the condition is read again.
        Wait(0.02f);
      }
    }
    EXPECT_TRUE(dot->IsShown() && first->IsShown()) << "not lit";

    // The dot sits somewhere below its button, so the button is looked for upwards. With a sign it
    // is the building that gets pressed, so the map has to be on screen already.
    Press(first->GetInParents<Button>());
    const std::string way = Follow(trail);
    if (!trail.battle.empty()) {
      // Follow has stopped short of this button without pressing it. If it isn't there, the
      // assertion leaves Check before the pointer is used, and the way shows where the walk went
      // astray.
      const Ref<Button> start = Find(trail.battle);
      ASSERT_TRUE(start) << way;
      SpendEverything();
      Settle();
      // The ticket is gone while the window is still open, so the button's own dot has to go out
      // as well, not just the one outside.
      EXPECT_FALSE(HasDot(*start));
      // An empty trail has no steps and no battle to stop for, so this walk works off any
      // remaining dots and closes the windows.
      Follow({});
    }
    // What the player has won on the way could light the dot anew, so it is spent.
    if (!trail.cause) SpendEverything();
    // A trail with a cause skips that spending. Apart from a ticket taken before a battle, its
    // presses alone must have put the dot out.
    Settle();
    EXPECT_TRUE(Hud().IsAllPopupClosed()) << way;
    EXPECT_FALSE(dot->IsShown() || first->IsShown()) << "still lit after " << way;
  }

  // Something that the player has had from the start may light the dot before the test does.
  void PutOut(Ref<Object> HUD::* dot) {
    // Spends first, so a dot that was lit by a balance alone goes out without a walk. One that is
    // still lit is followed like a trail without a cause, and Check fails if it stays on.
    SpendEverything();
    Settle();
    if ((Hud().*dot)->IsShown()) Check({"from before", dot});
  }

  // Presses what has a dot and leaves what has none, until all windows are closed. Tells the way, with "<" for the
  // back key.
  static std::string Follow(const Trail& trail) {
    // Both limits keep a dot that won't go out from holding the test forever. After twelve presses
    // a lit button is passed over, the windows get closed, and Check reports the dot as still lit.
    constexpr int MostSteps = 200, MostPresses = 12;
    std::string way;
    std::map<std::string, int> presses;
    // Steps already pressed since the last lit button that is not itself a step. Without it an
    // undotted button that stays on screen would be chosen again at every turn.
    std::set<const Button*> stepsSinceDot;
    const auto count = [&](const Button& button) { return presses[button.object->Path()]; };
    // Ordered by rank: a lit button on the page, then a lit tab, then a button that closes the
    // window. The trail's steps are put in front of these.
    std::vector<std::function<bool(const Button&)>> wishes = {
        [&](const Button& b) { return HasDot(b) && !IsTab(b) && !LeadsAway(b) && count(b) < MostPresses; },
        [&](const Button& b) { return HasDot(b) && IsTab(b) && count(b) == 0; },
        [](const Button& b) { return IsAmong(b, {"ExitBtn", "UpgradeCloseBtn"}); }};
    // Each wish goes to the very front, so the names are taken backwards to end up in the order of
    // the trail. For {"OKBtn", "SweepBtn"} the list begins with OKBtn, then SweepBtn. The name is
    // captured by value because the loop variable changes with each turn.
    for (const std::string_view name : trail.steps | std::views::reverse)
      wishes.insert(wishes.begin(),
                    [&, name](const Button& b) { return IsAmong(b, {name}) && stepsSinceDot.insert(&b).second; });
    for (int step = 0; step < MostSteps && !Hud().IsAllPopupClosed(); ++step) {
      // Looks for the battle button before anything is chosen, so it stays unpressed even when it
      // is also one of the steps or has a dot.
      if (!trail.battle.empty() && Find(trail.battle)) break;
      std::vector<Ref<Button>> buttons = ScreenButtons::InReach();
      // Leaves out the main screen's own buttons under AllContent. Otherwise the walk could wander
      // off to another lit dot there.
      std::erase_if(buttons, [](Ref<Button> button) { return button->object->IsInside(Hud().AllContent.Get()); });
      Ref<Button> next;
      // The outer loop goes by wish, so a higher wish wins wherever its button stands in the list.
      // `!next` has to be tested before the wish: a step's wish marks the button as pressed when
      // it is asked, so it must not be asked once the choice is made.
      for (const auto& wish : wishes)
        for (const Ref<Button>& button : buttons)
          if (!next && wish(*button)) next = button;
      way += next ? next->object->Name + " " : "< ";
      if (!next) {
        // Nothing here is wanted, so the walk goes one level back. This also ends the walk once
        // the last window closes.
        PressBack();
        continue;
      }
      // A newly chosen lit button may open a fresh item, for which the steps are needed again.
      // With the step "StartBtn", it is pressed once, then again after the next lit button.
      if (HasDot(*next) && !IsAmong(*next, trail.steps)) stepsSinceDot.clear();
      // Counted before the press, because the press may close the window that the button belongs
      // to.
      ++presses[next->object->Path()];
      Press(next);
    }
    return way;
  }
};

constexpr int SoldHat = 501010;

// The call grants the reward and also fills a list of lines for display. The trails need just the
// grant, so the list is dropped.
void Reward(int key, int count) {
  std::vector<ItemData> lines;
  Root::Instance()->SetRewardItemDatas(key, count, lines);
}

// Marks a content as new and then has the notices judged again. The arena is missing from the list
// and gets its turn through CheckPVPTimer.
void Announce(Root& root, std::string_view content) {
  root.SetContentNew(content, true);
  CheckNotices({Notice::Hero, Notice::Dragon, Notice::Dungeon, Notice::Tower, Notice::WorldBoss});
  root.HUD->CheckPVPTimer();
}

// The button of the offer appears with the clock's next tick.
void OfferFirstBuy(Root& root) {
  // The end of the offer is kept as text and set well ahead, so it doesn't run out during the
  // walk. If the button fails to appear in time, the loop in Check simply tries again.
  root.UserData->Time_FirstBuyChar = std::to_string(root.TimeManager->NowTime + 3600);
  BootedGame::RunUntil([&] { return root.HUD->FirstBuyCharBtn->object->IsShown(); }, 2);
}

// Asks for the experience of the present level at each call, so the same function works at any
// level and can be repeated.
void LevelUp(Root& root) {
  root.HUD->UpdateExp(root.HUD->GetMaxExp());
}

// The first rank asks little enough for the late player.
void MeetMission(Root& root) {
  // Back to the first rank with two missions marked as cleared, which leaves the first one for the
  // level-up to meet.
  root.UserData->Promotion = 0;
  root.UserData->PromoMissionCleared = {false, true, true};
  LevelUp(root);
}

// The order of the rows matters. "ranks, next day" starts a new day, and the "shop" and "chapters"
// rows after it have no cause because they live on that same day's start. Their first-day rows
// must have put the dots out before.
TEST_F(DotTrails, DotsOfGiftsAndRewardsLeadToWhatPutsThemOut) {
  const Trail trails[] = {
      {"shop", &HUD::ShopNotice},
      {"ranks", &HUD::StageRankRubyNotice},
      {"passes", &HUD::PassNotice, LevelUp},
      {"funds", &HUD::FundNotice},
      {"roulette", &HUD::RouletteNotice},
      {"spend event", &HUD::ConsumeEventNotice},
      {"total spend", &HUD::TotalSpendNotice},
      {"update notes", &HUD::SideMenuNotice},
      {"first buy", &HUD::FirstBuyCharNotice, OfferFirstBuy, {"RubyButton"}},
      {"time away", &HUD::OfflineNotice, nullptr, {"RewardBtn"}},
      {"seven days", &HUD::WeeklyQuestNotice},
      {"chapters", &HUD::NewMapQuestNotice},
      {"ranks, next day", &HUD::StageRankRubyNotice, [](Root& r) { r.RefreshDailyData(); }},
      {"shop, next day", &HUD::ShopNotice},
      {"chapters, next day", &HUD::NewMapQuestNotice},
      {"tears", &HUD::ShopNotice, More<Item::DragonTear>},
      {"daily quest", &HUD::DailyQuestNotice,
       [](Root& r) { r.AddDailyQuestProgress(DailyQuestType::KillEnemy, 9999); }},
      {"guide quest", &HUD::TutorialQuestNotice,
       [](Root& r) {
         // Makes the first quest's reward uncollected again. This is a plain write to the state,
         // so the notice has to be checked by hand afterwards.
         r.UserData->TutorialQuestDic.begin()->second.GetReward = false;
         r.HUD->CheckTutorialQuestNotice();
       }},
      {"membership", &HUD::MembershipNotice, [](Root& r) { r.AddMembership1(1); }},
  };
  for (const Trail& trail : trails) Check(trail);
}

// Without events, because at their time the player's mail has expired.
class EarlyDotTrails : public DotTrails {
 protected:
  EarlyDotTrails() : DotTrails(false) {}
};

TEST_F(EarlyDotTrails, DotsOfMailLeadToWhatPutsThemOut) {
  // An unread update note lights the menu's dot as well.
  Press(Hud().SideMenuButton);
  Press(Find("UpdateNoteButton"));
  PressBack();
  // There is no cause, so the mail must be waiting already. With the update note read, it is all
  // that may keep this dot lit.
  Check({"mail", &HUD::SideMenuNotice, nullptr, {"GetAllMailBtn"}});
}

TEST_F(DotTrails, TheDotOfANewPortraitLeadsToItFromTheSideMenu) {
  // The level comes from the game's table, so the test holds when the portrait's unlock level is
  // changed there.
  const ProfileData& portrait = *Root::Instance()->GameData->GetTableDataByID<ProfileData>(20);
  // Two levels short, because two level-ups follow. For a portrait at level 30 the player starts
  // at 28, reaches 29 here with the dot still dark, and 30 through the cause in Check.
  User().PlayerLevel = portrait.UnlockLevel - 2;
  LevelUp(*Root::Instance());
  // The portrait's dot is inside the side menu, so the menu must be open before Check presses the
  // button that carries it.
  Press(Hud().SideMenuButton);
  Check({"portrait", &HUD::NewProfileNotice, LevelUp});
}

TEST_F(DotTrails, WhenTearsArriveTheRuneTabsDotStillFollowsItsGiftAndLock) {
  Press(Hud().ShopButton);
  const Ref<Object> dot = Hud().ContentUI->StorePopup->RuneDot;
  SpendEverything();
  EXPECT_TRUE(dot->IsShown());
  // Written straight into the state, which leaves the dot as it was. The arrival of tears makes
  // the shop judge it again, and the dot must then go out although there is more to spend.
  User().Tutorial = Tutorial::Pet;
  Root::Instance()->AddDragonTear(100);
  EXPECT_FALSE(dot->IsShown());
}

// Each row adds one thing to a player whose balances are empty. Rows that share a dot rely on the
// one before having put it out, so a failure early in the table can show up again further down.
TEST_F(DotTrails, DotsOfGrowthLeadToWhatPutsThemOut) {
  const Trail trails[] = {
      {"training", &HUD::HeroNotice, More<Item::TrainingCoin>},
      {"slot", &HUD::EquipmentBoxNotice, More<Item::EquipmentDia>},
      {"box level", &HUD::EquipmentBoxNotice, [](Root& r) { r.AddGold(r.GetBoxLevelUpGoldAmount()); }},
      {"boxes", &HUD::EquipmentBoxNotice, More<Item::Box>, {"StartBtn"}},
      {"fruit", &HUD::DragonNotice, More<Item::DragonFruit>},
      {"pies", &HUD::DragonNotice, More<Item::DragonPie>},
      {"rune", &HUD::DragonNotice,
       [](Root& r) {
         // -1 marks an empty place. Emptying them all ensures that the rune has somewhere to go,
         // however often the cause is repeated.
         std::ranges::fill(r.UserData->DragonSwordRuneList, -1);
         r.AddDragonSwordRune(0);
         CheckNotices({Notice::Dragon});
       }},
      {"skins", &HUD::DragonNotice, More<Item::DragonSkin>, {"StatUpgradeBtn"}},
      {"skill cards", &HUD::HeroNotice, [](Root&) { Reward(RewardKey::FirstSkill, 200); }},
      {"coworker cards", &HUD::HeroNotice, [](Root&) { Reward(RewardKey::FirstCoworker, 200); }},
      {"promotion", &HUD::HeroNotice, MeetMission},
      {"costume", &HUD::HeroNotice, [](Root&) { Reward(SoldHat, 1); }},
      {"costume set", &HUD::HeroNotice,
       [](Root&) {
         // All three pieces come in one go, so that the set is complete when Check looks at the
         // dot.
         for (const int piece : {501013, 501514, 502013}) Reward(piece, 1);
       }},
      {"skill ticket", &HUD::SummonNotice, More<Item::SkillTicket>},
      {"coworker ticket", &HUD::SummonNotice, More<Item::CoworkerTicket>},
      {"relic ticket", &HUD::SummonNotice, More<Item::RelicTicket>},
      {"new skill slot", &HUD::HeroNewDot, [](Root& r) { Announce(r, "SkillSlot"); }},
      {"new coworker slot", &HUD::HeroNewDot, [](Root& r) { Announce(r, "PetSlot"); }},
      {"new costumes", &HUD::HeroNewDot, [](Root& r) { Announce(r, "Costume"); }},
      {"new training", &HUD::DragonNewDot, [](Root& r) { Announce(r, "DragonStat"); }},
      {"new sword", &HUD::DragonNewDot, [](Root& r) { Announce(r, "DragonSword"); }},
      {"new runes", &HUD::DragonNewDot, [](Root& r) { Announce(r, "SwordRune"); }},
      {"new relics", &HUD::DragonNewDot, [](Root& r) { Announce(r, "DragonRelic"); }},
  };
  // The first rows with a cause demand a dark dot, and these two may be lit from the start.
  PutOut(&HUD::HeroNotice);
  PutOut(&HUD::DragonNotice);
  for (const Trail& trail : trails) Check(trail);
}

// Sets up free places together with things that don't fit them, expects darkness, and then adds
// one fitting thing at a time.
TEST_F(DotTrails, DotsForEquippingNeedSomethingThatFits) {
  constexpr int Attack = 0, BetterAttack = 9, BestAttack = 18, Health = 1;
  PutOut(&HUD::HeroNotice);
  UserData& user = User();
  for (EquipmentSlotData& slot : user.EquipmentSlotDatas) slot.LV = 1;
  user.EquipmentSlotDatas[0].LV = 20;
  // Slot 0 holds jewels 0 and 9 and has two places free, while the only jewel in stock is 18. That
  // must not light the dot, but jewel 1 must, so neither a free place nor a jewel in stock is
  // enough alone.
  user.EquipmentSlotDatas[0].Jewels = {Attack, BetterAttack, -1, -1};
  user.JewelDict = {{BestAttack, 1}};
  while (user.CoworkerDic.size() > 2) user.CoworkerDic.erase(std::prev(user.CoworkerDic.end()));
  // At most two companions are left after the loop. The first and the last both stand in the list,
  // so the third place is free with nobody to fill it.
  user.CoworkerList = {user.CoworkerDic.begin()->first, user.CoworkerDic.rbegin()->first, -1};
  // The fields above were written directly, so the notices are asked to look at them again.
  CheckNotices({Notice::Hero, Notice::EquipmentBox});
  Settle();
  EXPECT_FALSE(Hud().HeroNotice->IsShown() || Hud().EquipmentBoxNotice->IsShown());

  Check({"jewel", &HUD::EquipmentBoxNotice, [](Root& r) {
           r.AddJewel(Health);
           CheckNotices({Notice::EquipmentBox});
         }});
  // One more companion gives the free third place something to take.
  Check({"companion", &HUD::HeroNotice, [](Root&) { Reward(RewardKey::FirstCoworker + 20, 1); }});
}

TEST_F(DotTrails, DotsOfModesLeadToWhatPutsThemOut) {
  // The arena and the world boss name a battle button, so their walks stop in front of it and
  // Check spends the ticket. The other rows are played to the end by pressing.
  const Trail trails[] = {
      {"dungeon key", &HUD::DungeonNotice, More<Item::DungeonTicket2>, {"OKBtn", "SweepBtn"}},
      {"tower shop", &HUD::TowerNotice, More<Item::TowerCoin>, {"BuyBtn"}},
      {"arena", &HUD::PVPNotice, More<Item::PVPTicket>, {}, "BattleButton"},
      {"world boss", &HUD::WorldBossNotice, More<Item::WorldBossTicket>, {}, "PlayBtn"},
      {"loot", &HUD::FarmingNotice,
       [](Root& r) {
         // Puts a single piece of gold among the drops. The notice is then called directly, since
         // writing to the list doesn't light it.
         r.UserData->DroppedItemList[Item::Gold] = 1;
         r.HUD->ActivateFarmingNotice();
       }},
      {"new dungeon", &HUD::DungeonNewDot, [](Root& r) { Announce(r, "Dungeon"); }},
      {"new tower", &HUD::TowerNewDot, [](Root& r) { Announce(r, "Tower"); }},
      {"new arena", &HUD::ArenaNewDot, [](Root& r) { Announce(r, "PVP"); }},
      {"new world boss", &HUD::WorldBossNewDot, [](Root& r) { Announce(r, "WorldBoss"); }},
  };
  for (const Trail& trail : trails) Check(trail);
}

TEST_F(DotTrails, DotsOfTheTownLeadToWhatPutsThemOut) {
  // Fishing and cooking would light the same town dot, and no trail here uses up their tickets.
  // They are emptied before the town opens.
  User().FishingTicket = User().CookTicket = 0;
  Press(Hud().TownButton);
  const TownMap& map = *TownMap::Shown();
  const auto town = &HUD::TownNotice;
  // All rows share the town's dot on the main screen, and the sign tells which building has to be
  // lit and pressed. The trips have no cause, so they must be on offer when the town opens.
  const std::pair<Ref<Object>, Trail> trails[] = {
      {map.DragonTripNotice, {"trips", town, nullptr, {"Dragon", "StartBtn"}}},
      {map.TempleNotice, {"temple", town, More<Item::DragonCrops>, {"ChangeStatBtn"}}},
      {map.LabNotice, {"lab", town, More<Item::Wood, Item::Rock>, {"UpgradeBtn"}}},
      {map.FarmNotice, {"seed", town, More<Item::SeedBasic>, {"UseBtn"}}},
      {map.FarmNotice, {"hammer", town, More<Item::FarmHammer>, {"LevelUpBtn"}}},
      {map.FarmNotice, {"animal", town, More<Item::AnimalCoin>, {"Touch"}}},
  };
  for (const auto& [sign, trail] : trails) Check(trail, sign);

  // When a trip ends, the dots must light by themselves.
  const auto away = std::ranges::find_if(User().TripDragonList, [](const TripDragon& one) { return one.Region != -1; });
  // Relies on the "trips" row having sent a dragon away. If none is under way, the test stops here
  // before the iterator is used.
  ASSERT_NE(away, User().TripDragonList.end());
  // Moves the end of the trip to just after the present. No notice is called by hand, so the
  // game's own clock has to find it and light both dots.
  away->TripTime = std::to_string(Root::Instance()->TimeManager->NowTime + 1);
  EXPECT_TRUE(BootedGame::RunUntil([&] { return Hud().TownNotice->IsShown() && map.DragonTripNotice->IsShown(); }, 12));
}

// These are games of their own, which the automatic player plays.
TEST_F(DotTrails, DotsOfTheCraftsGoOutWithTheLastTicket) {
  // The tickets are held as references to the player's counters, so a write through the table
  // changes the game's state.
  const std::tuple<const char*, Ref<Object> TownMap::*, int&, Routine (*)(Hand&)> crafts[] = {
      {"fishing", &TownMap::FishingNotice, User().FishingTicket, autoplay::GoFishing},
      {"cooking", &TownMap::CookNotice, User().CookTicket, autoplay::Cook},
      {"lumberyard", &TownMap::LumberyNotice, User().LumberyTicket, autoplay::VisitLumberyard}};
  // Nothing else is to be done in the town.
  SpendEverything();
  User().FishingTicket = User().CookTicket = 0;
  // A trip on offer would light the town's dot too, and the checks below need the crafts to be its
  // sole cause.
  User().TripDragonList.clear();
  User().Ingredients.assign(User().Ingredients.size(), 20);
  Press(Hud().TownButton);
  // Asks for the map at each call instead of keeping it, because whole games are played between
  // the calls.
  const auto isLit = [](Ref<Object> TownMap::* sign) { return (TownMap::Shown()->*sign)->IsShown(); };
  for (const auto& [name, sign, tickets, play] : crafts) EXPECT_FALSE(isLit(sign)) << name;
  EXPECT_FALSE(Hud().TownNotice->IsShown());

  // The new day has to hand out the tickets by itself and light all three signs.
  Root::Instance()->RefreshDailyData();
  Settle();
  PlayLog log;
  Hand hand(log);
  for (const auto& [name, sign, tickets, play] : crafts) {
    SCOPED_TRACE(name);
    EXPECT_TRUE(isLit(sign) && Hud().TownNotice->IsShown());
    // Cut down to one ticket, so a single game must put the sign out. The table is const, but the
    // reference in it still writes to the player.
    tickets = 1;
    hand.Begin();
    Run(play(hand), 200);
    for (int step = 0; step < 10 && !Hud().IsAllPopupClosed(); ++step) Run(hand.CloseWindow());
    // The names in the table are also the keys of the log, so they have to agree with what the
    // automatic player writes there.
    EXPECT_EQ(log.Used[name], 1);
    // Just this craft's sign is checked here. The town's dot may still be lit for the crafts to
    // come and is checked after the last one.
    EXPECT_FALSE(isLit(sign));
  }
  // What the player has won on the way could light the dot anew, so it is spent.
  SpendEverything();
  Settle();
  EXPECT_FALSE(Hud().TownNotice->IsShown());
}

// A donation pays guild coins, so the shop must have nothing left for them.
void RubiesToDonate(Root& root) {
  for (auto& [offer, bought] : root.UserData->GuildStoreBuyCountDic) bought = 99;
  // The price comes from the remote data, so the rubies match whatever a donation costs there.
  root.AddDia(root.RemoteData->GuildDonateDia);
}

TEST_F(DotTrails, DotsOfTheGuildLeadToWhatPutsThemOut) {
  // The visit has to be finished before the map is asked for, since the signs in the table are
  // taken from it.
  Run(GuildPlay::VisitAsMember(1));
  const GuildMap& map = GuildPlay::Map();
  const auto guild = &HUD::GuildNotice;
  const std::pair<Ref<Object>, Trail> trails[] = {
      {map.GuildShopNotice, {"shop", guild, More<Item::GuildCoin>, {"BuyBtn"}}},
      {map.GuildDungeonNotice, {"raid", guild, More<Item::GuildDungeonTicket>, {"GuildDungeonItems"}, "StartBtn"}},
      {map.GuildDonateNotice, {"donation", guild, RubiesToDonate, {"OKBtn", "DonationBtn"}}},
  };
  for (const auto& [sign, trail] : trails) Check(trail, sign);
}

// A sensible player has done what he can. Whatever is still lit has to lead to something more that can be done.
TEST_F(DotTrails, DotsThatAreStillLitAfterADayOfPlayLeadSomewhere) {
  constexpr int DropsOfABoss = 5;
  User().Ingredients.assign(User().Ingredients.size(), DropsOfABoss);
  AutoPlayer player;
  Run(player.RunErrands(), 3600);
  Settle();

  // Milder than Check, since the dot may stay lit. It is enough that a battle can be begun, that
  // the dot went out, or that the saved state differs from before the walk. An unlit dot passes at
  // once.
  const auto check = [&](const char* name, Ref<Object> dot, std::string_view battle = {}) {
    if (!dot->IsShown()) return;
    const std::string before = SavedState();
    Press(dot->GetInParents<Button>());
    const std::string way = Follow({.name = name,
                                    .dot = {},
                                    .steps = {"OKBtn", "SweepBtn", "BuyBtn", "UpgradeBtn", "LevelUpBtn", "UseBtn",
                                              "ChangeStatBtn", "Dragon", "StartBtn"},
                                    .battle = battle});
    // Has to be asked before the windows are closed below, because the battle button disappears
    // with them.
    const bool canFight = !battle.empty() && Find(battle);
    for (int step = 0; step < 20 && !Hud().IsAllPopupClosed(); ++step) PressBack();
    EXPECT_TRUE(canFight || !dot->IsShown() || SavedState() != before) << name << " leads nowhere: " << way;
  };
  HUD& hud = Hud();
  for (const auto& [name, dot] : {std::pair{"shop", hud.ShopNotice},
                                  {"ranks", hud.StageRankRubyNotice},
                                  {"passes", hud.PassNotice},
                                  {"funds", hud.FundNotice},
                                  {"roulette", hud.RouletteNotice},
                                  {"spend event", hud.ConsumeEventNotice},
                                  {"total spend", hud.TotalSpendNotice},
                                  {"menu", hud.SideMenuNotice},
                                  {"first buy", hud.FirstBuyCharNotice},
                                  {"seven days", hud.WeeklyQuestNotice},
                                  {"chapters", hud.NewMapQuestNotice},
                                  {"daily quest", hud.DailyQuestNotice},
                                  {"guide quest", hud.TutorialQuestNotice},
                                  {"membership", hud.MembershipNotice},
                                  {"hero", hud.HeroNotice},
                                  {"dragon", hud.DragonNotice},
                                  {"box", hud.EquipmentBoxNotice},
                                  {"summon", hud.SummonNotice},
                                  {"tower", hud.TowerNotice},
                                  {"loot", hud.FarmingNotice}})
    check(name, dot);
  // "OKBtn" is a step as well, but Follow looks for the battle button first and so stops in front
  // of it.
  check("dungeon", hud.DungeonNotice, "OKBtn");
  check("arena", hud.PVPNotice, "BattleButton");
  check("world boss", hud.WorldBossNotice, "PlayBtn");

  // A crop that ripens meanwhile has a sign of its own in the farm.
  for (FarmData& plot : User().FarmDatas)
    if (plot.Seed != -1) plot.HarvestTimes = std::to_string(Root::Instance()->TimeManager->NowTime + 86400);
  Press(hud.TownButton);
  const TownMap& map = *TownMap::Shown();
  // The errands should have used up these tickets, so the three crafts must be dark. They aren't
  // followed, since a walk by dots can't play them.
  for (const auto& [name, sign] :
       {std::pair{"lumberyard", map.LumberyNotice}, {"pond", map.FishingNotice}, {"restaurant", map.CookNotice}})
    EXPECT_FALSE(sign->IsShown()) << name;
  for (const auto& [name, sign] : {std::pair{"temple", map.TempleNotice},
                                   {"lab", map.LabNotice},
                                   {"farm", map.FarmNotice},
                                   {"trips", map.DragonTripNotice}})
    check(name, sign);
}

}  // namespace
}  // namespace kestrune
