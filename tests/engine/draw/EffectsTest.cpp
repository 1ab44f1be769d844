#include <gtest/gtest.h>

#include <algorithm>

#include "engine/draw/AutoEnd.h"
#include "engine/draw/Light.h"
#include "engine/draw/LineRenderer.h"
#include "engine/draw/Particles.h"
#include "engine/draw/Trail.h"
#include "engine/scene/World.h"
#include "engine/skeleton/Skeleton.h"

namespace kestrune {
namespace {

class EffectsTest : public testing::Test {
 protected:
  template <class T>
  static Ref<T> Make() {
    return Object::Make("effect")->Add<T>();
  }
  void Run(float seconds) {
    for (; seconds > 0.001f; seconds -= 0.02f) world.Step(0.02f);
  }
  // How many quads it has now, and the area that they cover.
  static std::size_t Draw(Drawable& drawable, Rectangle* area = nullptr) {
    Painter painter;
    drawable.Draw(painter);
    if (area) {
      *area = {{1e9f, 1e9f}, {-1e9f, -1e9f}};
      for (const Vertex& vertex : painter.Vertices()) {
        area->min = {std::min(area->min.x, vertex.position.x), std::min(area->min.y, vertex.position.y)};
        area->max = {std::max(area->max.x, vertex.position.x), std::max(area->max.y, vertex.position.y)};
      }
    }
    return painter.Vertices().size() / 4;
  }

  World world;
};

TEST_F(EffectsTest, ParticlesBeginLiveAndEndWhereverTheyAreSeen) {
  const Ref<Particles> particles = Make<Particles>();
  particles->Burst = 5;
  particles->Rate = 10;
  particles->Seconds = 1;
  particles->Life = 0.5f;
  particles->Play();
  EXPECT_EQ(Draw(*particles), 5u);
  Run(0.44f);
  EXPECT_EQ(Draw(*particles), 9u);
  Run(0.2f);
  EXPECT_EQ(Draw(*particles), 5u);
  // Particles that come and go while nobody looks are never made.
  Run(0.8f);
  EXPECT_EQ(Draw(*particles), 1u);
  EXPECT_TRUE(particles->IsPlaying());
  Run(0.1f);
  EXPECT_FALSE(particles->IsPlaying());
  EXPECT_EQ(Draw(*particles), 0u);
  particles->Endless = true;
  particles->Play();
  Run(100.04f);
  EXPECT_EQ(Draw(*particles), 5u);
  // They still come one by one when it has played for a month.
  particles->Delay = -2600000;
  particles->Play();
  Run(0.54f);
  for (int tenth = 0; tenth < 10; ++tenth) {
    Run(0.1f);
    EXPECT_EQ(Draw(*particles), 5u);
  }
  particles->Stop();
  Run(0.3f);
  EXPECT_TRUE(particles->IsPlaying());
  Run(0.22f);
  EXPECT_FALSE(particles->IsPlaying());
}

TEST_F(EffectsTest, ParticlesFlyAsTheirObjectIsTurnedAndScaled) {
  const Ref<Particles> particles = Make<Particles>();
  particles->Burst = 1;
  particles->Life = 10;
  particles->Size = 1;
  particles->Speed = 2;
  particles->Direction = 0;
  particles->Pull = {0, -1};
  particles->object->SetLocalScale({-2, 2, 1});
  particles->Play();
  Draw(*particles);
  // The particle does not follow its object.
  particles->object->SetLocalPosition({50, 0});
  Run(1);
  Rectangle area;
  Draw(*particles, &area);
  EXPECT_NEAR(area.Center().x, -4, 0.001f);
  EXPECT_NEAR(area.Center().y, -1, 0.001f);
  EXPECT_NEAR(area.Size().x, 2, 0.001f);
  EXPECT_TRUE(particles->Bounds().Contains(area.min));

  particles->object->Hide();
  particles->Follow = true;
  particles->object->Show();
  Draw(*particles);
  particles->object->SetLocalPosition({100, 0});
  Draw(*particles, &area);
  EXPECT_NEAR(area.max.x, 101, 0.001f);
}

TEST_F(EffectsTest, AnEffectEndsByItselfAndCanBeUsedAgain) {
  const Ref<Object> effect = Object::Make("effect"), child = Object::Make("sparks", effect.Get());
  const Ref<Particles> particles = child->Add<Particles>();
  particles->Burst = 3;
  particles->Life = 0.4f;
  particles->Play();
  effect->Add<AutoEnd>();
  for (int use = 0; use < 2; ++use) {
    Run(0.36f);
    EXPECT_TRUE(effect->IsShown());
    Run(0.08f);
    EXPECT_FALSE(effect->IsShown());
    effect->Show();
  }
  // An effect also waits for its animation. When its Seconds are set, only those count.
  const Ref<Skeleton> figure = child->Add<Skeleton>();
  figure->Loop = true;
  figure->Set("missing", true);
  Run(1);
  EXPECT_TRUE(effect->IsShown());
  effect->Hide();
  effect->Get<AutoEnd>()->Seconds = 0.2f;
  effect->Get<AutoEnd>()->Destroy = true;
  effect->Show();
  Run(0.24f);
  EXPECT_FALSE(effect);
}

TEST_F(EffectsTest, TrailsFollowForAWhile) {
  const Ref<Trail> trail = Make<Trail>();
  trail->Seconds = 0.1f;
  Rectangle area;
  EXPECT_EQ(Draw(*trail), 0u);
  for (int i = 1; i <= 10; ++i) {
    Run(0.02f);
    trail->object->SetLocalPosition({float(i), 0});
    Draw(*trail, &area);
  }
  EXPECT_NEAR(area.min.x, 5, 0.001f);
  EXPECT_NEAR(area.max.x, 10, 0.001f);
  trail->Clear();
  EXPECT_EQ(Draw(*trail), 0u);
  Run(0.2f);
  EXPECT_EQ(Draw(*trail), 0u) << "it stood still for longer than it lasts";
}

TEST_F(EffectsTest, LinesAndLightsReachAsFarAsTheySay) {
  const Ref<LineRenderer> line = Make<LineRenderer>();
  line->Points = {{0, 0}, {3, 0}, {3, 4}};
  line->Width = 1;
  line->object->SetLocalPosition({10, 0});
  const Ref<Light> light = Make<Light>();
  light->Shape = {{0, 0}, {4, 0}, {4, 4}, {0, 4}};
  light->Radius = 1;
  Rectangle area;
  EXPECT_EQ(Draw(*line, &area), 2u);
  EXPECT_NEAR(area.max.x, 13.5f, 0.001f);
  EXPECT_TRUE(line->Bounds().Contains(area.min) && line->Bounds().Contains(area.max));
  Draw(*light, &area);
  EXPECT_NEAR(area.max.x, 4.707f, 0.001f);
  EXPECT_TRUE(light->Bounds().Contains(area.min) && light->Bounds().Contains(area.max));
  // The light reaches as far at the sides of a long shape.
  light->Shape = {{0, 0}, {40, 0}, {40, 1}, {0, 1}};
  Draw(*light, &area);
  EXPECT_NEAR(area.max.y, 1.707f, 0.001f);
}

}  // namespace
}  // namespace kestrune
