/*
 * Drives the camera controller of a running place and compares the lens size, once the zooms have
 * ended, with the size the lens had when the fixture was built. The expected values are therefore
 * shares, such as 1.2 after a plain ZoomOut. The screen size is set through a static call, so the
 * test that changes it also puts it back.
 */
#include "engine/draw/Screen.h"
#include "game/app/CamController.h"
#include "game/battle/stage/StageManager.h"
#include "tests/game/app/places/PlaceTest.h"

namespace kestrune {
namespace {

class CamControllerTest : public PlaceTest {
 protected:
  // The camera's size once all zooms have ended, as a share of the size that it was made with.
  float Share() {
    Wait(0.6f);
    return lens.Size / madeSize;
  }

  CamController& cam = *root->CamController;
  VirtualCamera& lens = *cam.Get<VirtualCamera>();
  const float madeSize = lens.Size;
};

TEST_F(CamControllerTest, ZoomsInRealTimeUnlessAFarViewIsHeld) {
  // With game time stopped, a zoom can only reach its end within Share's 0.6 s if it runs on real
  // time.
  root->SetTimeScale(0);
  cam.ZoomOut();
  EXPECT_FLOAT_EQ(Share(), 1.2f);
  cam.ZoomIn(0.5f);
  EXPECT_FLOAT_EQ(Share(), 0.6f);
  // The factor applies to the far view: 2 * 1.2 = 2.4. ZoomIn and ZoomOut leave it there until
  // ZoomToOriginSize lets go of it.
  cam.ZoomOutFarther(2);
  cam.ZoomIn(0.5f);
  EXPECT_FLOAT_EQ(Share(), 2.4f);
  cam.ZoomOut();
  EXPECT_FLOAT_EQ(Share(), 2.4f);
  cam.ZoomToOriginSize();
  EXPECT_FLOAT_EQ(lens.Size, madeSize * 1.2f);
  cam.SetOrthoMod(3);
  EXPECT_FLOAT_EQ(Share(), 0.96f);
}

TEST_F(CamControllerTest, OnlyTheLatestDelayedZoomCountsAndAModeCancelsIt) {
  cam.ZoomOutFarther(2);
  cam.ZoomOutAfterTime(3);
  Wait(1);
  // The first request would fall due at 3 s, this one does at 4 s. The first Share below ends at
  // 3.9 s and still sees 2.4; the second ends at 4.5 s and sees 1.2.
  cam.ZoomOutAfterTime(3);
  Wait(2.3f);
  EXPECT_FLOAT_EQ(Share(), 2.4f);
  EXPECT_FLOAT_EQ(Share(), 1.2f);

  cam.ZoomOutFarther(2);
  cam.ZoomOutAfterTime(0.1f);
  cam.SetOrthoMod(4);
  EXPECT_FLOAT_EQ(Share(), 2.4f);
}

TEST_F(CamControllerTest, TheArenaAndTheWorldBossKeepTheirView) {
  root->SceneLoadManager->ActiveScene = "WorldBoss";
  cam.ZoomIn(0.5f);
  EXPECT_FLOAT_EQ(Share(), 1);
  root->LoadPVPStage();
  Wait(WholeChange);
  cam.ZoomIn(0.5f);
  cam.ZoomOutFarther(2);
  cam.SetDeadZone(0.15f, 0.15f);
  EXPECT_FLOAT_EQ(Share(), 1.2f);
  EXPECT_EQ(lens.DeadZone, Vec2());
  Screen::SetSize({720, 1600});
  cam.SetOrthoMod(1);
  EXPECT_FLOAT_EQ(Share(), 1.5f) << "a tall phone shows the whole ring, too";
  Screen::SetSize(ReferenceSize);
}

TEST_F(CamControllerTest, OneShakeAtATime) {
  cam.ShakeCamera(2, 0.3f);
  // Refused while the first shake runs: the noise stays 2 and is gone after 0.4 s, not 3 s.
  cam.ShakeCamera(5, 3);
  EXPECT_EQ(lens.Noise, 2);
  Wait(0.4f);
  EXPECT_EQ(lens.Noise, 0);
  cam.ShakeCamera(5, 3);
  EXPECT_EQ(lens.Noise, 5);
}

TEST_F(CamControllerTest, TakesTheViewBackAfterATransformation) {
  const Ref<Object> hero = Object::Make("hero");
  cam.SetPriority(0);
  cam.SetFollowTargetNextFrame(hero, 2.4f);
  EXPECT_FALSE(lens.Follow);
  Step();
  EXPECT_EQ(lens.Follow, hero);
  EXPECT_NEAR(WaitUntil([this] { return cam.IsOriginPriority(); }), 2.4, 0.04);
}

}  // namespace
}  // namespace kestrune
