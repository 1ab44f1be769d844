#include "balance/Goals.h"

#include <algorithm>

#include "balance/Month.h"
#include "engine/base/Log.h"
#include "game/data/GameData.h"
#include "game/data/records/StageData.h"
#include "game/data/records/TutorialQuestData.h"
#include "harness/RunningGame.h"

namespace kestrune {

namespace {

constexpr std::size_t Week = 7, WholeMonth = 30;
// The later days have more on the field: five skills and three companions against two and one.
constexpr double MostHeapGrowth = 1.25, MostFrameGrowth = 2;

// Each content by a grant or payment that only it makes.
constexpr std::pair<std::string_view, Contents> Signs[] = {{"training", Contents::TRAINING},
                                                           {"promotion", Contents::PROMO_MISSION_CLEAR},
                                                           {"boxes", Contents::OPEN_BOX},
                                                           {"box level", Contents::BOX_LEVELUP},
                                                           {"slots", Contents::EQUIPMENT_SLOT},
                                                           {"jewels", Contents::JEWEL_GACHA},
                                                           {"costumes", Contents::COSTUME_BUY},
                                                           {"dragon level", Contents::DRAGON_LEVEL_UP},
                                                           {"dragon training", Contents::DRAGON_TRANING},
                                                           {"dragon sword", Contents::DRAGON_SWORD},
                                                           {"runes", Contents::RUNE_GACHA},
                                                           {"dungeons", Contents::DUNGEON_REWARD},
                                                           {"tower", Contents::TOWER_BATTLE_CLEAR},
                                                           {"arena", Contents::PVP_REWARD},
                                                           {"world boss", Contents::WORLD_BOSS_REWARD},
                                                           {"guild boss", Contents::GUILD_BOSS_REWARD},
                                                           {"guild dungeon", Contents::GUILD_DUNGEON_REWARD},
                                                           {"trips", Contents::TRIP_REGION_REWARD},
                                                           {"lumberyard", Contents::LUMBERYARD_CLEAR_REWARD},
                                                           {"farm", Contents::FARM},
                                                           {"fishing", Contents::FISHING_DROP},
                                                           {"lab", Contents::LAB_UPGRADE},
                                                           {"temple", Contents::TEMPLE},
                                                           {"offline rewards", Contents::OFFLINE},
                                                           {"mail", Contents::MAIL},
                                                           {"daily quests", Contents::DAILY_QUEST_GET_ALL_ITEM},
                                                           {"roulette", Contents::ROULETTE_ROLL},
                                                           {"spend event", Contents::CONSUME_GET_ALL_ITEMS}};

class Check {
 public:
  explicit Check(const Month& month) : month(month), days(month.Days()) {}

  std::vector<std::string> Missed;

  void EveryDay() {
    for (const Day& day : days) {
      Expect(day.lastSection > day.firstSection, "day {} brings no new section", day.number);
      Expect(!day.wasStuck, "the player is stuck on day {}", day.number);
    }
    Expect(Log::ErrorCount() == 0, "{} errors were logged", Log::ErrorCount());
  }

  void FirstWeek() {
    const int contents = RunningGame::Tables()->TableDataDic<TutorialQuestData>().size();
    int open = 0;
    for (std::size_t day = 0; day < Week; ++day) {
      open += int(days[day].opened.size());
      if (day == 1) Expect(open <= contents * 3 / 4, "{} of {} contents open in the first hour", open, contents);
    }
    Expect(open == contents, "only {} of {} contents are open after a week", open, contents);
  }

  void AllDays() {
    for (const auto& [item, account] : month.Books().Accounts()) {
      // Nothing grants or takes them: runes are summoned with keys.
      if (item == Item::RuneTicket) continue;
      Expect(!account.in.empty(), "{} has no source", NameOf(item));
      Expect(!account.out.empty(), "{} has no use", NameOf(item));
    }
    for (const std::string_view content : ContentsByUse(month, false)) Expect(false, "not used: {}", content);
    const Day &first = days.front(), &last = days.back();
    const int sections = 10 * RunningGame::Tables()->TableDataDic<StageData>().size();
    Expect(last.lastSection > sections / 3 && last.lastSection < sections * 3 / 4, "the month ends at section {} of {}",
           last.lastSection, sections);
    Expect(last.heapBytes <= first.heapBytes * MostHeapGrowth, "the memory grows");
    Expect(last.frameSeconds <= first.frameSeconds * MostFrameGrowth, "the frames grow longer");
  }

 private:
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
  check.EveryDay();
  if (daysFromStart >= Week) check.FirstWeek();
  if (daysFromStart >= WholeMonth) check.AllDays();
  return check.Missed;
}

std::vector<std::string_view> ContentsByUse(const Month& month, bool used) {
  std::vector<std::string_view> contents;
  for (const auto& [content, sign] : Signs)
    if (month.Books().HasSeen(sign) == used) contents.push_back(content);
  return contents;
}

}  // namespace kestrune
