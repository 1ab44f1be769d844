#include "engine/draw/Camera.h"
#include "engine/draw/Input.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/units/BuffText.h"
#include "game/battle/units/Effects.h"
#include "game/battle/units/Soul.h"
#include "game/battle/units/UsingSkillObject.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/battle/units/WaveGauge.h"
#include "game/hud/HUD.h"
#include "game/modes/worldboss/WorldBoss.h"
#include "tests/game/battle/BattleTest.h"

namespace kestrune {
namespace {

using UnitFeedbackTest = BattleTest;

TEST_F(UnitFeedbackTest, TwoHitsFlashOnceAndEndInTheColourOfIce) {
  const Ref<Player> unit = StillEnemy();
  unit->AddFreeze(5, 0, {});
  int flashes = 0;
  bool wasLit = false;
  for (int frame = 0; frame < 90; ++frame) {
    if (frame == 0 || frame == 20) unit->AddDamage(1, 0, {}, false, false);
    const bool isLit = unit->NormalAnim->Overlay == unit->takeDamageColor;
    flashes += isLit && !wasLit;
    wasLit = isLit;
    Wait(Frame);
  }
  EXPECT_EQ(flashes, 4);
  EXPECT_EQ(unit->NormalAnim->Overlay, unit->FreezeCol);
}

TEST_F(UnitFeedbackTest, HealthBarsDropAtOnceAndOnlyBossAndHeroKeepTheirsInABossFight) {
  const Ref<Player> hero = StillHero(), unit = StillEnemy(), boss = StillEnemy({20, 6}, 2002);
  const auto isSeen = [](const Ref<Player>& owner) { return owner->HealthBar->healthBarCanvas->Opacity == 1; };
  const HealthBar& bar = *unit->HealthBar;
  EXPECT_FALSE(isSeen(unit) || isSeen(boss));
  field.Stage->IsBossStage = true;
  for (const Ref<Player>& victim : {hero, unit, boss}) victim->AddDamage(6000, 0, {}, false, false);
  unit->LookAtTargetPos({});
  EXPECT_FLOAT_EQ(bar.healthBarFill->Fill, 0.4f);
  Wait(0.5f);
  EXPECT_NEAR(bar.healthBarLerpImage->Fill, 0.4f + 0.6f * std::exp(-1.0f), 0.02f);
  EXPECT_GT(bar.object->WorldScale().x, 0) << "it is not mirrored with its unit";
  Wait(2.2f);
  EXPECT_TRUE(isSeen(unit));
  Wait(0.3f);
  EXPECT_FALSE(isSeen(unit));
  EXPECT_TRUE(isSeen(boss) && isSeen(hero));
  boss->KillSelf();
  EXPECT_FALSE(isSeen(boss));

  hero->ApplyPlayerBonusStat();
  hero->AddHeal(1, {});
  EXPECT_FLOAT_EQ(hero->HealthBar->healthBarFill->Fill, float(hero->HP / hero->EntireHP)) << "with other stats";
}

TEST_F(UnitFeedbackTest, NoButtonHidesABossesBarWhereverItStands) {
  const Ref<Player> boss = StillEnemy({20, 6}, 2001);
  field.Watch({20, 6}, 12);
  root->HUD->SetGameUIPlayMod();
  root->HUD->ActivateStageContent(true);
  for (const Vec2 way : {Vec2{-5, 3}, {-6, 6}, {0, 6}, {5, 5}}) {
    boss->WarpPos(Vec2{20, 6} + way);
    boss->AddDamage(10, 0, {}, false, false);
    Wait(0.1f);
    const Rectangle bar = Rect::Of(*boss->HealthBar->object).WorldArea();
    const Rectangle shown{root->MainCam->ToOther(*root->UICam, bar.min), root->MainCam->ToOther(*root->UICam, bar.max)};
    int buttons = 0;
    world.ForEach<Button>([&](Button& button) {
      if (!button.object->IsShownInTree()) return;
      ++buttons;
      EXPECT_FALSE(Rect::Of(*button.object).WorldArea().Overlaps(shown))
          << button.object->Path() << way.x << "," << way.y;
    });
    EXPECT_GT(buttons, 10);
  }
}

TEST_F(UnitFeedbackTest, SignsStandJustAboveEachFigure) {
  const float slime = StillEnemy({12, 6}, 1)->Overhead->LocalPosition().y;
  const float goblin = StillEnemy({12, 6}, 4)->Overhead->LocalPosition().y;
  EXPECT_LT(slime, goblin - 0.3f);
  EXPECT_LT(goblin, StillHero()->Overhead->LocalPosition().y) << "the cape that it does not have takes no room";
}

TEST_F(UnitFeedbackTest, OneBubbleAtATimeAndAlwaysReadable) {
  const Ref<Player> hero = StillHero(), boss = StillEnemy({20, 6}, 2002);
  hero->AddSpeech("One", 1, false);
  hero->AddSpeech("Two", 1, false);
  hero->LookAtTargetPos({});
  hero->ActivateClearSpeech("Done");
  boss->LookAtTargetPos({});
  boss->ActivateBossSpeech(105000);
  Wait(0.1f);
  EXPECT_EQ(hero->SpeechText->Text(), "One");
  EXPECT_GT(hero->Speech->WorldScale().x, 0);
  EXPECT_GT(hero->ClearSpeech->WorldScale().x, 0);
  Wait(1);
  EXPECT_EQ(boss->BossSpeech->LocalScale(), Vec3(-1, 1, 1));
  EXPECT_FALSE(hero->Speech->IsShown());
  hero->AddSpeech("Three", 1, false);
  EXPECT_EQ(hero->SpeechText->Text(), "Three");

  boss->ActivateNoticeMark();
  EXPECT_TRUE(boss->NoticeEnemyMark->IsShown());
  Wait(1.1f);
  boss->ActivateNoticeMark();
  EXPECT_FALSE(boss->NoticeEnemyMark->IsShown()) << "once in a life";
}

TEST_F(UnitFeedbackTest, ANewPickupRestartsTheTimeOfItsBuff) {
  const Ref<Player> hero = StillHero();
  for (const float wait : {2.0f, 4.9f}) {
    hero->IncreaseSpeed(5);
    hero->IncreaseRange(5);
    Wait(wait);
  }
  EXPECT_EQ(hero->MoveSpeed, hero->OriginMoveSpeed * 1.5f);
  EXPECT_EQ(hero->AttackRange, hero->OriginAttackRange * 1.5f);
  EXPECT_TRUE(hero->SpeedFx->IsShown());
  Wait(0.2f);
  EXPECT_EQ(hero->MoveSpeed, hero->OriginMoveSpeed);
  EXPECT_EQ(hero->AttackRange, hero->OriginAttackRange);
  EXPECT_FALSE(hero->SpeedFx->IsShown());
}

TEST_F(UnitFeedbackTest, ASoulFindsTheLivingHero) {
  const Ref<Player> hero = StillHero();
  int arrived = 0;
  hero->SpawnSoul({20, 6}, [&] { ++arrived; });
  Wait(2);
  EXPECT_EQ(arrived, 1);
  hero->KillSelf();
  hero->SpawnSoul({20, 6}, [&] { ++arrived; });
  EXPECT_EQ(Shown<Soul>(), 0);

  const Ref<Player> next = StillHero();
  next->SpawnSoul({20, 6}, [&] { ++arrived; });
  next->object->Destroy();
  Wait(Frame);
  EXPECT_EQ(std::pair(Shown<Soul>(), arrived), std::pair(0, 1)) << "it does not stay behind";
}

TEST_F(UnitFeedbackTest, ABannerRunsItsTimeAlsoWhenItsLastUseWasCutShort) {
  const Ref<Player> hero = StillHero(), unit = StillEnemy();
  const Ref<Object> banner = unit->AddBuffText("Short", unit->object);
  Wait(1);
  PoolManager::Instance()->Restore(unit->object);
  Wait(Frame);
  ASSERT_EQ(hero->AddBuffText("A much longer text than the first", hero->object), banner);
  BuffText& text = *banner->Get<BuffText>();
  text.BuffAnim = nullptr;
  Wait(1.5f);
  EXPECT_EQ(text.Text->Color.a, 1);
  EXPECT_GT(text.BgRect->Width(), text.Text->PreferredSize().x);
  Wait(1.05f);
  EXPECT_TRUE(banner->IsShown());
  Wait(0.15f);
  EXPECT_FALSE(banner->IsShown());
}

TEST_F(UnitFeedbackTest, ABannerCanBeReadAtTheEdgeOfTheScreen) {
  const Ref<Player> unit = StillEnemy();
  field.Watch(PlaceOf(unit) + Vec2{6, 0}, 12);
  Wait(1);
  const Ref<Object> banner = unit->AddBuffText("Critical damage +20%", unit->object);
  Wait(1);
  const float edge = root->MainCam->View().min.x;
  EXPECT_LT(PlaceOf(unit).x, edge + 1);
  EXPECT_GT(banner->Get<BuffText>()->BgRect->WorldArea().min.x, edge);
}

TEST_F(UnitFeedbackTest, TheIconOfASkillRisesAndGoes) {
  const Ref<Object> icon = ShowEffect(field.Stage->UsingSkillObj, {5, 5});
  icon->Get<UsingSkillObject>()->Activate(Sprite::Find("icon_skill_Meteor"));
  Wait(0.65f);
  EXPECT_FLOAT_EQ(icon->WorldPosition().y, 6);
  Wait(0.3f);
  EXPECT_FALSE(icon->IsShown());
}

TEST_F(UnitFeedbackTest, TheWaveGaugeCountsWithinTheWaveAndStopsAtItsLastPoint) {
  WaveGauge& gauge = *Template::Find("Battle/WaveGauge")->Make<WaveGauge>(root->HUD->object);
  gauge.Initialize(5);
  gauge.UpdateGauge(2, 5, 3, 12);
  EXPECT_FLOAT_EQ(gauge.GaugeUI->Fill, 0.35f);
  EXPECT_EQ(gauge.WavePercent->Text(), "75%");
  for (int wave = 1; wave <= 6; ++wave) {
    gauge.ActivateWaveClearFx();
    EXPECT_EQ(gauge.WaveEndFx->object->IsShown(), wave <= 5);
    Wait(1);
  }
  EXPECT_EQ(gauge.WaveEndFx->object->WorldPosition(), gauge.Points.back()->WorldPosition());
}

void Point(InputEvent::Kind kind, Vec2 way) {
  Input::Add({.kind = kind, .position = Screen::Size() / 2 + Vec2(90, 110) + way});
  RunningGame::Run(1 / 60.0f);
}

TEST_F(UnitFeedbackTest, TheStickComesUnderTheFingerAndTheLeastMoveSteers) {
  using Kind = InputEvent::Kind;
  VirtualJoyStick& stick = *root->JoyStick;
  // A change of place hides the stick in this way.
  stick.DisableJoyStickImage();
  int presses = 0;
  root->HUD->AutoCombatButton->OnClick.AddForever([&] { ++presses; });
  Wait(Frame);
  Point(Kind::TouchDown, {});
  EXPECT_EQ(presses, 1) << "the player takes over";
  EXPECT_EQ(std::tuple(stick.canvasGroup->Opacity, stick.imageController->Color.a), std::tuple(1, 1));
  EXPECT_FALSE(stick.IsControlJoyStick());
  Point(Kind::TouchMove, {1, 0});
  EXPECT_NEAR(stick.Horizontal(), 1, 0.001f);
  Point(Kind::TouchMove, {});
  EXPECT_FALSE(stick.IsControlJoyStick()) << "back in the middle";
  Point(Kind::TouchMove, {0, -400});
  EXPECT_NEAR(stick.Vertical(), -1, 0.001f);
  EXPECT_NEAR(Rect::Of(*stick.imageController->object).AnchoredPosition().y, -Rect::Of(*stick.object).Height() / 2,
              0.1f);
  stick.Init(-150);
  Wait(Frame);
  EXPECT_FALSE(stick.IsControlJoyStick()) << "put to rest under a finger that lies still";
  Point(Kind::TouchMove, {0, -390});
  Point(Kind::TouchUp, {0, -390});
  EXPECT_FALSE(stick.IsControlJoyStick());
  EXPECT_EQ(stick.canvasGroup->Opacity, 0);

  stick.EnableJoystickWithAnim();
  Point(Kind::TouchDown, {});
  Point(Kind::TouchMove, {50, 0});
  EXPECT_FALSE(stick.IsControlJoyStick()) << "not while it appears";
  Point(Kind::TouchUp, {});
}

TEST_F(UnitFeedbackTest, AgainstTheWorldBossTheHerosBarStaysAndATouchLeavesAutoCombatOn) {
  const WorldBoss& fight = *Template::Find("Scene/WorldBoss")->Make<WorldBoss>();
  const Ref<Player> hero = StillHero();
  hero->AddDamage(100, 0, {}, false, false);
  Wait(2);
  EXPECT_EQ(hero->HealthBar->healthBarCanvas->Opacity, 1);

  root->JoyStickCanvas->Hide();
  fight.JoyStickCanvas->Show();
  root->HUD->AutoCombatButton->OnClick.AddForever([] { ADD_FAILURE(); });
  Wait(Frame);
  Point(InputEvent::Kind::TouchDown, {});
  EXPECT_EQ(fight.JoyStick->canvasGroup->Opacity, 1);
  Point(InputEvent::Kind::TouchUp, {});
  EXPECT_EQ(Rect::Of(*fight.JoyStick->object).AnchoredPosition(), Vec2(0, -30));
}

}  // namespace
}  // namespace kestrune
