#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TouchLock.h"
#include "engine/ui/Touches.h"
#include "engine/ui/WidgetGroup.h"
#include "tests/engine/ui/Screenful.h"

namespace kestrune {
namespace {

class TouchTest : public Screenful {
 protected:
  // The button at this path. Its presses are noted in `clicks`.
  Ref<Button> Listen(const char* path) {
    const Ref<Button> button = canvas->Find(path)->Get<Button>();
    button->OnClick.AddForever([this, path] { clicks.emplace_back(path); });
    return button;
  }
  // Waits so long that the next tap is not the second half of a double tap.
  void Pause(float seconds = 0.4f) {
    for (float waited = 0; waited < seconds; waited += 0.05f) world.Step(0.05f);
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

TEST_F(TouchTest, AfterALossOfTouchesEachBeginsAnew) {
  Fill(R"({"name":"A","size":[200,100],"Button":{}},{"name":"B","at":[0,300],"size":[200,100],"Button":{}})");
  Listen("A");
  Listen("B");
  Down(1, {0, 0});
  Down(2, {0, 300});
  Add(InputEvent::Kind::TouchLost, 0, {});
  EXPECT_THAT(Touches::All(), testing::IsEmpty());
  Touches::ReadOneFingerOnly();
  // The release of the first finger still arrives, that of the second never does.
  Up(1, {0, 0});
  EXPECT_THAT(clicks, testing::IsEmpty());
  Down(3, {0, 300});
  Up(3, {0, 300});
  EXPECT_THAT(clicks, testing::ElementsAre("B"));
}

TEST_F(TouchTest, ATapEndsWhereItBegan) {
  Fill(R"({"name":"A","size":[200,100],"Button":{}})");
  const Ref<Button> a = Listen("A");
  Touch({{0, 0}, {50, 20}});
  EXPECT_EQ(clicks.size(), 1u);
  Touch({{0, 0}, {0, 200}});
  Touch({{0, 200}, {0, 0}});
  EXPECT_EQ(clicks.size(), 1u);
  // The button is hidden while the finger is down.
  Down(1, {0, 0});
  a->object->Hide();
  Up(1, {0, 0});
  EXPECT_EQ(clicks.size(), 1u);
  a->object->Show();
  a->Interactable = false;
  Tap({0, 0});
  EXPECT_EQ(clicks.size(), 1u);
  // Code can press the button even while it is disabled and hidden.
  a->object->Hide();
  a->Press();
  EXPECT_EQ(clicks.size(), 2u);
}

TEST_F(TouchTest, AHastyTapPressesNothingThatHasJustComeUnderTheFinger) {
  Fill(R"({"name":"Below","size":[300,300],"Button":{}},{"name":"Above","size":[300,300],"Button":{}})");
  Listen("Below");
  const Ref<Button> above = Listen("Above");
  above->OnClick.AddForever([&] { above->object->SetShown(clicks.size() < 2); });
  const struct {
    std::vector<float> pauses;
    float aside;
    bool pressesBelow;
  } cases[] = {{{0.25f}, 0, false},
               {{0.3f}, 0, true},
               {{0.25f, 0.25f, 0.25f, 0.25f}, 0, false},
               {{0.25f, 0.25f, 0.25f, 0.3f}, 0, true},
               {{0}, 99, false},
               {{0}, 101, true}};
  for (const auto& [pauses, aside, pressesBelow] : cases) {
    SCOPED_TRACE(fmt::format("{} taps, the last after {} s, {} aside", pauses.size(), pauses.back(), aside));
    clicks.clear();
    above->object->Show();
    // What stays where it is takes any number of quick taps.
    Tap({0, 0});
    Tap({0, 0});
    for (const float pause : pauses) {
      Pause(pause);
      Tap({aside, 0});
    }
    EXPECT_EQ(clicks.size(), pressesBelow ? 3u : 2u);
    Pause();
  }
}

TEST_F(TouchTest, TapsAndDragsHaveTheSameLimitsOnAWideScreen) {
  Screen::SetSize({2560, 1280});
  Fill(
      R"({"name":"A","at":[-100,0],"size":[100,100],"Button":{}},{"name":"List","at":[100,0],"size":[100,100],"shown":false,
            "ScrollView":{},"children":[{"name":"Content","size":[100,500],"Button":{}}]})");
  canvas->Get<Canvas>()->SetMatchesHeight(true);
  Listen("A")->OnClick.AddForever([this] { canvas->Find("List")->Show(); });
  Listen("List/Content");
  Tap({-100, 0});
  Tap({100, 0});
  Touch({{100, 0}, {100, 20}});
  EXPECT_THAT(clicks, testing::ElementsAre("A", "List/Content"));
}

TEST_F(TouchTest, AHastyTapPressesANeighbourWhileNothingHasChanged) {
  Fill(R"({"name":"A","at":[-30,0],"size":[60,60],"Button":{}},{"name":"B","at":[30,0],"size":[60,60],"Button":{}})");
  Listen("A");
  Listen("B");
  for (const float x : {-30, 30, -30}) Tap({x, 0});
  EXPECT_THAT(clicks, testing::ElementsAre("A", "B", "A"));
  // The buttons stay where they are, but get another meaning.
  Touches::AwaitPause();
  Tap({-30, 0});
  Tap({30, 0});
  EXPECT_EQ(clicks.size(), 3u);
  Pause();
  Tap({-30, 0});
  EXPECT_EQ(clicks.size(), 4u);
}

TEST_F(TouchTest, ASecondFingerPressesNoButtonWhoseMeaningTheFirstHasChanged) {
  Fill(R"({"name":"Buy","size":[200,100],"Button":{}})");
  Listen("Buy")->OnClick.AddForever([] { Touches::AwaitPause(); });
  Down(1, {-50, 0});
  Down(2, {50, 0});
  Up(1, {-50, 0});
  Up(2, {50, 0});
  EXPECT_EQ(clicks.size(), 1u);
}

TEST_F(TouchTest, AButtonThatAppearsAfterATapCanAskForALongerPause) {
  Fill(R"({"name":"Raise","size":[400,60],"Button":{}},{"name":"Skip","size":[400,60],"shown":false,"Button":{}})");
  const Ref<Object> skip = canvas->Find("Skip");
  Listen("Raise")->OnClick.AddForever([&] {
    Touches::AwaitPause(RecentTaps::TimeToRead);
    skip->Show();
  });
  Listen("Skip");
  const struct {
    float rest, aside;
    bool presses;
  } cases[] = {{0.7f, 0, false}, {0.8f, 0, true}, {0.35f, 99, false}, {0, 101, true}};
  for (const auto& [rest, aside, presses] : cases) {
    SCOPED_TRACE(fmt::format("after {} s, {} aside", rest, aside));
    skip->Hide();
    Pause(2);
    Tap({0, 0});
    Pause(rest);
    Tap({aside, 0});
    EXPECT_EQ(clicks.back(), presses ? "Skip" : "Raise");
  }
  // A hand that holds something down when the new button comes must rest for as long afterwards.
  skip->Hide();
  Pause(2);
  Down(1, {0, 0});
  Pause(2);
  canvas->Find("Raise")->Get<Button>()->Press();
  Up(1, {0, 0});
  Pause();
  Tap({0, 0});
  EXPECT_EQ(clicks.back(), "Raise");
}

TEST_F(TouchTest, AHastyTapPressesNoNeighbourThatHasJustAppeared) {
  Fill(
      R"({"name":"A","at":[-30,0],"size":[60,60],"Button":{}},{"name":"B","at":[30,0],"size":[60,60],"shown":false,"Button":{}})");
  const Ref<Button> a = Listen("A");
  Listen("B");
  a->OnClick.AddForever([&] { canvas->Find("B")->Show(); });
  for (const float x : {-30, 30, -30, 30}) Tap({x, 0});
  EXPECT_THAT(clicks, testing::ElementsAre("A", "A"));
  Pause();
  Tap({30, 0});
  EXPECT_EQ(clicks.back(), "B");
}

TEST_F(TouchTest, WhoeverScrollsMayTapAtOnceOnWhatComes) {
  Fill(R"({"name":"List","size":[300,400],"ScrollView":{},"children":[{"name":"Content","size":[300,800],"children":[
            {"name":"Low","at":[0,-100],"size":[300,100],"Button":{}},{"name":"High","size":[300,100],"Button":{}}]}]})");
  Listen("List/Content/Low");
  Listen("List/Content/High");
  Tap({0, 0});
  Down(1, {0, -100});
  for (const float y : {-80, 20}) MoveTo(1, {0, y});
  // The finger rests, so that the list is not thrown.
  Pause(0.2f);
  Up(1, {0, 20});
  Tap({0, 0});
  EXPECT_THAT(clicks, testing::ElementsAre("List/Content/High", "List/Content/Low"));
}

