#pragma once

#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "harness/player/Hand.h"

namespace kestrune {

class BoostParty;
class CoinShop;
class QuestList;
class TimedUpgrade;

// One thing that the automatic player sets out to do. It begins with no window open, and may leave windows open.
struct Errand {
  // An errand at the gate begins in the stage and leaves it for another fight.
  enum class Site { Stage, Gate, Town, Guild };

  std::string_view Name;
  enum Site Site;
  // The seconds from the errand's end until it may run again.
  int Pause;
  std::function<bool(const PlayLog&)> IsDue;
  std::function<Routine(Hand&)> Run;
};

namespace autoplay {

using Site = enum Errand::Site;

// The most urgent first.
std::span<const Errand> AllErrands();

// Rubies that are not spent in the shop or on summons.
inline constexpr int RubyReserve = 300;

// --- Steps.cpp: what several errands do alike.
Site PresentSite();
Routine GoTo(Hand& hand, Site site);
// Taps the button and waits for its window, which may have to be made first, or to ask the server.
template <class Window>
Routine Open(Hand& hand, Ref<Button> button, const Ref<Window>& window) {
  co_await hand.Tap(button);
  co_await hand.Wait("a window", [&window] { return window && window->object->IsShownInTree(); });
}
// Walks until the building's sign can be touched, and taps it.
Routine Enter(Hand& hand, Ref<Button> sign);
// Shortens a wait by advertisements, and by tickets when they end it.
Routine Hurry(Hand& hand, TimedUpgrade wait, const int& adsLeft, Ref<Button> ad, Ref<Button> tickets);
// Buys what the coins pay for, of each offer in turn.
Routine SpendCoins(Hand& hand, std::string content, Ref<CoinShop> shop, const int& coins);

// --- Rewards.cpp
Routine ClaimQuests(Hand& hand, std::string content, Ref<QuestList> list);
// Claims the steps that have a dot.
Routine ClaimGauge(Hand& hand, std::string content, std::vector<Ref<Button>> buttons, std::vector<Ref<Object>> dots);
// The free rubies of the day, unless they have been taken; and those in the offer to which a button leads.
Routine TakeRubies(Hand& hand, Ref<Button> button, const int& claimsToday);
Routine TakeOfferRubies(Hand& hand, Ref<Button> offer, const int& claimsToday);
Routine TakeOfflineReward(Hand& hand);
Routine TakeLoot(Hand& hand);
Routine TakeMail(Hand& hand);
Routine ClaimMainQuest(Hand& hand);
Routine ClaimTutorialQuests(Hand& hand);
Routine ClaimDailyQuests(Hand& hand);
Routine ClaimWeeklyQuests(Hand& hand);
Routine ClaimChapters(Hand& hand);
Routine ClaimPasses(Hand& hand);
Routine ClaimFunds(Hand& hand);
Routine TakeFreeRubies(Hand& hand);

// --- Events.cpp
Routine PlayRoulette(Hand& hand);
Routine PlaySpendEvent(Hand& hand);

// --- Shopping.cpp
Routine Summon(Hand& hand);
bool CanSummon();
Routine Shop(Hand& hand);

// --- Growth.cpp
Routine GrowHero(Hand& hand);
Routine GrowDragon(Hand& hand);

// --- Gear.cpp
Routine TendEquipment(Hand& hand);
Routine TendSlots(Hand& hand);
Routine TendSword(Hand& hand);
Routine TendRunes(Hand& hand);

// --- Fights.cpp
// Plays any fight but the stage's, from its start until the player is back.
Routine Fight(Hand& hand);
// The player has grown by that factor since that fight was last lost.
bool HasGrown(const PlayLog& log, const std::string& fight, double factor = 1.1);
Routine UseDragonSkill(Hand& hand);
// Steers for some seconds, after which the hero must fight and cast by himself again.
Routine TakeTheStick(Hand& hand);
// A boss has stopped the hero, and the player has not challenged one yet, or has grown or waited some minutes since.
bool MayChallengeBoss(const PlayLog& log);
Routine ChallengeBoss(Hand& hand);
bool CanUseDungeon(const PlayLog& log, int index);
Routine UseDungeon(Hand& hand, int index);
Routine FightInArena(Hand& hand);
Routine ClimbTower(Hand& hand);
Routine FightWorldBoss(Hand& hand);

// --- Guild.cpp
Routine JoinGuild(Hand& hand);
Routine Donate(Hand& hand);
Routine RaidGuildBoss(Hand& hand);
Routine RaidGuildDungeon(Hand& hand);
Routine ShopInGuild(Hand& hand);

// --- Town.cpp and Farm.cpp
// The party of the day, if it is ready.
Routine StartParty(Hand& hand, Ref<BoostParty> party);
Routine VisitLumberyard(Hand& hand);
// Plays a run in the lumberyard, from its start until the player is back.
Routine FellTrees(Hand& hand);
Routine VisitLab(Hand& hand);
Routine VisitTemple(Hand& hand);
Routine SendDragons(Hand& hand);
Routine GoFishing(Hand& hand);
Routine Cook(Hand& hand);
Routine TendFarm(Hand& hand);

}  // namespace autoplay

}  // namespace kestrune
