#include <SDL.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/draw/Window.h"
#include "engine/ui/DropDown.h"
#include "engine/ui/InputField.h"
#include "engine/ui/LabelLocalizer.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Spotlight.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/Touches.h"
#include "tests/engine/ui/Screenful.h"

namespace kestrune {
namespace {

using testing::ElementsAre;

class WidgetsTest : public Screenful {
 protected:
  template <class T>
  T& Get(const char* name) {
    return *canvas->Find(name)->Get<T>();
  }
  void Type(InputEvent::Kind kind, std::string text) {
    Input::Add({.kind = kind, .text = std::move(text)});
    world.Step(0.016f);
  }
  void Press(Key key) {
    Input::Add({.kind = InputEvent::Kind::KeyDown, .key = key});
    world.Step(0.016f);
  }
};

TEST_F(WidgetsTest, OfTheTogglesInAGroupOneIsOn) {
  Fill(R"({"name":"Group","size":[600,100],"ToggleGroup":{},"children":[
            {"name":"A","at":[-200,0],"size":[100,100],"Toggle":{"IsOn":true},"children":[{"name":"On"}]},
            {"name":"B","size":[100,100],"Toggle":{}}]},
          {"name":"Alone","at":[0,300],"size":[100,100],"Toggle":{}})");
  std::vector<std::string> heard;
  for (const char* name : {"A", "B", "Alone"})
    Get<Toggle>(name).OnChange.AddForever(
        [&heard, name](bool on) { heard.push_back(name + std::string(on ? "+" : "-")); });
  Tap({0, 0});
  EXPECT_THAT(heard, ElementsAre("A-", "B+"));
  EXPECT_FALSE(canvas->Find("On")->IsShown());
  Tap({0, 0});
  EXPECT_EQ(heard.size(), 2u) << "the last one cannot be switched off";
  Get<Toggle>("A").SetOn(true);
  EXPECT_THAT(heard, ElementsAre("A-", "B+", "B-", "A+"));
  Tap({0, 300});
  Tap({0, 300});
  Get<Toggle>("Alone").SetOnSilently(true);
  EXPECT_THAT(heard, ElementsAre("A-", "B+", "B-", "A+", "Alone+", "Alone-"));
}

TEST_F(WidgetsTest, ASliderFollowsTheFinger) {
  Fill(R"({"name":"S","size":[200,40],"Slider":{"Max":10,"Whole":true}})");
  std::vector<float> heard;
  Get<Slider>("S").OnChange.AddForever([&heard](float value) { heard.push_back(value); });
  Touch({{0, 0}, {20, 0}, {42, 0}, {500, 300}});
  EXPECT_THAT(heard, ElementsAre(5, 6, 7, 10));
  Get<Slider>("S").SetValue(3);
  Get<Slider>("S").SetValue(3);
  Get<Slider>("S").SetValueSilently(4);
  EXPECT_THAT(heard, ElementsAre(5, 6, 7, 10, 3));
}

TEST_F(WidgetsTest, ATapBesideTheFieldPressesWhatMovesWhenTypingEnds) {
  Fill(R"({"name":"F","size":[300,60],"InputField":{},"children":[{"name":"Text","size":[280,40],"Label":""}]},
          {"name":"Send","at":[0,300],"size":[100,100],"Button":{}})");
  std::vector<std::string> heard;
  Get<Button>("Send").OnClick.AddForever([&heard] { heard.push_back("sent"); });
  Get<InputField>("F").OnEndEdit.AddForever([&](const std::string& text) {
    heard.push_back(text);
    canvas->Find("Send")->GetRect()->SetAnchoredPosition({0, -300});
  });
  // A palm that already rests on the edge does not end the typing.
  Down(2, {350, 500});
  Tap({0, 0});
  Type(InputEvent::Kind::Text, "a");
  Up(2, {350, 500});
  EXPECT_TRUE(Get<InputField>("F").IsActive());
  Tap({0, 300});
  EXPECT_THAT(heard, ElementsAre("a", "sent"));
}

