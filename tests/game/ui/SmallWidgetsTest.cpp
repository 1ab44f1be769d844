#include "engine/draw/Light.h"
#include "engine/draw/LineRenderer.h"
#include "engine/draw/Particles.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/ContentFiles.h"
#include "engine/scene/Template.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/SFXManager.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/Scenery.h"
#include "game/battle/units/Player.h"
#include "game/ui/ApplyGrayscaleEffect.h"
#include "game/ui/Bezier.h"
#include "game/ui/BoundedText.h"
#include "game/ui/ButtonHoldHandler.h"
#include "game/ui/LaserLine.h"
#include "game/ui/PopupWindow.h"
#include "game/ui/SkeletonEffectRestore.h"
#include "game/ui/StatInfo.h"
#include "tests/game/ui/WindowsTest.h"

namespace kestrune {
namespace {

class SmallWidgets : public WindowsTest {
 protected:
  ~SmallWidgets() override {
    ContentFiles::RemovePut();
    Screen::SetSize(ReferenceSize);
  }

  static Ref<Template> Source(const std::string& text) {
    static int number = 0;
    const std::string path = "SmallWidget" + std::to_string(number++);
    ContentFiles::Put("templates/" + path + ".json", text);
    EXPECT_THAT(Template::Check(path), testing::IsEmpty());
    return Template::Find(path);
  }
  Ref<Object> Make(const std::string& text, Object* parent = nullptr) {
    const Ref<Object> made = Source(text)->Make(parent);
    Step();
    return made;
  }
};

TEST_F(SmallWidgets, AHeldButtonRepeatsInRealTimeAndTellsOfTheEndOnce) {
  using enum InputEvent::Kind;
  const auto made = Make(R"({"use": "Block/Button", "ButtonHoldHandler": {"SaveAssetButton": true}})", hud->object);
  const auto button = made->Get<Button>();
  const auto handler = made->Get<ButtonHoldHandler>();
  int presses = 0, ends = 0;
  button->OnClick.AddForever([&] { ++presses; });
  handler->OnEndHoldAction = [&] { ++ends; };
  Time::SetScale(0);

  Touch(TouchDown, button);
  Wait(0.5f);
  Touch(TouchUp, button);
  Wait(0.5f);
  EXPECT_EQ(std::pair(presses, ends), std::pair(1, 0));

  presses = 0;
  Touch(TouchDown, button);
  Wait(1);
  // After 0.6 seconds, a held button is pressed in every second frame.
  EXPECT_NEAR(presses, 12, 1);
  presses = 0;
  button->Interactable = false;
  Wait(0.2f);
  EXPECT_TRUE(handler->IsHoldButton());
  Touch(TouchUp, button);
  Touch(TouchDown, button);
  Wait(1);
  EXPECT_FALSE(handler->IsHoldButton());
  Touch(TouchUp, button);
  EXPECT_EQ(std::pair(presses, ends), std::pair(0, 1));

  button->Interactable = true;
  Touch(TouchDown, button);
  Wait(1);
  made->Hide();
  EXPECT_FALSE(handler->IsHoldButton());
  EXPECT_EQ(ends, 2);
}

TEST_F(SmallWidgets, BoundedTextGrowsWithinItsWidthsAndThenDownwards) {
  const auto bubble = Make(R"({"name": "Bubble", "size": [400, 70], "children": [{"size": [200, 30], "Label": {},
      "LayoutElement": {}, "BoundedText": {"expandDirection": "Left", "rootRect": "Bubble"}}]})",
                           hud->object);
  const auto text = bubble->GetInChildren<BoundedText>();
  Rect& rect = *text->object->GetRect();
  const auto sizeFor = [&](const char* words) {
    text->Get<Label>()->SetText(words);
    text->Refresh();
    EXPECT_EQ(bubble->GetRect()->Height(), rect.Height() + 40);
    EXPECT_NEAR(rect.WorldArea().max.x, bubble->GetRect()->WorldArea().max.x, 0.001f);
    return rect.Size();
  };
  const Vec2 letter = sizeFor("a"), words = sizeFor("Hello, everybody");
  const Vec2 speech = sizeFor("Who comes along to the guild dungeon tonight at nine?");
  EXPECT_EQ(letter.x, 100);
  EXPECT_TRUE(words.x > 100 && words.x < 300);
  EXPECT_EQ(words.y, letter.y);
  EXPECT_EQ(speech.x, 300);
  EXPECT_GT(speech.y, 1.9f * letter.y);
}

