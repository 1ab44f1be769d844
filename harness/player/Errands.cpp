#include "harness/player/Errands.h"

#include "game/data/ContentOpenLevel.h"
#include "game/guild/Membership.h"
#include "game/quests/Quest.h"
#include "game/rules/Dungeon.h"
#include "game/rules/TownTasks.h"
#include "game/town/village/NPC.h"
#include "harness/player/Screen.h"

namespace kestrune::autoplay {

namespace {

using IsDue = std::function<bool(const PlayLog&)>;

constexpr int Minute = 60;

IsDue Dot(Ref<Button> HUD::* button) {
  return [button](const PlayLog&) { return HasDot(Hud().*button); };
}

IsDue From(Tutorial step) {
  return [step](const PlayLog&) { return User().Tutorial >= step; };
}

IsDue When(bool (*holds)()) {
  return [holds](const PlayLog&) { return holds(); };
}

IsDue InTown(NPC building, bool (*hasTask)(const Root&)) {
  return [=](const PlayLog&) {
    return !Hud().TownButtonLock->IsShown() && !IsBuildingLocked(building) && hasTask(*Root::Instance());
  };
}

IsDue InGuild(bool (*hasTask)()) {
  return [hasTask](const PlayLog&) { return Membership::HasGuild() && hasTask(); };
}

Errand DungeonErrand(std::string_view name, int index) {
  return {name, Site::Gate, 20, [index](const PlayLog& log) { return CanUseDungeon(log, index); },
          [index](Hand& hand) { return UseDungeon(hand, index); }};
}

bool IsRanked(const Ref<Object>& lock) {
  return !lock->IsShown() && !Root::Instance()->IsDailyRankResetTime();
}

bool HasFreeRubies() {
  return HasDot(Hud().StageRankBtn) || HasDot(Hud().FirstBuyCharBtn) || HasDot(Hud().TotalSpendBtn);
}

bool MayClimb(const PlayLog& log) {
  return IsRanked(Hud().TowerButtonLock) && HasGrown(log, "tower");
}

bool HasFarmWork(const Root& root) {
  return TownTasks::OnFarm(root) || root.CanHarvestFarm() || !root.UserData->AnimalDatas.empty();
}

}  // namespace

std::span<const Errand> AllErrands() {
  using enum Errand::Site;
  static const Errand errands[] = {
      {"dragon skill", Stage, 3, When([] { return Sees(Hud().DragonSkillButton) && !Hud().AutoDragonSkill; }),
       UseDragonSkill},
      {"steering", Stage, 10 * Minute, From(Tutorial::Stat), TakeTheStick},
      {"main quest", Stage, 0, When([] { return Sees(Hud().Quest->QuestNotice); }), ClaimMainQuest},
      {"offline reward", Stage, 60 * Minute, Dot(&HUD::OfflineButton), TakeOfflineReward},
      {"mail", Stage, 20 * Minute, From(Tutorial::Pet), TakeMail},
      {"tutorial quests", Stage, Minute, Dot(&HUD::TutorialQuestButton), ClaimTutorialQuests},
      {"daily quests", Stage, 2 * Minute, Dot(&HUD::DailyQuestButton), ClaimDailyQuests},
      {"weekly quests", Stage, 2 * Minute, Dot(&HUD::WeeklyQuestButton), ClaimWeeklyQuests},
      {"chapters", Stage, 2 * Minute, Dot(&HUD::NewMapQuestButton), ClaimChapters},
      {"passes", Stage, 5 * Minute, Dot(&HUD::PassBtn), ClaimPasses},
      {"funds", Stage, 5 * Minute, Dot(&HUD::FundBtn), ClaimFunds},
      {"free rubies", Stage, 5 * Minute, When(HasFreeRubies), TakeFreeRubies},
      {"loot", Stage, 2 * Minute, Dot(&HUD::FarmingItemBtn), TakeLoot},
      {"roulette", Stage, 10 * Minute, Dot(&HUD::RouletteButton), PlayRoulette},
      {"shop", Stage, 10 * Minute, Dot(&HUD::ShopButton), Shop},
      {"summons", Stage, 3 * Minute, When(CanSummon), Summon},
      {"spend event", Stage, 10 * Minute, Dot(&HUD::ConsumeEventButton), PlaySpendEvent},
      {"hero", Stage, 2 * Minute, From(Tutorial::Stat), GrowHero},
      {"equipment", Stage, 2 * Minute, From(Tutorial::EquipmentBox), TendEquipment},
      {"slots", Stage, 8 * Minute, From(Tutorial::EquipmentSlot), TendSlots},
      {"dragon", Stage, 3 * Minute, From(Tutorial::TransformDone), GrowDragon},
      {"sword", Stage, 4 * Minute, From(Tutorial::DragonSword), TendSword},
      {"runes", Stage, 8 * Minute, From(Tutorial::DragonSwordRune), TendRunes},

      // During a boss fight no errand can leave the stage, so the fight has to be worth the wait.
      {"boss", Stage, Minute, MayChallengeBoss, ChallengeBoss},

      DungeonErrand("fruit dungeon", Dungeon::Orchard),
      DungeonErrand("treasury", Dungeon::Treasury),
      DungeonErrand("pie dungeon", Dungeon::Bakery),
      DungeonErrand("scale dungeon", Dungeon::Cavern),
      DungeonErrand("tear dungeon", Dungeon::Hall),
      {"arena", Gate, Minute, When([] { return IsRanked(Hud().PVPButtonLock) && User().PVPTicket > 0; }), FightInArena},
      {"tower", Gate, 60 * Minute, MayClimb, ClimbTower},

      {"lumberyard", Town, 0, InTown(NPC::Lumbery, TownTasks::InLumberyard), VisitLumberyard},
      {"lab", Town, 20 * Minute, InTown(NPC::Lab, TownTasks::InLab), VisitLab},
      {"farm", Town, 60 * Minute, InTown(NPC::Farm, HasFarmWork), TendFarm},
      {"temple", Town, 60 * Minute, InTown(NPC::Temple, TownTasks::InTemple), VisitTemple},
      {"trips", Town, 60 * Minute, InTown(NPC::DragonTrip, TownTasks::ForTrips), SendDragons},
      {"fishing", Town, 60 * Minute, InTown(NPC::Fishing, TownTasks::AtPond), GoFishing},
      {"cooking", Town, 60 * Minute, InTown(NPC::Restaurant, TownTasks::InRestaurant), Cook},

      {"joining a guild", Guild, 20 * Minute,
       When([] { return User().Tutorial >= Tutorial::Guild && !Membership::HasGuild(); }), JoinGuild},
      {"donation", Guild, 60 * Minute, InGuild([] { return User().GuildDonate < 1; }), Donate},
      {"guild boss", Guild, 0, InGuild([] { return User().GuildBossTicket > 0; }), RaidGuildBoss},
      {"guild dungeon", Guild, 0, InGuild([] { return User().GuildDungeonTicket > 0; }), RaidGuildDungeon},
      {"guild shop", Guild, 60 * Minute, InGuild([] { return User().GuildCoin > 0; }), ShopInGuild},

      {"world boss", Gate, 5 * Minute,
       When([] { return IsRanked(Hud().WorldBossButtonLock) && User().WorldBossTicket > 0; }), FightWorldBoss},
  };
  return errands;
}

}  // namespace kestrune::autoplay
