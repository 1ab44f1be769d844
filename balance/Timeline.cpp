#include "balance/Timeline.h"

#include <fmt/ranges.h>

#include <cstdio>

#include "balance/Short.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Player.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {

struct Column {
  std::string_view title;
  double (*value)(const Root& root, const UserData& user);
};

#define FIGURE(title, value) \
  {title, []([[maybe_unused]] const Root& root, [[maybe_unused]] const UserData& user) { return double(value); }}

constexpr Column Columns[] = {FIGURE("sect", user.MaxStage),
                              FIGURE("level", user.PlayerLevel),
                              FIGURE("power", root.GetAllCombatPower()),
                              FIGURE("atk", root.GetHeroAtk()),
                              FIGURE("hp", root.GetHeroHP()),
                              FIGURE("def", root.GetHeroDEF()),
                              FIGURE("cards", root.GetAllBonusStatPercent()),
                              FIGURE("box", user.BoxLevel),
                              FIGURE("train", user.TrainingLevel),
                              FIGURE("drag", user.DragonLevel),
                              FIGURE("sword", user.DragonSwordLevel),
                              FIGURE("call", user.SkillGachaLevel),
                              FIGURE("rank", user.Promotion),
                              FIGURE("tower", user.BestTowerFloor),
                              FIGURE("gold", user.Gold),
                              FIGURE("ruby", user.Dia),
                              FIGURE("boxes", user.ItemBox),
                              FIGURE("coins", user.TrainingCoin)};

#undef FIGURE

}  // namespace

void Timeline::PrintHeading() {
  fmt::print("day");
  for (const Column& column : Columns) fmt::print(" {:>5}", column.title);
  fmt::print("  dungeons, battles won:lost, +opened\n");
}

void Timeline::Print(const Day& day) {
  const Root& root = *Root::Instance();
  fmt::print("{:>3}", day.number);
  for (const Column& column : Columns) fmt::print(" {:>5}", Short(column.value(root, *root.UserData)));
  fmt::print("  {}", fmt::join(root.UserData->DungeonLevel, "/"));
  for (const auto& [battle, results] : day.battles) fmt::print(" {} {}:{}", NameOf(battle), results.won, results.lost);
  if (!day.rivals.empty()) fmt::print(" rivals {:.2f}", fmt::join(day.rivals, "/"));
  for (const Tutorial content : day.opened) fmt::print(" +{}", NameOf(content));
  fmt::print("{}\n", day.wasStuck ? " STUCK" : "");
  std::fflush(stdout);
}

void Timeline::PrintFight(const StageManager& stage, Battle battle, bool isWon, double seconds, double heroHealth) {
  const Root& root = *Root::Instance();
  const Ref<StageSection> section = stage.CurrentSection();
  if (!section || !stage.Hero) return;
  const double bossHealth = section->GetAllBossFullHP();
  fmt::print(
      "      {:2.0f} min: {} {} at section {}, level {} against attack {}: {:.0f} s, hero {:.0f} %, bosses {:.0f} %\n",
      Time::RealNow() / 60, NameOf(battle), isWon ? "won" : "lost",
      root.UserData->CurrentStage * 10 + root.UserData->CurrentSection,
      section->Boss.empty() || !section->Boss[0] ? 0 : section->Boss[0]->CharacterLevel, Short(root.GetHeroAtk()),
      seconds, 100 * heroHealth, bossHealth > 0 ? 100 * std::max(section->GetAllBossCurrentHP(), 0.0) / bossHealth : 0);
}

}  // namespace kestrune