TEST_F(SmallWidgets, ALaserLightsACapsuleAroundItsBeamAlsoWhenMirrored) {
  const auto made = Make(R"({"at": [1, 1], "LineRenderer": {}, "Light": {}, "LaserLine": {}, "children": [
      {"name": "startParticles"}, {"name": "endParticles", "Particles": {"Rate": 20, "Endless": true, "Life": 0.1}}]})");
  LaserLine& laser = *made->Get<LaserLine>();
  const Light& light = *made->Get<Light>();
  const Particles& sparks = *made->GetInChildren<Particles>();
  Wait(0.3f);
  EXPECT_FALSE(light.IsEnabled() || made->Get<LineRenderer>()->IsEnabled() || sparks.IsPlaying());
  laser.SetEnable(true);
  EXPECT_TRUE(light.IsEnabled() && made->Get<LineRenderer>()->IsEnabled() && sparks.IsPlaying());

  const Vec2 start{1, 1}, end{4, 5}, along{0.6f, 0.8f};
  for (const float side : {1.0f, -1.0f}) {
    made->SetLocalScale({side, 1, 1});
    laser.SetPositions(start, end);
    EXPECT_LT(Distance(laser.endParticles->WorldPosition(), end), 0.001f);
    ASSERT_EQ(light.Shape.size(), 12u);
    for (int i = 0; i < 12; ++i) {
      const Vec2 out = made->ToWorld() * light.Shape[i] - (i < 6 ? start : end);
      EXPECT_NEAR(out.Length(), 0.5f, 0.001f);
      EXPECT_GT((out.x * along.x + out.y * along.y) * (i < 6 ? -1 : 1), -0.001f);
    }
  }
  const std::vector<Vec2> before = light.Shape;
  laser.SetPositions({}, {});
  EXPECT_EQ(light.Shape, before);
  EXPECT_LT(Distance(laser.endParticles->WorldPosition(), {}), 0.001f);
}

TEST(Bezier, GoesThroughThePointsWorkedOutByHand) {
  const Vec2 s{0, 0}, a{0, 8}, b{8, 8}, e{16, 0};
  EXPECT_EQ(Bezier::Bezier3(s, a, b, e, 0), s);
  EXPECT_EQ(Bezier::Bezier3(s, a, b, e, 0.5f), Vec2(5, 6));
  EXPECT_EQ(Bezier::Bezier3(s, a, b, e, 1), e);
  EXPECT_EQ(Bezier::Bezier2(s, b, e, 0.5f), Vec2(8, 4));
  Bezier curve{{1, 1}, {0, 8}, {-8, 8}, {17, 1}};
  EXPECT_EQ(curve.GetPointAtTime(0.5f), Vec3(6, 7));
  curve.p3.x += 2;
  EXPECT_EQ(curve.GetPointAtTime(0.5f), Vec3(7, 7));
}

TEST_F(SmallWidgets, CanvasesKeepTheSideThatSuitsTheScreen) {
  const auto dynamic = Make(R"({"Canvas": {}, "DynamicCanvasMatch": {}})")->Get<Canvas>();
  for (const auto& [height, followsHeight, startsWithHeight] :
       {std::tuple(1920.0f, true, false), {2400.0f, false, false}, {1560.0f, true, true}}) {
    Screen::SetSize({1080, height});
    const auto once = Make(R"({"Canvas": {}, "CanvasScalerByResolution": {}})")->Get<Canvas>();
    Step();
    EXPECT_EQ(dynamic->MatchesHeight(), followsHeight) << height;
    EXPECT_EQ(once->MatchesHeight(), startsWithHeight) << height;
  }
}

TEST_F(SmallWidgets, AScaledSpriteSpansTheCamerasWidth) {
  const auto made = Make(R"({"SpriteRenderer": "icon_box", "SpriteScaler": {}})");
  Wait(0.1f);
  EXPECT_NEAR(made->Get<SpriteRenderer>()->Bounds().Size().x, Camera::OfWorld()->View().Size().x, 0.001f);
}

