#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TouchLock.h"
#include "engine/ui/Touches.h"
#include "engine/ui/WidgetGroup.h"
#include "tests/engine/ui/Screenful.h"

namespace kestrune {
namespace {

class TouchTest : public Screenful {
 protected:
  // A button that counts, with its calls by name.
  Ref<Button> Listen(const char* path) {
    const Ref<Button> button = canvas->Find(path)->Get<Button>();
    button->OnClick.AddForever([this, path] { clicks.emplace_back(path); });
    return button;
  }
  // So long that the next tap is no half of a double one.
  void Pause() {
    for (int i = 0; i < 8; ++i) world.Step(0.05f);
  }
  std::vector<std::string> clicks;
};

TEST_F(TouchTest, TheTopmostWidgetTakesTheTouch) {
  Fill(
      R"({"name":"Low","size":[200,100],"Image":"panel","Button":{},"children":[{"name":"Icon","size":[50,50],"Image":"lock"}]},
          {"name":"High","at":[80,0],"size":[100,100],"Image":"panel","Button":{}},
          {"name":"Cover","at":[0,300],"size":[100,100],"children":[
            {"name":"Covered","size":[100,100],"Button":{}},{"name":"Lock","size":[60,60],"Image":"lock"}]})");
  for (const char* name : {"Low", "High", "Covered"}) Listen(name);
  Tap({0, 0});
  Tap({60, 0});
  EXPECT_THAT(clicks, testing::ElementsAre("Low", "High"));
  // What lies over a button and is no part of it keeps the touch.
  Tap({0, 300});
  Tap({45, 300});
  EXPECT_THAT(clicks, testing::ElementsAre("Low", "High", "Covered"));
  Tap({300, 500});
  EXPECT_EQ(clicks.size(), 3u);
}

TEST_F(TouchTest, ASecondFingerCanBeShutOut) {
  Fill(R"({"name":"A","size":[200,100],"Button":{}})");
  Listen("A");
  Touches::ReadOneFingerOnly();
  Down(2, {300, 500});
  Tap({0, 0});
  EXPECT_THAT(clicks, testing::IsEmpty());
  Up(2, {300, 500});
  Tap({0, 0});
  EXPECT_THAT(clicks, testing::ElementsAre("A"));
}

TEST_F(TouchTest, ATapEndsWhereItBegan) {
  Fill(R"({"name":"A","size":[200,100],"Button":{}})");
  const Ref<Button> a = Listen("A");
  Touch({{0, 0}, {50, 20}});
  EXPECT_EQ(clicks.size(), 1u);
  Touch({{0, 0}, {0, 200}});
  Touch({{0, 200}, {0, 0}});
  EXPECT_EQ(clicks.size(), 1u);
  // Something covers it while the finger is down.
  Down(1, {0, 0});
  a->object->Hide();
  Up(1, {0, 0});
  EXPECT_EQ(clicks.size(), 1u);
  a->object->Show();
  a->Interactable = false;
  Tap({0, 0});
  EXPECT_EQ(clicks.size(), 1u);
  // Code presses it all the same.
  a->object->Hide();
  a->Press();
  EXPECT_EQ(clicks.size(), 2u);
}

TEST_F(TouchTest, TheSecondHalfOfADoubleTapPressesNothingElse) {
  Fill(R"({"name":"Below","size":[300,300],"Button":{}},{"name":"Above","size":[300,300],"Button":{}})");
  Listen("Below");
  const Ref<Button> above = Listen("Above");
  std::vector<int> runs;
  above->OnClick.AddForever([&] {
    runs.push_back(Touches::RunOfTaps());
    if (runs.size() % 2 == 0) above->object->Hide();
  });
  const struct {
    float pause;
    Vec2 place;
    bool pressesBelow;
  } cases[] = {{0.2f, {0, 0}, false}, {0.3f, {0, 0}, true}, {0, {29, 0}, false}, {0, {31, 0}, true}};
  for (const auto& [pause, place, pressesBelow] : cases) {
    SCOPED_TRACE(fmt::format("{} s, {} aside", pause, place.x));
    clicks.clear();
    runs.clear();
    above->object->Show();
    // The same button takes any number of quick taps.
    Tap({0, 0});
    Tap({0, 0});
    EXPECT_NE(runs.at(0), 0);
    EXPECT_EQ(runs.at(0), runs.at(1));
    for (float waited = 0; waited < pause; waited += 0.05f) world.Step(0.05f);
    Tap(place);
    EXPECT_EQ(clicks.size(), pressesBelow ? 3u : 2u);
    EXPECT_EQ(Touches::RunOfTaps(), 0);
    Pause();
  }
}

TEST_F(TouchTest, FingersWorkSideBySide) {
  Fill(
      R"({"name":"A","at":[-200,0],"size":[100,100],"Button":{}},{"name":"B","at":[200,0],"size":[100,100],"Button":{}})");
  Listen("A");
  Listen("B");
  Down(1, {-200, 0});
  Down(2, {200, 0});
  Up(2, {200, 0});
  EXPECT_THAT(clicks, testing::ElementsAre("B"));
  Up(1, {-200, 0});
  EXPECT_THAT(clicks, testing::ElementsAre("B", "A"));
}

TEST_F(TouchTest, GroupsSwitchOffOrLetThrough) {
  Fill(R"({"name":"Below","size":[300,300],"Button":{}},
          {"name":"Group","size":[100,100],"WidgetGroup":{},"children":[{"name":"Above","size":[100,100],"Button":{}}]})");
  Listen("Below");
  Listen("Above");
  const Ref<WidgetGroup> group = canvas->Find("Group")->Get<WidgetGroup>();
  group->Interactable = false;
  Tap({0, 0});
  EXPECT_TRUE(clicks.empty());
  group->BlocksTouches = false;
  Tap({0, 0});
  EXPECT_THAT(clicks, testing::ElementsAre("Below"));
  group->Interactable = group->BlocksTouches = true;
  Pause();
  {
    const TouchLock lock;
    Tap({0, 0});
    EXPECT_EQ(clicks.size(), 1u);
    group->IgnoresLocks = true;
    Tap({0, 0});
    Tap({120, 0});
  }
  EXPECT_THAT(clicks, testing::ElementsAre("Below", "Above"));
}

TEST_F(TouchTest, ADragScrollsAndPressesNothing) {
  Fill(R"({"name":"List","size":[300,400],"Mask":{},"ScrollView":{},"children":[
            {"name":"Content","size":[300,0],"anchor":"top","pivot":"top","ColumnLayout":{},"ContentFit":{"Height":true},
             "children":[{"name":"Row","repeat":20,"size":[300,50],"Button":{}}]}]})");
  Listen("Row0");
  const Ref<ScrollView> list = canvas->Find("List")->Get<ScrollView>();
  EXPECT_EQ(list->HiddenSize(), Vec2(0, 600));
  EXPECT_FLOAT_EQ(list->VerticalPosition(), 1);
  Down(1, {0, 180});
  MoveTo(1, {0, 230});
  MoveTo(1, {0, 330});
  EXPECT_NEAR(list->Offset().y, 100, 1);
  Up(1, {0, 330});
  EXPECT_TRUE(clicks.empty());
  const float before = list->Offset().y;
  world.Step(0.02f);
  EXPECT_GT(list->Offset().y, before) << "a thrown list glides on";
  list->SetVerticalPosition(0);
  EXPECT_FLOAT_EQ(list->Offset().y, 600);
  // Beyond its end it gives way, and comes back.
  Down(1, {0, 0});
  for (int y = 20; y <= 200; y += 20) MoveTo(1, {0, float(y)});
  EXPECT_GT(list->Offset().y, 640);
  EXPECT_LT(list->Offset().y, 740);
  Up(1, {0, 200});
  for (int i = 0; i < 90; ++i) world.Step(0.016f);
  EXPECT_NEAR(list->Offset().y, 600, 0.6f);
  // Rows go: the rest stays in sight.
  for (int i = 5; i < 20; ++i) canvas->Find("Row" + std::to_string(i))->Hide();
  world.Step(0.016f);
  EXPECT_FLOAT_EQ(list->Offset().y, 0);
}

}  // namespace
}  // namespace kestrune
