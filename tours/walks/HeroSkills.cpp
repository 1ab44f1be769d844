#include "game/app/CamController.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Transformation.h"
#include "game/data/TransformationData.h"
#include "game/hud/HUD.h"
#include "game/state/UserData.h"
#include "harness/BootedGame.h"
#include "harness/HeroSkillTrial.h"
#include "harness/RunningGame.h"
#include "harness/StagePlay.h"
#include "tours/Tour.h"

namespace kestrune {

namespace {

struct Moment {
  const char* skill;
  // When it is at its height.
  float seconds;
  // The dragon whose form the hero takes first.
  int form = -1;
};

Routine Show(Tour& tour, std::string name, std::vector<Moment> moments) {
  constexpr float Watched = 0.12f;
  Root& root = *RunningGame::Start();
  root.UserData->Tutorial = Tutorial::FirstFightDone;
  Sandbox field;
  for (const Moment& moment : moments) {
    HeroSkillTrial trial(field, moment.skill);
    root.CamController->SetDefaultOrthoSize();
    if (moment.form >= 0) {
      Transformation& form = *trial.Hero->Get<Transformation>();
      form.transformationData = root.TransformationData->GetData(moment.form);
      form.TransformPlayer();
      co_await Until{[&] { return !form.IsTransforming; }};
    }
    trial.Caster->MinAtkPower = trial.Caster->MaxAtkPower = 20;
    for (const Vec2 offset : {Vec2(2.3f, 0), {-2.2f, -1}, {4.8f, 1.5f}, {0.5f, -3.5f}, {-4.5f, 1}})
      trial.AddDummy(offset, 4);
    co_await Seconds{0.6f};
    trial.Cast();
    co_await Seconds{moment.seconds - Watched};
    co_await tour.Watch(Watched);
    tour.AddToSheet();
  }
  tour.Sheets(name);
}

}  // namespace

WALK(HeroSkillsCards) {
  return Show(tour, "cards",
              {
                  {"Card/ThunderAxe", 0.36f},       {"Card/ChasingHammer", 0.32f},
                  {"Card/HammerBang", 0.34f},       {"Card/LaserBeam", 0.24f},
                  {"Card/Meteor", 1.68f},           {"Card/BindWind", 0.9f},
                  {"Card/PoisonFog", 1.6f},         {"Card/Shield", 0.4f},
                  {"Card/SwordSoul", 0.3f},         {"Card/ShadowSword", 0.9f},
                  {"Card/ColdBeam", 0.45f},         {"Card/IronBall", 1.45f},
                  {"Card/ReflectBoomerang", 0.25f}, {"Card/SummonChasingOrb", 0.95f},
                  {"Card/Tornado", 0.4f},           {"Card/SummonChasingThunder", 1.15f},
                  {"Card/EarthWave", 1.15f},        {"Card/FlashLightBeam", 1},
                  {"Card/Flamethrower", 0.7f},      {"Card/DropBomb", 0.75f},
                  {"Card/SummonBigSword", 1.08f},   {"Card/SummonGatlingGun", 2.1f},
                  {"Card/ClonePartner", 0.4f},      {"Card/SummonScareCrow", 1.6f},
              });
}

WALK(HeroSkillsClassesAndSwords) {
  return Show(tour, "classes and swords",
              {{"Class/WhirlWind", 0.6f},
               {"Class/KnightWhirlWind", 0.72f},
               {"Class/WarriorWhirlWind", 1.25f},
               {"Class/WizardWhirlWind", 1.3f},
               {"Class/BarbarianWhirlWind", 1.3f},
               {"Class/BattleMageWhirlWind", 1.8f},
               {"Class/BerserkerWhirlWind", 1.25f},
               {"Class/BloodMageWhirlWind", 2},
               {"Class/InquisitorWhirlWind", 0.95f},
               {"Class/CrusaderWhirlWind", 1.2f},
               {"Class/BlackWizardWhirlWind", 1.3f},
               {"Sword/DragonSwordSkill1", 0.7f},
               {"Sword/DragonSwordSkill2", 1.3f},
               {"Sword/DragonSwordSkill3", 0.78f},
               {"Sword/DragonSwordSkill4", 0.92f},
               {"Sword/DragonSwordSkill5", 1.3f}});
}

WALK(HeroSkillsDragons) {
  return Show(tour, "dragons",
              {{"Dragon/DragonBomb", 0.82f},
               {"Dragon/DragonEarthQuake", 1.6f},
               {"Dragon/DragonMeteor", 2.02f},
               {"Dragon/DragonShockWave", 1.85f},
               {"Dragon/HatchlCrash", 0.4f},
               {"Dragon/MammothCharge", 1.25f},
               {"Dragon/Hailstorm", 2.02f},
               {"Dragon/DragonClone", 0.4f},
               {"Form/FireBreath", 0.65f, 0},
               {"Form/WolfWhirlWind", 0.6f, 1},
               {"Form/FierceCrash", 0.42f, 2},
               {"Form/FrostBreath", 0.65f, 6},
               {"Summon/SummonAncientDragon", 2.8f},
               {"Summon/SummonAncientDragon", 5.3f},
               {"Summon/SummonDragonLaser", 2},
               {"Summon/SummonDragonLaser", 4}});
}

WALK(HeroSkillsLateGame) {
  BootedGame game;
  co_await game.Play("ready-month");
  Root& root = *Root::Instance();
  UserData& user = *root.UserData;
  user.HeroClass = HeroClass::Berserker;
  user.DragonSword = 3;
  user.CurrDragonIdx = 5;
  user.HeroSkillList = {4, 9, 21, 3, 15};
  for (const int id : user.HeroSkillList) user.HeroSkillDic[id].ID = id;
  co_await StagePlay::GoTo(2, 2);
  root.HUD->IsAutoSkill = root.HUD->AutoDragonSkill = root.HUD->AutoCombat = true;
  Player& hero = StagePlay::Hero();
  hero.HP = hero.EntireHP = 1e12;
  co_await Until{[&] { return hero.ActionState == ActionState::Attack; }};
  for (const Ref<Player>& enemy : StageManager::Instance()->CurrentSection()->EnemyList)
    enemy->HP = enemy->EntireHP = 1e12;
  for (int i = 0; i < 8; ++i) {
    co_await Seconds{1.5f};
    co_await tour.Watch(0.1f);
    tour.Picture("everything fires");
  }
}

}  // namespace kestrune
