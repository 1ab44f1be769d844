#include <fmt/format.h>

#include <array>

#include "engine/draw/Screen.h"
#include "game/app/Root.h"
#include "game/battle/stage/MapData.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Player.h"
#include "game/data/ContentOpenLevel.h"
#include "game/data/Sections.h"
#include "game/hud/HUD.h"
#include "game/modes/tower/TowerSeason.h"
#include "game/net/ServerErrorCode.h"
#include "game/net/requests/GuildInfo.h"
#include "game/rules/Dungeon.h"
#include "game/state/PlayedRoot.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/ContentWindow.h"
#include "harness/monkey/Gestures.h"
#include "harness/monkey/Monkey.h"
#include "harness/monkey/WayHome.h"
#include "server/TestControl.h"

// Fights that end at once, and a player who is gone before their last scene is over.

namespace kestrune {

namespace {

enum class Fight { StageBoss, MidBoss, Dungeon, Tower, GuildBoss };
constexpr std::array Names{"a stage's boss", "a mid boss", "a dungeon", "the tower", "the guild's boss"};

// What a fight may change.
struct Standing {
  static Standing Now(const Dungeon& dungeon) {
    const UserData& user = *Root::Instance()->UserData;
    // The section behind a beaten mid boss is open, but counts only once the hero enters it.
    const int progress = std::max(user.MaxStage, user.CurrentStage * 10 + user.CurrentSection);
    return {user.CurrentStage, progress, user.BestTowerFloor, dungeon.OpenLevel(), dungeon.Tickets()};
  }
  int stage, progress, towerFloor, dungeonLevel, dungeonTickets;
};

bool IsOpenTo(const Root& root, Fight fight) {
  switch (fight) {
    case Fight::Dungeon: return Dungeon(0).IsUnlocked();
    case Fight::Tower: return root.UserData->PlayerLevel >= ContentOpenLevel::Tower;
    case Fight::GuildBoss: return root.GuildInfo->MyGuildData->id != 0;
    default: return root.UserData->Tutorial > Tutorial::Start;
  }
}

void Enter(Root& root, Fight fight) {
  // Otherwise the battle that is being left could still save its own section.
  if (StageManager* left = StageManager::Instance()) left->Lose();
  switch (fight) {
    case Fight::Dungeon: return root.LoadDungeon(root.DungeonIdx, Dungeon(root.DungeonIdx).OpenLevel());
    case Fight::Tower: return root.LoadTower(TowerSeason::ChallengeFloor());
    case Fight::GuildBoss: return root.LoadGuildBoss();
    default:
      root.SetCurrentSection(fight == Fight::MidBoss ? MidBossSection : StageBossSection);
      root.LoadStage(false, false);
  }
}

bool HasBegun(Fight fight) {
  const StageManager* stage = StageManager::Instance();
  if (!BootedGame::IsIn("Stage") || !stage->Hero || !stage->CurrentSection()) return false;
  if (fight == Fight::MidBoss || fight == Fight::StageBoss) return stage->IsBossStage;
  return !stage->IsNormalStage() && !stage->CurrentSection()->EnemyList.empty();
}

void EndFight(bool wins) {
  const Ref<StageManager> stage = StageManager::Instance();
  if (!wins) return stage->Hero->KillSelf();
  if (stage->IsNormalStage()) return stage->CurrentSection()->EndWave();
  for (const Ref<StageSection>& section : stage->SelectedMap->StageSection) section->EndWave();
}

}  // namespace

void Monkey::LeaveAScene() {
  constexpr std::string_view Doors[] = {"TownButton", "GuildButton",  "DungeonBtn",
                                        "ExitBtn",    "NextStageBtn", "DungeonButton",
                                        "HeroButton", "SummonButton", "EquipmentBoxButton"};
  CheckWayHome();
  if (!phone.IsRunning()) return;
  Root& root = *Root::Instance();
  const Fight fight = Fight(Between(0, int(Names.size()) - 1));
  if (!IsOpenTo(root, fight)) return;
  const bool wins = Chance(75);
  Note("leave a scene", fmt::format("of {}, {}", Names[int(fight)], wins ? "won" : "lost"));
  root.DungeonIdx = Between(0, Dungeon::Count - 1);
  if (!Dungeon(root.DungeonIdx).IsUnlocked()) root.DungeonIdx = 0;
  const int reached = Standing::Now(Dungeon(root.DungeonIdx)).progress;
  Enter(root, fight);
  for (int second = 0; second < 40 && phone.IsRunning() && !HasBegun(fight); ++second) {
    phone.Wait(1);
    // Declines the offer of a dish.
    if (phone.IsRunning() && IsOpen(root.HUD->ContentUI)) Gestures::PressKey(phone, Key::Back);
  }
  if (Chance(50)) SteerByHand();
  if (!phone.IsRunning() || !HasBegun(fight)) return;
  const Dungeon dungeon(root.DungeonIdx);
  const Standing before = Standing::Now(dungeon);
  EndFight(wins);
  const bool hasWon = StageManager::Instance() && StageManager::Instance()->Result == StageManager::Outcome::Won;
  const std::int64_t fell = phone.Now();

  phone.Wait(Between(0.0f, 14.0f));
  if (Chance(30)) SteerByHand();
  // Answers come up to three seconds late.
  const bool isUploaded = phone.Now() - fell > 8;
  bool isSaved = true;
  switch (Between(0, 5)) {
    case 0:
      isSaved = isUploaded;
      Note("kill");
      phone.Kill();
      break;
    case 1:
      // The next request is refused, which usually leads back to the boot. It may be the save itself.
      isSaved = isUploaded;
      Note("refusal");
      phone.ServerControl().Add({.result = ServerErrorCode::UNKNOWN});
      faultPaths.push_back("");
      phone.Wait(Between(0.0f, 10.0f));
      break;
    case 2: phone.Pause(Between(1, 60)); break;
    default:
      const std::string_view name = OneOf(Doors);
      const std::optional<Touchable> door = Touchable::Find(name);
      Note(door ? "leave by" : "no way by", std::string(name));
      if (door) Gestures::Tap(phone, *door->FindFreePoint());
      phone.Wait(Between(0.0f, 2.0f));
      if (const auto yes = phone.IsRunning() ? Touchable::Find("OKBtn") : std::nullopt)
        Gestures::Tap(phone, *yes->FindFreePoint());
      phone.Wait(Between(0.0f, 10.0f));
  }
  if (!phone.IsRunning()) Start();
  CheckWayHome();
  if (!phone.IsRunning()) return;
  const Standing after = Standing::Now(dungeon);
  // The hero goes on by himself, and may have stood before one of the stage's bosses.
  const int section = before.progress - before.stage * 10;
  const bool goesOn =
      (section == MidBossSection || section == StageBossSection) && after.progress == before.progress + 1;
  // The section that was entered may not be saved either.
  const bool keepsStage = goesOn || (after.stage == before.stage &&
                                     (after.progress == before.progress || (!isSaved && after.progress == reached)));
  if (fight == Fight::StageBoss && hasWon && isSaved && after.progress < before.stage * 10 + 10)
    journal.Fail("A stage that was won has to be fought again");
  if (!(fight == Fight::StageBoss && hasWon) && !keepsStage && fight != Fight::MidBoss)
    journal.Fail(fmt::format("The stage has changed without a win: {}, {} to {}, {}", before.stage, before.progress,
                             after.stage, after.progress));
  if (fight == Fight::Tower && hasWon && isSaved && after.towerFloor < before.towerFloor)
    journal.Fail("A floor of the tower is lost");
  if (fight == Fight::Dungeon && phone.Now() / 86400 == fell / 86400 && after.dungeonLevel > before.dungeonLevel &&
      after.dungeonTickets >= before.dungeonTickets && before.dungeonTickets > 0)
    journal.Fail("A dungeon was won without a ticket");
  CheckAutomation();
}

void Monkey::SteerByHand() {
  if (!phone.IsRunning()) return;
  const Vec2 pad{Screen::Size().x * 0.5f, Screen::Size().y * 0.35f};
  const float seconds = Between(0.2f, 4.0f);
  Note("steer", fmt::format("{:.1f} s", seconds));
  Gestures::Drag(phone, pad, pad + Vec2{Between(-80.0f, 80.0f), Between(-80.0f, 80.0f)}, seconds);
}

void Monkey::CheckAutomation() {
  phone.Wait(2);
  if (std::string found = FindStalledBattle(phone); !found.empty()) journal.Fail("Dead end: " + std::move(found));
  if (!phone.IsRunning() || isFingerResting) return;
  const Root& root = *Root::Instance();
  const StageManager* stage = StageManager::Instance();
  if (!stage || !stage->IsNormalStage() || root.IsLoadingStage || root.IsOnTutorial ||
      root.UserData->Tutorial == Tutorial::Start)
    return;
  if (!root.HUD->AutoCombat || !root.HUD->IsAutoSkill)
    journal.Fail(fmt::format("Nobody steers, but the hero {}", root.HUD->AutoCombat ? "casts nothing" : "stands"));
}

}  // namespace kestrune