TEST_F(WidgetsTest, ADoubleTapIntoAFieldThatRisesKeepsTheKeyboard) {
  Fill(R"({"name":"F","size":[300,60],"InputField":{},"children":[{"name":"Text","size":[280,40],"Label":""}]})");
  InputField& field = Get<InputField>("F");
  field.OnSelect.AddForever([&field] { field.object->GetRect()->SetAnchoredPosition({0, 400}); });
  Tap({0, 0});
  Tap({0, 0});
  EXPECT_TRUE(field.IsActive());
}

TEST_F(WidgetsTest, TypingCountsCharactersAsReadersDo) {
  Fill(R"({"name":"F","size":[300,60],"InputField":{"Limit":4},"children":[
            {"name":"Text","size":[280,40],"Label":""},{"name":"Hint","size":[280,40],"Label":"Name"}]},
          {"name":"B","at":[0,300],"size":[100,100],"Button":{}})");
  InputField& field = Get<InputField>("F");
  std::vector<std::string> ended;
  field.OnEndEdit.AddForever([&ended](const std::string& text) { ended.push_back(text); });
  Type(InputEvent::Kind::Text, "lost");
  EXPECT_EQ(field.Typed(), "");
  Tap({0, 0});
  EXPECT_TRUE(field.IsActive());
  // The family, the Hindi syllable and the letter count as three characters, so there is room for one more.
  Type(InputEvent::Kind::Text, "👨‍👩‍👧क्षिa");
  EXPECT_FALSE(canvas->Find("Hint")->IsShown());
  Type(InputEvent::Kind::Text, "bcd");
  EXPECT_EQ(field.Typed(), "👨‍👩‍👧क्षिab");
  // An accent joins the last character, and needs no room of its own.
  Type(InputEvent::Kind::Text, "\u0301b");
  EXPECT_EQ(field.Typed(), "👨‍👩‍👧क्षिab\u0301");
  Press(Key::Backspace);
  Type(InputEvent::Kind::Text, "b");
  Press(Key::Left);
  Press(Key::Left);
  Press(Key::Backspace);
  EXPECT_EQ(field.Typed(), "👨‍👩‍👧ab");
  Type(InputEvent::Kind::Composed, "ㅎ");
  EXPECT_EQ(Get<Label>("Text").Text(), "👨‍👩‍👧ㅎab");
  EXPECT_EQ(field.Typed(), "👨‍👩‍👧ab");
  Type(InputEvent::Kind::Text, "한");
  EXPECT_EQ(field.Typed(), "👨‍👩‍👧한ab");
  // The back key ends the typing and does nothing else.
  Press(Key::Back);
  EXPECT_FALSE(field.IsActive());
  EXPECT_FALSE(Touches::BackPressed());
  Press(Key::Back);
  EXPECT_TRUE(Touches::BackPressed());
  field.SetTyped("a\n\u2028\377b");
  EXPECT_EQ(field.Typed(), "a   ") << "from another program may come anything";
  field.SetTyped("한");
  Tap({0, 0});
  Type(InputEvent::Kind::Composed, "글");
  Tap({0, 300});
  EXPECT_FALSE(field.IsActive());
  // The input method hands over the unfinished syllable when the next typing begins.
  Tap({0, 0});
  Type(InputEvent::Kind::Composed, "");
  Type(InputEvent::Kind::Text, "글");
  Type(InputEvent::Kind::Text, "글");
  // An unfinished syllable stays where it is when a tap puts the caret elsewhere.
  Type(InputEvent::Kind::Composed, "날");
  Tap({-138, 0});
  Type(InputEvent::Kind::Text, "날");
  Tap({0, 300});
  EXPECT_THAT(ended, ElementsAre("👨‍👩‍👧한ab", "한글", "한글글날"));
}

