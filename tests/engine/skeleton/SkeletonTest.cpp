#include <fmt/format.h>
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/base/Tasks.h"
#include "engine/draw/Atlas.h"
#include "engine/scene/ContentFiles.h"
#include "engine/scene/World.h"
#include "engine/skeleton/GhostTrail.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/SkinComposer.h"

namespace kestrune {
namespace {

constexpr std::string_view Puppet = R"({
  "defaults": {"hit": 0.3},
  "bones": {
    "root": {},
    "arm": {"at": [0, 64]},
    "hand": {"in": "arm", "at": [64, 0]}
  },
  "slots": {
    "arm": {"sprite": "icon_ruby"},
    "hand": {"sprite": "", "at": [10, 0]}
  },
  "skins": {"rich": {"hand": "icon_coin"}},
  "animations": {
    "idle": {"seconds": 1, "loop": true, "events": "0.5 half", "arm": {"turn": "wave 10"}},
    "attack": {"seconds": 0.5, "events": "0 swing, ${hit} hit", "arm": {"turn": "0 0, 0.3 90 Linear, 0.5 0"}},
    "quick": {"like": "attack", "speed": 2},
    "still": {"arm": {"turn": 45}}
  }
})";

class SkeletonTest : public testing::Test {
 protected:
  SkeletonTest() {
    ContentFiles::Put("skeletons/test/puppet.json", std::string(Puppet));
    ContentFiles::Put("skeletons/test/early.json", R"({"use": "test/puppet", "with": {"hit": 0.1},
      "bones": {"hand": {"at": [32, 0]}}, "slots": {"shield": {"bone": "hand", "sprite": "icon_ruby", "behind": "arm"}}})");
    anim->SetData(SkeletonData::Find("test/puppet"));
  }
  ~SkeletonTest() override { ContentFiles::RemovePut(); }

  void Run(float seconds) {
    for (int i = 0; i < int(seconds * 20 + 0.5f); ++i) {
      // Animations are worked out in the background.
      Tasks::WaitForWorkers();
      world.Step(0.05f);
    }
  }
  std::function<void(std::string_view)> Note(std::string word) {
    return [this, word](std::string_view key) { trace += word + (key.empty() ? "" : ":") + std::string(key) + " "; };
  }
  PlayedAnimation Watch(PlayedAnimation play, const std::string& name) {
    return play.OnStart(Note(name + " starts"))
        .OnEvent(Note(name))
        .OnInterrupt(Note(name + " interrupted"))
        .OnEnd(Note(name + " ends"))
        .OnComplete(Note(name + " complete"));
  }
  std::string Taken() { return std::exchange(trace, {}); }

  World world;
  std::string trace;
  Ref<Object> object = Object::Make("puppet");
  Ref<Skeleton> anim = object->Add<Skeleton>();
};

TEST_F(SkeletonTest, AShiningFigureIsDrawnOnceMoreAsLight) {
  Painter plain, shining;
  anim->Draw(plain);
  anim->Emission = {1, 0, 0, 1};
  anim->Draw(shining);
  ASSERT_EQ(shining.Vertices().size(), plain.Vertices().size() * 2);
  EXPECT_EQ(shining.Vertices().front().glow, 0);
  EXPECT_EQ(shining.Vertices().back().glow, 255);
  EXPECT_EQ(shining.Vertices().back().color, anim->Emission.Packed());
}

TEST_F(SkeletonTest, MakesItsCallsInOrderAndKeepsAFinishedAnimation) {
  Watch(anim->Set("attack"), "A");
  EXPECT_EQ(Taken(), "A starts ");
  Run(0.3f);
  EXPECT_EQ(Taken(), "A:swing A:hit ");
  Run(0.5f);
  EXPECT_EQ(Taken(), "A complete ");
  EXPECT_EQ(anim->Current(), "attack");
  Watch(anim->Set("idle", true), "B");
  EXPECT_EQ(Taken(), "A interrupted A ends B starts ");
  Run(2.2f);
  EXPECT_EQ(Taken(), "B:half B complete B:half B complete ");
  anim->Clear();
  EXPECT_EQ(Taken(), "B ends ");
  EXPECT_EQ(anim->Current(), "");
}

TEST_F(SkeletonTest, QueuedAnimationsFollowAtTheEndOfARunningPass) {
  Watch(anim->Set("idle", true), "A");
  Run(0.2f);
  Watch(anim->Queue("attack"), "B");
  Watch(anim->Queue("idle", true), "C");
  Taken();
  Run(1);
  EXPECT_EQ(Taken(), "A:half A complete A interrupted B starts A ends B:swing ");
  Run(0.4f);
  EXPECT_EQ(Taken(), "B:hit B complete B interrupted C starts B ends ");
  anim->Queue("attack");
  anim->Set("still");
  Run(2);
  EXPECT_EQ(anim->Current(), "still");
}