TEST_F(SmallWidgets, FinishedEffectsGoBackToThePoolOrAreDestroyed) {
  // Its animation takes 0.8 s.
  const std::string effect = R"({"Skeleton": {"Data": "ui/banner", "Animation": "on", "Loop": false,
      "RestartOnShow": true}, )";
  const auto pooled = Source(effect + R"("SkeletonEffectRestore": {}})");
  const auto lasts = [&](Ref<Object> object) {
    const double start = Time::Now();
    while (object && object->IsShown() && Time::Now() < start + 5) Step();
    return Time::Now() - start;
  };
  const Ref<Object> first = PoolManager::Instance()->GetObject(pooled, nullptr);
  first->Get<SkeletonEffectRestore>()->SetRestoreAfterTime(1);
  EXPECT_NEAR(lasts(first), 1.8, 0.07);
  EXPECT_EQ(PoolManager::Instance()->GetObject(pooled, nullptr), first);
  EXPECT_NEAR(lasts(first), 0.8, 0.07);

  const std::pair<const char*, double> destroyed[] = {
      {R"("SkeletonFxDestroy": {}})", 0.8},
      {R"("SkeletonEffectRestore": {"restoreAfterComplete": false, "deactiveAfterTime": true, "deactiveTime": 1}})",
       1.8}};
  for (const auto& [component, seconds] : destroyed) {
    const Ref<Object> made = Make(effect + component);
    EXPECT_NEAR(lasts(made), seconds, 0.07);
    EXPECT_FALSE(made);
  }
}

TEST_F(SmallWidgets, SceneryFadesOnlyForThePlayersSide) {
  // Mirrored: its cloth hangs to the left of the pole.
  const auto banner = Make(R"({"Scenery": {"Stamps": [{"Sprite": "map_banner_red", "Places": [[0, 0, -0.64]]}]},
                              "ShilouetteObject": {}})");
  constexpr float Cloth = -0.7f, Away = 9;
  constexpr const char* Body = R"({"at": [9, 2], "CircleCollider": {"Layer": "Body", "Radius": 0.4}})";
  const auto walker = Make(Body), companion = Make(Body);
  const auto alphaAt = [&](float x) {
    walker->SetWorldPosition({x, 2});
    Wait(0.6f);
    return banner->Get<Scenery>()->Opacity;
  };
  EXPECT_EQ(alphaAt(Cloth), 1);
  alphaAt(Away);
  // Only the units' side matters here, so they stay disabled, and what they log is ignored.
  const Log::Capture quiet([](Log::Level, std::string_view) {});
  const auto unit = walker->Add<Player>();
  unit->SetEnabled(false);
  unit->IsEnemy = true;
  EXPECT_EQ(alphaAt(Cloth), 1);
  alphaAt(Away);
  unit->IsEnemy = false;
  EXPECT_FLOAT_EQ(alphaAt(Cloth), 0.2f);
  companion->Add<Player>()->SetEnabled(false);
  companion->SetWorldPosition({Cloth, 2});
  Wait(0.1f);
  EXPECT_FLOAT_EQ(alphaAt(Away), 0.2f);
  companion->Destroy();
  EXPECT_EQ(alphaAt(Away), 1);
}

TEST_F(SmallWidgets, ABareWindowClosesWithAClick) {
  const auto window = Make(R"({"use": "Block/Window", "PopupWindow": {}})", hud->object)->Get<PopupWindow>();
  window->BindUIEventListener();
  Tap(window->CloseBtn);
  EXPECT_FALSE(window->object->IsShown());
  EXPECT_EQ(SFXManager::Instance()->CountedPlays("ButtonClick"), 1);
}

TEST_F(SmallWidgets, ARotatorTurnsInGameTime) {
  const auto made = Make(R"({"ParticleRotator": {}})");
  const float before = made->LocalTurn();
  Time::SetScale(2);
  Wait(1);
  EXPECT_NEAR(made->LocalTurn() - before, 60, 1.1f);
}

TEST_F(SmallWidgets, ACameraIsGrayForAsLongAsItsEffectIsOn) {
  const auto made = Make(R"({"Camera": {}, "ApplyGrayscaleEffect": {"Gray": 0.75}})");
  EXPECT_EQ(made->Get<Camera>()->Saturation, 0.25f);
  made->Get<ApplyGrayscaleEffect>()->SetEnabled(false);
  Step();
  EXPECT_EQ(made->Get<Camera>()->Saturation, 1);
}

TEST_F(SmallWidgets, AStatRowShowsItsArrowOnlyWhenItCompares) {
  const auto row = Make(R"({"StatInfo": {}, "children": [{"name": "Stat", "Label": {}},
      {"name": "StatValue", "Label": {}}, {"name": "Arrow", "Image": {}}]})")
                       ->Get<StatInfo>();
  row->Initialize("Attack", 1200, false);
  EXPECT_EQ(row->Stat->Text() + row->StatValue->Text() + row->Arrow->Sprite->name, "Attack1.2Kui_stat_down_arrow");
  row->Initialize("Attack", 5);
  EXPECT_FALSE(row->Arrow->object->IsShown());
}

}  // namespace
}  // namespace kestrune