TEST_F(TouchTest, WhoeverHasPressedWhatHasJustAppearedMayTapOn) {
  Fill(R"({"name":"Open","at":[-200,0],"size":[60,60],"Button":{}},
          {"name":"New","at":[200,0],"size":[60,60],"shown":false,"children":[
            {"name":"Raise","size":[60,60],"Button":{}},{"name":"Next","at":[60,0],"size":[60,60],"Button":{}}]})");
  Listen("Open")->OnClick.AddForever([&] { canvas->Find("New")->Show(); });
  Listen("New/Raise");
  Listen("New/Next");
  for (const float x : {-200, 200, 200, 260, 200}) Tap({x, 0});
  EXPECT_THAT(clicks, testing::ElementsAre("Open", "New/Raise", "New/Raise", "New/Next", "New/Raise"));
}

TEST_F(TouchTest, EveryTapSinceAPauseCanHoldBackAHastyOne) {
  Fill(R"({"name":"Below","size":[300,300],"Button":{}},{"name":"Above","size":[300,300],"children":[
            {"name":"Choice","size":[60,60],"Button":{}},{"name":"Exit","at":[60,0],"size":[60,60],"Button":{}}]})");
  Listen("Below");
  Listen("Above/Choice");
  Listen("Above/Exit")->OnClick.AddForever([this] { canvas->Find("Above")->Hide(); });
  // The last tap is far from the second, but not from the first.
  for (const float x : {0, 60, -60}) Tap({x, 0});
  EXPECT_THAT(clicks, testing::ElementsAre("Above/Choice", "Above/Exit"));
}