TEST_F(WidgetsTest, WhatAnInputMethodHoldsIsNotLost) {
  Fill(R"({"name":"F","size":[300,60],"InputField":{},"children":[{"name":"Text","size":[280,40],"Label":""}]})");
  InputField& field = Get<InputField>("F");
  field.SetTyped("old");
  Tap({0, 0});
  Press(Key::SelectAll);
  const std::string sentence = "私は日本人です今日は世界";
  Type(InputEvent::Kind::Composed, sentence);
  EXPECT_EQ(Get<Label>("Text").Text(), sentence);
  // The player goes to another program. Some input methods forget their piece, others hand it over, even in parts.
  Type(InputEvent::Kind::KeysLost, "");
  Type(InputEvent::Kind::Composed, "");
  EXPECT_EQ(field.Typed(), sentence);
  Type(InputEvent::Kind::Text, sentence.substr(0, 30));
  Type(InputEvent::Kind::Text, sentence.substr(30));
  Type(InputEvent::Kind::Text, "!");
  EXPECT_EQ(field.Typed(), sentence + "!");
}

TEST_F(WidgetsTest, KeysWorkInALineThatIsLongerThanItsField) {
  Fill(R"({"name":"F","size":[300,60],"InputField":{},"children":[{"name":"Text","size":[280,40],"Label":""}]})");
  InputField& field = Get<InputField>("F");
  Tap({0, 0});
  Type(InputEvent::Kind::Text, "abcd");
  for (const Key key : {Key::Home, Key::Delete, Key::Right, Key::Delete}) Press(key);
  EXPECT_EQ(field.Typed(), "bd");
  Press(Key::SelectAll);
  Type(InputEvent::Kind::Text, std::string(50, 'w'));
  EXPECT_EQ(field.Typed(), std::string(50, 'w'));
  const Rectangle seen = field.object->GetRect()->WorldArea();
  for (const Key end : {Key::Home, Key::End}) {
    Press(end);
    Press(Key::SelectAll);
    Painter painter;
    field.Draw(painter);
    ASSERT_FALSE(painter.Vertices().empty());
    for (const Vertex& corner : painter.Vertices()) EXPECT_TRUE(seen.Contains(corner.position));
  }
}

TEST_F(WidgetsTest, ADropDownOffersItsOptions) {
  ContentFiles::Put("templates/OptionRow.json", R"({"size":[200,50],"Toggle":{},"children":[{"Label":""}]})");
  ContentFiles::Put("templates/OptionList.json",
                    R"({"size":[200,0],"pivot":"top","ColumnLayout":{},"ContentFit":{"Height":true}})");
  Fill(R"({"name":"D","size":[200,50],"DropDown":{"Options":["A","B","C"],"ListTemplate":"OptionList",
            "RowTemplate":"OptionRow"},"children":[{"name":"Text","Label":""}]},
          {"name":"Low","at":[0,-600],"size":[200,50],"DropDown":{"Options":["A","B","C"],"ListTemplate":"OptionList",
            "RowTemplate":"OptionRow"},"children":[{"name":"Text","Label":""}]})");
  DropDown& list = Get<DropDown>("D");
  std::vector<int> heard;
  list.OnChange.AddForever([&heard](int value) { heard.push_back(value); });
  EXPECT_EQ(Get<Label>("Text").Text(), "A");
  // Opens the list, and waits like a player who reads the options first.
  const auto open = [this](Vec2 place) {
    Tap(place);
    for (int i = 0; i < 4; ++i) world.Step(0.1f);
  };
  open({0, 0});
  EXPECT_TRUE(list.IsOpen());
  Tap({0, -100});
  EXPECT_FALSE(list.IsOpen());
  EXPECT_THAT(heard, ElementsAre(1));
  EXPECT_EQ(Get<Label>("Text").Text(), "B");
  open({0, 0});
  Tap({300, 300});
  EXPECT_FALSE(list.IsOpen()) << "a tap beside the list closes it";
  list.SetValue(1);
  EXPECT_EQ(heard.size(), 1u);
  // Where the screen ends below the button, the list opens above it.
  open({0, -600});
  Tap({0, -600 + 50});
  EXPECT_EQ(Get<DropDown>("Low").Value(), 2);
}

