#include "engine/scene/Template.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/HealthBar.h"
#include "game/battle/units/Player.h"
#include "game/hud/HUD.h"
#include "game/skills/hero/Skill.h"
#include "harness/BootedGame.h"
#include "harness/Clearing.h"
#include "harness/RunningGame.h"
#include "harness/StagePlay.h"
#include "tours/Tour.h"

namespace kestrune {

namespace {

// A skill, the seconds from its start to its warning and to its blow, and how far from the hero its caster stands.
struct Scene {
  const char* skill;
  float warning, blow, distance = 6;
};

// Half the height of what is shown.
constexpr float View = 16;

Routine Show(Tour& tour, const char* name, std::vector<Scene> scenes) {
  RunningGame::Start();
  Sandbox field;
  Clearing clearing(field);
  for (const Scene scene : scenes) {
    const Skill& skill = *DataAsset::Load<Skill>(std::string("Skill/Enemy/") + scene.skill);
    const Ref<Player> hero = field.AddHero(Clearing::Center - Vec2{scene.distance / 2, 0});
    const Ref<Player> caster = clearing.AddCarrier(skill, Clearing::Center + Vec2{scene.distance / 2, 0});
    const Ref<Object> tank = Template::Find("Stage/WaterTank")->Make();
    tank->SetWorldPosition(Clearing::Center + Vec2{3, 5});
    tank->SetShown(scene.skill == std::string("DestroyPoisonTank"));
    field.Watch(Clearing::Center, View);
    hero->HP = hero->EntireHP = 5000;
    hero->HealthBar->InitBar(*hero);
    hero->StopAI();
    Root::Instance()->HUD->AutoCombat = false;
    caster->StopAI();
    co_await Seconds{0.2f};

    Clearing::Cast(skill, *caster);
    co_await RealSeconds{scene.warning};
    tour.AddToSheet();
    co_await RealSeconds{scene.blow - scene.warning};
    tour.AddToSheet();

    tank->Destroy();
    clearing.Clear();
    co_await Seconds{0.1f};
  }
  tour.Sheets(name);
}

}  // namespace

WALK(EnemySkillsOfGolemsAndOrcs) {
  co_await Show(tour, "golems and orcs",
                {{"GolemEarthQuake", 3, 5},
                 {"GolemEarthQuake", 5.9f, 6.45f},
                 {"GolemHeal", 0.2f, 0.65f},
                 {"GolemThrowStone", 0.35f, 0.75f},
                 {"GolemThrowMultipleStone", 1.7f, 2},
                 {"LavaQuake", 3, 5},
                 {"OrcWarriorBladeDance", 0.8f, 1.8f},
                 {"KnockbackWind", 0.1f, 0.3f},
                 {"OrcWizardSummonFireball", 1, 4.1f},
                 {"OrcWizardTornado", 1, 2},
                 {"OrcWizardLaser", 2, 3.3f},
                 {"GailFire", 1, 1.45f, 4}});
}

WALK(EnemySkillsOfBrutesAndBeasts) {
  co_await Show(tour, "brutes and beasts",
                {{"TrollDash", 1.2f, 2.5f, 10},
                 {"TrollCallArmy", 1, 2.2f},
                 {"GorillaCrash", 1.2f, 2.35f, 10},
                 {"SpiderKingScratch", 0.15f, 0.6f},
                 {"SpiderKingWeb", 0.5f, 2.6f},
                 {"KrakenWheel", 0.4f, 2.5f},
                 {"KrakenTentacleHell", 0.7f, 2},
                 {"BlackSmithThunderStorm", 2.1f, 3.45f},
                 {"DestroyPoisonTank", 0.8f, 3.8f},
                 {"TankCannon", 1, 2.2f},
                 {"PingPongShot", 0.7f, 1.55f},
                 {"RunAndGun", 1, 4}});
}

WALK(EnemySkillsOfTheUndead) {
  co_await Show(tour, "undead",
                {{"SkeletonSoul", 2, 3.2f},
                 {"SummonSkeleton", 0.8f, 1.6f},
                 {"ThrowSkeleton", 0.3f, 0.8f},
                 {"SummonBoneThorn", 1.2f, 2.6f},
                 {"ReaperDeathScythe", 1.2f, 2.6f},
                 {"ReaperDeathScythe", 4.9f, 6},
                 {"CloneReaperDragon", 0.3f, 1.2f},
                 {"SummonBulletSpawner", 0.2f, 2.3f},
                 {"ZombieBossEnergyOrb", 1, 4.15f},
                 {"ZombieBossFire", 0.3f, 0.9f, 4},
                 {"ZombieKnightDash", 1.2f, 2.5f, 10},
                 {"ZombieKnightHowl", 3.6f, 4.45f}});
}

WALK(EnemySkillsOfDragonsAndGuilds) {
  co_await Show(tour, "dragons and guilds",
                {{"DragonewtEarthquake", 1, 2.25f},
                 {"DragonewtRoar", 0.2f, 0.45f},
                 {"DragonewtLaser", 1.1f, 2.9f},
                 {"DragonEyeLaser", 1.2f, 2.8f, 10},
                 {"GuildBossDragonLaser", 1, 2.8f},
                 {"GuildBossDragonLaser", 5.4f, 7},
                 {"GuildBossMultiplePierce", 0.6f, 1.08f},
                 {"CloneGuildBoss", 0.3f, 1.2f},
                 {"GuildBossThrowBeer", 0.6f, 3.4f},
                 {"GuildDragonFire", 1, 2, 10},
                 {"GuildDragonMeteor", 1.9f, 2.15f},
                 {"GuildKnightWave", 1.2f, 2.35f, 10}});
}

WALK(EnemySkillsOfArchersAndCompanions) {
  co_await Show(tour, "archers and companions",
                {{"MultiArrow", 0.45f, 0.95f, 10},
                 {"ArrowRain", 0.15f, 0.9f},
                 {"Heal", 0.2f, 0.65f},
                 {"SummonStageBoss", 1.15f, 2.2f}});
}

// The bosses of the five lands on their own ground, casting by themselves against a hero that fights back.
WALK(EnemySkillsInBossFights) {
  constexpr int BossSection = 9;
  BootedGame game;
  co_await game.Play("ready-month");
  for (const int stage : {0, 3, 7, 12, 20}) {
    co_await StagePlay::GoTo(stage, BossSection);
    StagePlay::Hero().HP = StagePlay::Hero().EntireHP = 1e15;
    StagePlay::Hero().DEF = 1e18;
    co_await StagePlay::EnterSection(BossSection);
    co_await StagePlay::BossFight();
    const std::vector<Ref<Player>> bosses = StageManager::Instance()->CurrentSection()->Boss;
    for (const Ref<Player>& boss : bosses) boss->HP = boss->EntireHP = 1e15;
    const Ref<Player> boss = bosses.back();
    for (std::size_t slot = 0; slot < 2; ++slot) {
      std::ranges::fill(boss->SkillCoolTimes, 100);
      boss->SkillCoolTimes.at(slot) = 0;
      co_await Until{[=] { return boss->SkillCoolTimes[slot] > 0; }};
      for (const float seconds : {1.2f, 2.2f}) {
        co_await Seconds{seconds};
        tour.AddToSheet();
      }
    }
  }
  tour.Sheets("boss fights");
}

}  // namespace kestrune