TEST_F(TouchTest, ATapBeforeAPauseHoldsBackNoLaterOne) {
  Fill(R"({"name":"Below","size":[300,300],"Button":{}},{"name":"Above","size":[300,300],"children":[
            {"name":"Choice","at":[-100,0],"size":[60,60],"Button":{}},{"name":"Exit","at":[100,0],"size":[60,60],"Button":{}}]})");
  Listen("Below");
  Listen("Above/Choice");
  Listen("Above/Exit")->OnClick.AddForever([this] { canvas->Find("Above")->Hide(); });
  for (const bool rests : {false, true}) {
    canvas->Find("Above")->Show();
    Pause();
    Tap({-100, 0});
    if (rests) Pause();
    Tap({100, 0});
    Tap({-100, 0});
    EXPECT_EQ(clicks.back(), rests ? "Below" : "Above/Exit");
  }
}

TEST_F(TouchTest, AHastyTapPressesNoButtonThatHasGoneAndComeBack) {
  Fill(R"({"name":"Toggle","size":[200,60],"Button":{}},{"name":"Buy","at":[0,60],"size":[200,60],"Button":{}})");
  const Ref<Object> buy = canvas->Find("Buy");
  Listen("Toggle");
  Listen("Buy");
  Pause();
  Tap({0, 0});
  buy->Hide();
  // This tap is too far from the one on Buy to hold it back, but the first is near enough.
  Tap({90, -20});
  buy->Show();
  Tap({-60, 60});
  EXPECT_THAT(clicks, testing::ElementsAre("Toggle", "Toggle"));
}

