#include "balance/Goals.h"

#include <algorithm>
#include <span>

#include "balance/Month.h"
#include "engine/base/Log.h"
#include "game/data/GameData.h"
#include "game/data/records/HeroExpData.h"
#include "game/data/records/StageData.h"
#include "game/data/records/TutorialQuestData.h"
#include "harness/RunningGame.h"

namespace kestrune {

namespace {

constexpr std::size_t Week = 7, WholeMonth = 30;
constexpr int LeastSections = 5;
// After the first week. Now and then a boss holds the hero up for a day.
constexpr int MostSlowDays = 1;
constexpr int MostDefeatsInARow = 6;
// Each day the player must find something that makes the hero noticeably stronger.
constexpr double LeastGrowth = 1.02;
// A rival is met on equal terms within this factor, on an average day.
constexpr double FairFight = 2;
// A player who leaves the game open at night gets ahead, but must have new sections to reach for at least so many days.
constexpr int LeastOpenDays = 21;
// How much the memory and the time of a frame may grow after the first week. Until then the team grows, and the figures
// and maps of new contents are read and kept. A frame takes so few microseconds that other work on the machine changes
// it by half.
constexpr double MostHeapGrowth = 1.15, MostFrameGrowth = 2;

// All contents by their names in the automatic player's log.
constexpr const char* AllContents[] = {
    "arena shop",   "arena",        "box level",    "boxes",         "class",          "companion summon",
    "cooking",      "costume shop", "daily quests", "donation",      "dragon level",   "dragon training",
    "event shop",   "fishing",      "guild boss",   "guild dungeon", "guild shop",     "harvest",
    "jewels",       "lab",          "lumberyard",   "mail",          "offline reward", "promotion",
    "relic summon", "roulette",     "rune fusion",  "runes",         "skill summon",   "slot level",
    "spend event",  "sword",        "temple",       "tower shop",    "tower",          "training",
    "trip reward",  "world boss"};

class Check {
 public:
  explicit Check(const Month& month) : month(month), days(month.Days()) {}

  std::vector<std::string> Missed;

  void EveryDay() {
    int slowDays = 0, defeats = 0;
    for (const Day& day : days) {
      const int sections = day.lastSection - day.firstSection;
      Expect(sections > 0, "day {} brings no new section", day.number);
      slowDays += day.number > int(Week) && sections < LeastSections;
      defeats = std::max(defeats, day.defeatsInARow);
      Expect(day.lastPower >= LeastGrowth * day.firstPower, "nothing on day {} makes the hero stronger", day.number);
      for (const std::string& failure : day.log.Failures)
        Expect(false, "an errand fails on day {}: {}", day.number, failure);
      Expect(!day.wasStuck, "the player is stuck on day {}", day.number);
    }
    Expect(slowDays <= MostSlowDays, "{} days bring fewer than {} new sections", slowDays, LeastSections);
    Expect(defeats <= MostDefeatsInARow, "a boss wins {} times in a row", defeats);
    Expect(Log::ErrorCount() == 0, "{} errors were logged", Log::ErrorCount());
  }

  void OpenNights() {
    const int sections = 10 * RunningGame::Tables()->TableDataDic<StageData>().size();
    const int levels = RunningGame::Tables()->TableDataDic<HeroExpData>().size();
    for (const Day& day : days)
      Expect(day.number > LeastOpenDays || day.lastSection < sections, "no section is left on day {}", day.number);
    Expect(days.back().lastLevel < levels, "no level is left on day {}", days.back().number);
  }

  void FirstWeek() {
    const int contents = RunningGame::Tables()->TableDataDic<TutorialQuestData>().size();
    int open = 0;
    for (std::size_t day = 0; day < Week; ++day) {
      open += int(days[day].opened.size());
      if (day == 1) Expect(open <= contents * 3 / 4, "{} of {} contents open in the first hour", open, contents);
    }
    Expect(open == contents, "only {} of {} contents are open after a week", open, contents);
    ExpectWins(0, "first");
    Expect(Sum(Battle::Stage, 0, 2).lost > 0, "no boss is lost to in the first two days");
    for (const std::string& goal : days[Week - 1].weeklyGoalsLeft) Expect(false, "not reached in seven days: {}", goal);
  }