TEST_F(SkeletonTest, AMissingAnimationIsLoggedOnceAndStillCompletes) {
  int errors = 0;
  const Log::Capture capture([&](Log::Level, std::string_view) { ++errors; });
  for (int i = 0; i < 2; ++i) {
    Watch(anim->Set("flourish", i == 1), "A");
    Run(0.2f);
    EXPECT_EQ(Taken(), i == 0 ? "A starts A complete " : "A interrupted A ends A starts A complete ");
  }
  EXPECT_FALSE(anim->Has("flourish"));
  EXPECT_EQ(errors, 1);
}

TEST_F(SkeletonTest, CallsMayReplaceHideAndDestroy) {
  anim->Set("attack")
      .OnEvent([&](std::string_view) { anim->Set("quick").OnComplete(Note("quick")); })
      .OnEvent(Note("no"));
  Run(0.5f);
  EXPECT_EQ(Taken(), "no:swing quick ");

  Watch(anim->Set("attack").OnEvent([&](std::string_view key) { object->SetShown(key != "swing"); }), "A");
  Taken();
  Run(1);
  EXPECT_EQ(Taken(), "A:swing ");
  object->Show();
  Run(0.5f);
  EXPECT_EQ(Taken(), "A:hit A complete ");

  anim->Set("attack").OnComplete([&] { object->Destroy(); });
  Run(1);
  EXPECT_FALSE(anim);
}

TEST_F(SkeletonTest, FollowsItsOwnTimeScaleAndRealTimeIfAsked) {
  const auto completes = [&](float seconds) {
    anim->Set("attack").OnComplete(Note("complete"));
    Run(seconds);
    return Taken() == "complete ";
  };
  anim->TimeScale = 0.5f;
  EXPECT_FALSE(completes(0.8f));
  EXPECT_TRUE(completes(1.1f));
  anim->TimeScale = 1;
  Time::SetScale(0);
  EXPECT_FALSE(completes(1));
  anim->RealTime = true;
  EXPECT_TRUE(completes(0.6f));
  Time::SetScale(1);
}

TEST_F(SkeletonTest, PlaysThroughSeveralPassesInOneLongFrame) {
  Watch(anim->Set("idle", true), "A");
  anim->TimeScale = 25;
  Taken();
  world.Step(0.1f);
  EXPECT_EQ(Taken(), "A:half A complete A:half A complete A:half ");
}

TEST_F(SkeletonTest, MovesItsBones) {
  anim->Set("attack");
  EXPECT_EQ(anim->BonePlace("hand"), (Vec2{1, 1}));
  Run(0.3f);
  EXPECT_LT(Distance(anim->BonePlace("hand"), {0, 2}), 0.01f);
  object->SetLocalScale({-1, 1, 1});
  anim->Set("still");
  anim->Clear();
  EXPECT_LT(Distance(anim->BonePlace("hand"), {-std::sqrt(0.5f), 1 + std::sqrt(0.5f)}), 0.01f);
  anim->ToRest();
  EXPECT_EQ(anim->BonePlace("hand"), (Vec2{-1, 1}));
}

// A body on a bent leg that stands on its foot, and a tail of two loose bones.
constexpr std::string_view Walker = R"({
  "bones": {
    "root": {},
    "foot": {},
    "hip": {"at": [0, 128]},
    "leg": {"in": "hip", "reach": "foot"},
    "knee": {"in": "leg", "at": [16, -64]},
    "sole": {"in": "knee", "at": [-16, -64]},
    "tail": {"in": "hip", "loose": 2, "tip": [-64, 0]},
    "end": {"in": "tail", "at": [-64, 0]}
  },
  "slots": {"mood0": {"bone": "hip", "sprite": "icon_ruby"}, "mood1": {"bone": "hip", "sprite": "icon_coin", "alpha": 0}},
  "poses": {"low": {"hip": [32, -64], "show": "mood1"}, "lower": {"like": "low", "hip": [32, -96], "foot": [16, 0]}},
  "animations": {
    "duck": {"seconds": 1, "poses": "0 rest, .4 low, .6 lower OutQuad, 1 lower"},
    "sway": {"seconds": 1, "loop": true, "hip": {"y": "wave 40"}},
    "march": {"seconds": 1, "loop": true, "foot": {"x": "0 0, .5 64"}, "hip": "foot .5"}
  }
})";