TEST_F(TouchTest, WhoeverTapsOnInHasteLeavesAtOnceAndPaysOnlyIfHeInsists) {
  Fill(R"({"name":"Pay","size":[300,300],"Button":{}},{"name":"Leave","size":[300,300],"Button":{"Harmless":true}},
          {"name":"Claim","size":[300,300],"Button":{}})");
  for (const char* name : {"Pay", "Leave", "Claim"})
    Listen(name)->OnClick.AddForever([this, name] { canvas->Find(name)->Hide(); });
  Pause();
  for (const size_t pressed : {1, 1, 2, 2, 2, 2}) {
    Tap({0, 0});
    EXPECT_EQ(clicks.size(), pressed);
    Pause(0.2f);
  }
  const double left = Time::RealNow() - 0.5;
  for (; clicks.size() == 2; Pause(0.2f)) Tap({0, 0});
  EXPECT_NEAR(Time::RealNow() - left, RecentTaps::Insistence, 0.3);
  EXPECT_EQ(clicks.back(), "Pay");
}

TEST_F(TouchTest, OfQuickTapsOnWhatIsHarmlessOnlyADoubleTapIsLost) {
  Fill(R"({"name":"Open","size":[200,100],"Button":{}},
          {"name":"Claim","size":[200,100],"shown":false,"Button":{"Harmless":true}})");
  Listen("Open")->OnClick.AddForever([this] { canvas->Find("Claim")->Show(); });
  Listen("Claim");
  for (const size_t pressed : {1, 1, 1, 2, 3, 4, 5}) {
    Tap({0, 0});
    EXPECT_EQ(clicks.size(), pressed);
    Pause(0.1f);
  }
}

TEST_F(TouchTest, APriceThatCameByItselfWaitsUntilItCouldBeRead) {
  Fill(R"({"name":"Question","shown":false,"children":[{"name":"Pay","size":[300,300],"Button":{}},
          {"name":"Cancel","at":[300,0],"size":[200,200],"Button":{"Harmless":true}}]},
          {"name":"Other","at":[0,300],"size":[200,200],"Button":{}})");
  for (const char* name : {"Question/Pay", "Question/Cancel", "Other"}) Listen(name);
  Tap({0, 0});
  Pause(0.7f);
  canvas->Find("Question")->Show();
  Touches::AwaitReading(canvas->Find("Question"));
  for (int taps = 0; taps < 20; ++taps) {
    Pause(taps > 0 ? 0.5f : 0.2f);
    Tap({0, 0});
  }
  EXPECT_THAT(clicks, testing::IsEmpty());
  Tap({220, 0});
  // The unread price holds back no other button.
  for (int taps = 0; taps < 2; ++taps) {
    Pause();
    Tap({0, 300});
  }
  Pause(RecentTaps::TimeToRead);
  Tap({0, 0});
  EXPECT_THAT(clicks, testing::ElementsAre("Question/Cancel", "Other", "Other", "Question/Pay"));
}