  void AllDays() {
    for (const auto& [item, account] : month.Books().Accounts()) {
      // Saves hold these two, but no rule takes them, and so no table gives them.
      if (item == Item::RuneTicket || item == Item::DragonSoul) {
        Expect(account.in.empty(), "{} is given, but has no use", NameOf(item));
        continue;
      }
      Expect(!account.in.empty(), "{} has no source", NameOf(item));
      Expect(!account.out.empty(), "{} has no use", NameOf(item));
    }
    for (const char* content : AllContents)
      Expect(std::ranges::any_of(days, [&](const Day& day) { return day.log.Used.contains(content); }), "not used: {}",
             content);
    const Ledger::Account& gold = month.Books().Accounts().at(Item::Gold);
    Expect(gold.balance < gold.Spent() / 2, "gold outgrows the prices");
    for (std::size_t first = 0; first + Week <= WholeMonth; first += Week) {
      Expect(Sum(Battle::Stage, first, Week).lost > 0, "no boss needs a second try from day {} on", first + 1);
      ExpectRivals(first);
    }
    ExpectWins(WholeMonth - Week, "last");
    const Day &week = days[Week - 1], &last = days.back();
    const int sections = 10 * RunningGame::Tables()->TableDataDic<StageData>().size();
    Expect(last.lastSection > sections / 2 && last.lastSection < sections * 17 / 20,
           "the month ends at section {} of {}", last.lastSection, sections);
    Expect(last.heapBytes <= week.heapBytes * MostHeapGrowth, "the memory grows");
    Expect(last.frameSeconds <= week.frameSeconds * MostFrameGrowth, "the frames grow longer");
  }

 private:
  Day::Results Sum(Battle battle, std::size_t firstDay, std::size_t count) const {
    Day::Results sum;
    for (const Day& day : std::span(days).subspan(firstDay, count))
      if (const auto results = day.battles.find(battle); results != day.battles.end()) {
        sum.won += results->second.won;
        sum.lost += results->second.lost;
      }
    return sum;
  }

  // The guild boss cannot be beaten: it rises again, stronger.
  void ExpectWins(std::size_t firstDay, std::string_view week) {
    for (const auto& [name, battle] : NamesOf(Battle{}).All())
      Expect(Battle(battle) == Battle::GuildBoss || Sum(Battle(battle), firstDay, Week).won > 0,
             "{} is never won in the {} week", name, week);
  }

  void ExpectRivals(std::size_t firstDay) {
    std::vector<double> met;
    for (const Day& day : std::span(days).subspan(firstDay, Week))
      met.insert(met.end(), day.rivals.begin(), day.rivals.end());
    if (met.empty()) return;
    std::ranges::nth_element(met, met.begin() + met.size() / 2);
    const double middle = met[met.size() / 2];
    Expect(middle < FairFight && middle > 1 / FairFight,
           "the rivals of the week from day {} have {:.2f} of the hero's strength", firstDay + 1, middle);
  }

  template <class... Args>
  void Expect(bool holds, fmt::format_string<Args...> otherwise, Args&&... args) {
    if (!holds) Missed.push_back(fmt::format(otherwise, std::forward<Args>(args)...));
  }

  const Month& month;
  const std::vector<Day>& days;
};

}  // namespace

std::vector<std::string> MissedGoals(const Month& month) {
  const std::size_t daysFromStart = month.Days().front().number == 1 ? month.Days().size() : 0;
  Check check(month);
  if (month.IsLeftOpen()) {
    check.OpenNights();
    return check.Missed;
  }
  check.EveryDay();
  if (daysFromStart >= Week) check.FirstWeek();
  if (daysFromStart >= WholeMonth) check.AllDays();
  return check.Missed;
}

}  // namespace kestrune