TEST_F(SkeletonTest, LimbsBendToTheirGoalInEachPose) {
  ContentFiles::Put("skeletons/test/walker.json", std::string(Walker));
  anim->SetData(SkeletonData::Find("test/walker"));
  anim->Set("duck");
  for (const Vec2 hip : {Vec2{0, 2}, Vec2{0.5f, 1}, Vec2{0.5f, 0.5f}}) {
    EXPECT_LT(Distance(anim->BonePlace("hip"), hip), 0.01f);
    EXPECT_LT(Distance(anim->BonePlace("sole"), anim->BonePlace("foot")), 0.01f);
    EXPECT_GT(anim->BonePlace("knee").x, (hip.x + anim->BonePlace("foot").x) / 2);
    Run(hip.y == 2 ? 0.4f : 0.6f);
  }
  EXPECT_LT(Distance(anim->BonePlace("foot"), {0.25f, 0}), 0.01f);
  anim->Set("march", true);
  Run(0.5f);
  EXPECT_LT(Distance(anim->BonePlace("foot"), {1, 0}), 0.01f);
  EXPECT_LT(Distance(anim->BonePlace("hip"), {0, 2}), 0.01f);
}

TEST_F(SkeletonTest, ASpriteOfAPoseShowsAsSoonAsTheMoveToItBegins) {
  ContentFiles::Put("skeletons/test/walker.json", std::string(Walker));
  anim->SetData(SkeletonData::Find("test/walker"));
  const auto looks = [&] {
    Painter painter;
    anim->Draw(painter);
    return std::pair(painter.Vertices().size(), painter.Vertices().at(0).uv);
  };
  const auto before = looks();
  anim->Set("duck");
  const auto after = looks();
  EXPECT_EQ(after.first, before.first);
  EXPECT_FALSE(after.second == before.second);
}

TEST_F(SkeletonTest, LoosePartsSwingBehindAndCloseTheirLoop) {
  ContentFiles::Put("skeletons/test/walker.json", std::string(Walker));
  anim->SetData(SkeletonData::Find("test/walker"));
  const auto hang = [&] { return anim->BonePlace("end").y - anim->BonePlace("tail").y; };
  EXPECT_NEAR(hang(), 0, 0.001f);
  anim->Set("sway", true);
  EXPECT_NEAR(hang(), 0, 0.02f) << "still, until the swing is worked out";
  Run(1);
  const float start = hang();
  float least = start, most = start;
  for (int i = 0; i < 20; ++i) {
    Run(0.05f);
    least = std::min(least, hang());
    most = std::max(most, hang());
  }
  EXPECT_NEAR(hang(), start, 0.02f);
  EXPECT_GT(most - least, 0.05f);
}

TEST_F(SkeletonTest, WearsSkinsAndSpritesOfAnySize) {
  const auto corners = [&](std::uint32_t from) {
    Painter painter;
    anim->Draw(painter);
    std::vector<Vec2> places;
    for (std::size_t i = from; i < painter.Vertices().size(); ++i) places.push_back(painter.Vertices()[i].position);
    return places;
  };
  EXPECT_EQ(corners(0).size(), 4u);
  anim->SetSkin("rich");
  const auto coin = corners(4);
  ASSERT_EQ(coin.size(), 4u);

  SkinComposer composer(anim->Data);
  const Ref<Sprite> button = Sprite::Find("ui_cha_red_btn");
  EXPECT_TRUE(composer.Put("hand", button));
  EXPECT_FALSE(composer.Put("tail", button));
  EXPECT_FALSE(composer.Put("arm", {}));
  composer.ShowOn(*anim);
  const auto worn = corners(4);
  ASSERT_EQ(worn.size(), 4u);
  // The button hangs from the same place as the coin.
  const Vec2 size = worn[3] - worn[0];
  EXPECT_LT(Distance(size, button->size / 64), 0.01f);
  EXPECT_LT(Distance((worn[0] + worn[3]) / 2, (coin[0] + coin[3]) / 2), 0.01f);
  anim->SetSkin("");
  EXPECT_EQ(corners(0).size(), 4u);
}

TEST_F(SkeletonTest, ColourOverlayAndDissolveReachTheVertices) {
  Painter painter;
  anim->Color = {1, 0, 0, 0.5f};
  anim->Overlay = {0, 0, 0, 0.98f};
  anim->Dissolve = 0.25f;
  anim->Draw(painter);
  const Vertex vertex = painter.Vertices().at(0);
  EXPECT_EQ(vertex.color, (Color{1, 0, 0, 0.5f}).Packed());
  EXPECT_EQ(vertex.overlay, (Color{0, 0, 0, 0.98f}).Packed());
  EXPECT_EQ(vertex.dissolve, 0.25f);
  anim->Dissolve = 1;
  painter.Clear();
  anim->Draw(painter);
  EXPECT_TRUE(painter.Vertices().empty());
}

TEST_F(SkeletonTest, GhostsFollowAndFade) {
  const Ref<GhostTrail> trail = object->Add<GhostTrail>();
  trail->Interval = 0.05f;
  trail->MaxCount = 4;
  const auto drawn = [&] {
    Painter painter;
    anim->Draw(painter);
    return painter.Vertices().size() / 4;
  };
  for (int i = 0; i < 8; ++i) {
    world.Step(0.05f);
    EXPECT_LE(drawn(), 5u);
  }
  EXPECT_GE(drawn(), 4u);
  trail->SetEnabled(false);
  EXPECT_EQ(drawn(), 1u);
}