TEST_F(TouchTest, TappingOnPaysAPriceThatCameByItselfOnlyIfTheHandCameLater) {
  Fill(R"({"name":"Shop","size":[120,120],"ScrollView":{},"children":[{"name":"Content","size":[120,500],"children":[
            {"name":"Pay","size":[120,500],"Button":{}}]}]},
          {"name":"List","at":[-300,0],"size":[100,100],"ScrollView":{},"children":[{"name":"Content","size":[100,500]}]})");
  Listen("Shop/Content/Pay");
  const Ref<Object> pay = canvas->Find("Shop/Content/Pay");
  Touches::ReadOneFingerOnly();
  constexpr float List = -300, Edge = 350, ShutOut = 1000, WithPalm = 2000, Slip = 3000, ThenEdge = 4000,
                  ThenList = 5000, Rest = 6000;
  const auto touch = [this](float place) {
    // The other hand touches the edge without waiting.
    if (place != Edge) Pause();
    if (place == Rest) return Pause(0.6f);
    if (place == ThenEdge || place == ThenList) Tap({0, 0});
    if (place == ThenEdge) return Tap({Edge, 0});
    if (place == List || place == ThenList) return Touch({{List, 0}, {List, 40}});
    if (place == ShutOut) {
      Down(2, {Edge, 0});
      Tap({0, 0});
      return Up(2, {Edge, 0});
    }
    if (place == WithPalm || place == Slip) {
      Down(1, {0, 0});
      Down(2, {Edge, 0});
      if (place == Slip) MoveTo(1, {0, 40});
      Up(1, {0, 0});
      return Up(2, {Edge, 0});
    }
    // A palm touches the edge twice at once.
    for (int touches = place == Edge ? 2 : 1; touches > 0; --touches) Tap({place, 0});
  };
  const struct {
    const char* hand;
    std::vector<float> before, places;
    bool pays;
  } cases[] = {{"comes", {151}, {0}, true},
               {"comes and misses it now and then", {300}, {0, 0, 70}, true},
               {"comes, and the other one touches the edge with each tap", {300}, {WithPalm}, true},
               {"comes, and the other one touches the edge after each tap", {300}, {ThenEdge}, true},
               {"comes in two short steps", {240}, {120, 0, 0, 0, 0, 0, 0, 0}, true},
               {"has left before, over empty space, and comes back", {0, 300, 300, 300}, {0}, true},
               {"has rested for long and taps on", {0, Rest, Rest}, {0}, true},
               {"has swiped over a list and comes back", {0}, {List, 0, 0, 0, 0, 0, 0, 0, 0}, true},
               {"was near already", {149}, {0}, false},
               {"stays", {0}, {0}, false},
               {"stays and taps with two fingers in turn", {55}, {-55, 55}, false},
               {"stays while the other one touches the edge", {0}, {Edge, 0, 0, 0, 0, 0, 0, 0, 0}, false},
               {"stays while the other one feels for the edge", {0}, {Edge, Edge, 0, 0, 0, 0, 0, 0, 0, 0}, false},
               {"stays while the other one shuts it out", {0}, {ShutOut, ShutOut, ShutOut, 0, 0, 0, 0, 0, 0, 0}, false},
               {"stays, and slips while the other one touches the edge", {0}, {Slip, 0, 0, 0, 0, 0, 0, 0, 0, 0}, false},
               {"stays while the other one swipes over a list", {0}, {0, ThenList, 0, 0, 0, 0, 0, 0, 0, 0}, false},
               {"stays after the other one has swiped over a list", {ThenList}, {0}, false},
               {"rests only for a moment, in which it comes", {0, Rest}, {0}, false},
               {"stays after the other one has touched the edge", {0, Edge}, {0}, false},
               {"stays where the other one has touched the edge with each tap", {List, 0, Edge, 0, Edge}, {0}, false},
               {"stays where the other one has touched the edge before it and after it", {Edge, 0, Edge}, {0}, false},
               {"had come with its last touch", {300, 300, 0}, {0}, false}};
  for (const auto& [hand, before, places, pays] : cases) {
    SCOPED_TRACE(hand);
    clicks.clear();
    pay->Hide();
    Pause(1);
    for (const float place : before) touch(place);
    pay->Show();
    Touches::AwaitReading(pay);
    const double start = Time::RealNow();
    for (std::size_t tap = 0; clicks.empty() && Time::RealNow() - start < 6; ++tap) touch(places[tap % places.size()]);
    EXPECT_EQ(!clicks.empty(), pays);
    if (pays) EXPECT_NEAR(Time::RealNow() - start, RecentTaps::Insistence + 0.8, 0.4);
  }
}