TEST_F(WidgetsTest, TypingEndsWhenTheDevicesKeyboardIsPutAway) {
  const auto window = Window::Open("Test", {90, 160});
  ASSERT_TRUE(window);
  Screen::SetSize(ReferenceSize);
  Fill(R"({"name":"F","size":[300,60],"InputField":{},"children":[{"name":"Text","size":[280,40],"Label":""}]})");
  InputField& field = Get<InputField>("F");
  for (const char* typed : {"a", "ab"}) {
    Tap({0, 0});
    world.Step(0.016f);
    EXPECT_TRUE(field.IsActive());
    EXPECT_TRUE(SDL_IsTextInputActive());
    // As the library does for a phone's back gesture, without an event.
    SDL_StopTextInput();
    Type(InputEvent::Kind::Text, {typed[field.Typed().size()]});
    EXPECT_FALSE(field.IsActive());
    EXPECT_EQ(field.Typed(), typed);
  }
  Tap({0, 0});
  SDL_StopTextInput();
  for (const auto kind : {InputEvent::Kind::TouchDown, InputEvent::Kind::TouchUp})
    Input::Add({.kind = kind, .position = ReferenceSize / 2});
  world.Step(0.016f);
  EXPECT_TRUE(SDL_IsTextInputActive()) << "another tap brings it back";
  field.Deactivate();
  field.OnSelect.AddForever([&field] { field.Deactivate(); });
  Tap({0, 0});
  EXPECT_FALSE(SDL_IsTextInputActive()) << "nobody would put it away";
}

TEST_F(WidgetsTest, PagesTurnOneByOne) {
  Fill(R"({"name":"P","size":[400,300],"PageView":{},"children":[{"name":"Content","anchor":"left","pivot":"left",
            "RowLayout":{},"ContentFit":{"Width":true,"Height":true},"children":[{"name":"Page","repeat":4,"size":[400,300]}]}]})");
  PageView& pages = Get<PageView>("P");
  const auto rest = [this] {
    for (int i = 0; i < 80; ++i) world.Step(0.016f);
  };
  Touch({{0, 0}, {-60, 0}, {-120, 0}});
  rest();
  EXPECT_EQ(pages.Page(), 1);
  EXPECT_FLOAT_EQ(pages.Offset().x, 400);
  pages.GoTo(99);
  rest();
  EXPECT_EQ(pages.Page(), 3);
  EXPECT_FLOAT_EQ(pages.Offset().x, 1200);
}

TEST_F(WidgetsTest, ASpotlightLetsTouchesThroughItsHoles) {
  Fill(R"({"name":"A","at":[-200,0],"size":[100,100],"Button":{},"SpotlightMark":{}},
          {"name":"B","at":[200,0],"size":[100,100],"Button":{}},
          {"anchor":"stretch","size":[0,0],"Spotlight":{}})");
  int a = 0, b = 0;
  Get<Button>("A").OnClick.AddForever([&a] { ++a; });
  Get<Button>("B").OnClick.AddForever([&b] { ++b; });
  Tap({-200, 0});
  Tap({200, 0});
  EXPECT_EQ(a, 1);
  EXPECT_EQ(b, 0);
}

TEST_F(WidgetsTest, NumbersInContentAreLocalisedTexts) {
  std::string language = "en";
  LabelLocalizer::TextOf = [&language](int key) { return language + std::to_string(key); };
  Fill(R"({"name":"L","Label":7})");
  EXPECT_EQ(Get<Label>("L").Text(), "en7");
  language = "ko";
  Get<LabelLocalizer>("L").UpdateText();
  EXPECT_EQ(Get<Label>("L").Text(), "ko7");
  LabelLocalizer::TextOf = nullptr;
}

}  // namespace
}  // namespace kestrune