TEST_F(SkeletonTest, FilesBuildOnOthersWithParameters) {
  anim->SetData(SkeletonData::Find("test/early"));
  EXPECT_EQ(anim->Data->slots.at(0).name, "shield");
  EXPECT_EQ(anim->BonePlace("hand"), (Vec2{0.5f, 1}));
  anim->Set("attack").OnEvent(Note(""));
  Run(0.1f);
  EXPECT_EQ(Taken(), ":swing :hit ");
}

TEST_F(SkeletonTest, SmallFiguresStandTogetherInOneFile) {
  ContentFiles::Put("skeletons/figures.json",
                    R"({"test/rich": {"use": "test/puppet", "slots": {"hand": {"sprite": "icon_coin"}}}})");
  EXPECT_TRUE(SkeletonData::Find("test/rich")->defaultSkin.at(1)->sprite);
}

TEST_F(SkeletonTest, ReportsWhatIsWrongWithAFile) {
  const std::pair<const char*, const char*> cases[] = {
      {R"({"bones": {"root": {}, "arm": {"in": "leg"}}})", "there is no bone \"leg\""},
      {R"({"bones": {"root": {}}, "animations": {"a": {"seconds": 1, "root": {"turn": "0 1, 0 2"}}}})",
       "a: the turn of root cannot be read"},
      {R"({"bones": {"root": {}}, "animations": {"a": {"seconds": 1, "events": "2 late"}}})",
       "a has an event at no time of its own"},
      {R"({"bones": {"root": {"size": 3}}})", "the bone root has an unknown member \"size\""},
      {R"({"bones": {"root": {}}, "animations": {"a": {"seconds": 1, "poses": "0 up"}}})", "there is no pose \"up\""},
      {R"({"use": "test/wrong"})", "skeletons/test/wrong.json uses itself"},
      {R"({"bones": )", ""},
  };
  for (const auto& [text, error] : cases) {
    ContentFiles::Put("skeletons/test/wrong.json", text);
    const auto errors = SkeletonData::Check("test/wrong");
    ASSERT_FALSE(errors.empty()) << text;
    if (*error) EXPECT_EQ(errors.front(), error);
  }
}

TEST(MotionTest, GoesSmoothlyThroughItsKeys) {
  struct Case {
    const char* text;
    bool loop;
    float time, value;
  };
  const Case cases[] = {
      {"0 0, .5 10, 1 0", false, 0.25f, 5},
      {"0 0, .5 10, 1 20", false, 0.5f, 10},
      {"0 2, .5 10 hold", false, 0.49f, 2},
      {"0 0, .5 10 InQuad", false, 0.25f, 2.5f},
      {".2 4, .6 8", false, 0, 4},
      {"0 0, .5 10", true, 0.75f, 5},
      {"wave 4 2 .125", false, 0, 4 * std::sqrt(0.5f)},
      {"3 + wave 4 1", false, 0.25f, 7},
      {"-7.5", true, 0.3f, -7.5f},
  };
  for (const Case& motion : cases)
    EXPECT_NEAR(Motion::Parse(motion.text)->At(motion.time, 1, motion.loop), motion.value, 0.001f) << motion.text;
  for (const char* wrong : {"", "0 a", "0 1 Sideways", "0 1 2", "wave", "0 1, 0 2", "1 + 2"})
    EXPECT_FALSE(Motion::Parse(wrong)) << wrong;
}

TEST_F(SkeletonTest, FilesReadAheadAreReadyAndAMissingOneIsReportedOnce) {
  int errors = 0;
  const Log::Capture capture([&](Log::Level, std::string_view) { ++errors; });
  for (const char* name : {"ahead", "hasty"})
    ContentFiles::Put(fmt::format("skeletons/test/{}.json", name), std::string(Puppet));
  for (const char* name : {"test/ahead", "test/hasty", "test/nowhere"}) SkeletonData::ReadAhead(name);
  const Ref<SkeletonData> hasty = SkeletonData::Find("test/hasty");
  ASSERT_TRUE(hasty);
  Tasks::WaitForWorkers();
  world.Step(0);
  EXPECT_EQ(SkeletonData::Find("test/hasty"), hasty);
  ContentFiles::RemovePut();
  ASSERT_TRUE(SkeletonData::Find("test/ahead"));
  EXPECT_EQ(SkeletonData::Find("test/ahead")->bones.size(), 3u);
  EXPECT_FALSE(SkeletonData::Find("test/nowhere"));
  EXPECT_EQ(errors, 1);
}

}  // namespace
}  // namespace kestrune