TEST_F(TouchTest, TheSecondHalfOfADoubleTapCanBeLeftOut) {
  Fill(R"({"name":"Summon","size":[200,100],"Button":{"TakesDoubleTaps":false}},
          {"name":"Skip","at":[300,0],"size":[100,100],"Button":{}})");
  const Ref<Button> summon = Listen("Summon");
  Listen("Skip");
  for (const size_t summons : {1, 1, 2, 2, 3}) {
    Tap({0, 0});
    EXPECT_EQ(clicks.size(), summons);
    Pause(0.2f);
  }
  Pause();
  // What the game presses by itself is no tap.
  summon->Press();
  Tap({0, 0});
  EXPECT_EQ(clicks.size(), 5u);
  Pause();
  // Two fingers at once press this button only once.
  Down(1, {-50, 0});
  Down(2, {50, 0});
  Up(1, {-50, 0});
  Up(2, {50, 0});
  EXPECT_EQ(clicks.size(), 6u);
  Pause();
  clicks.clear();
  // A tap that follows one on another button is no second half of a double tap.
  for (const float x : {0, 300, 0}) Tap({x, 0});
  EXPECT_THAT(clicks, testing::ElementsAre("Summon", "Skip", "Summon"));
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
  // The list gives way beyond its end, and comes back.
  Down(1, {0, 0});
  for (int y = 20; y <= 200; y += 20) MoveTo(1, {0, float(y)});
  EXPECT_GT(list->Offset().y, 640);
  EXPECT_LT(list->Offset().y, 740);
  Up(1, {0, 200});
  for (int i = 0; i < 90; ++i) world.Step(0.016f);
  EXPECT_NEAR(list->Offset().y, 600, 0.6f);
  // When rows go, the list moves so that the others are in sight.
  for (int i = 5; i < 20; ++i) canvas->Find("Row" + std::to_string(i))->Hide();
  world.Step(0.016f);
  EXPECT_FLOAT_EQ(list->Offset().y, 0);
}

TEST_F(TouchTest, AWheelShowsWhatLiesThatWay) {
  Fill(R"({"name":"List","size":[300,400],"ScrollView":{"Horizontal":true},"children":[
            {"name":"Content","size":[900,1200]}]})");
  const Ref<ScrollView> list = canvas->Find("List")->Get<ScrollView>();
  // Offsets count from the upper left corner, and a wheel's steps to the right and up.
  for (const Vec2 way : {Vec2(1, 0), Vec2(-1, 0), Vec2(0, 1), Vec2(0, -1)}) {
    const Vec2 before = list->Offset();
    Input::Add({.kind = InputEvent::Kind::Scroll, .position = Screen::Size() / 2, .way = way});
    world.Step(0.016f);
    const Vec2 moved = list->Offset() - before;
    EXPECT_GT(moved.x * way.x - moved.y * way.y, 0) << way.x << " " << way.y;
  }
}

TEST_F(TouchTest, AfterASwipeATapCountsAtOnce) {
  Fill(R"({"name":"List","size":[300,400],"Mask":{},"ScrollView":{},"children":[
            {"name":"Content","size":[300,0],"anchor":"top","pivot":"top","ColumnLayout":{},"ContentFit":{"Height":true},
             "children":[{"name":"Row","repeat":20,"size":[300,50],"Button":{}}]}]})");
  canvas->ForEachInChildren<Button>(
      [this](Button& row) { row.OnClick.AddForever([&] { clicks.push_back(row.object->Name); }); });
  // The finger rests at the end, so that the list is not thrown.
  std::vector<Vec2> way(20, {0, 330});
  way[0] = {0, 180};
  Touch(way);
  Tap({0, 180});
  EXPECT_EQ(clicks.size(), 1u);
}

}  // namespace
}  // namespace kestrune
