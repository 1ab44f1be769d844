#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/base/Tasks.h"
#include "engine/scene/ContentFiles.h"
#include "engine/scene/DataAsset.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"

namespace kestrune {
namespace {

ENUM(Mood, Calm, Angry = 5);

struct Prize {
  RECORD(Prize);
  FIELD(int, Count, 1);
  FIELD(Ref<Object>, Icon);
};

class Knob : public Component {
  CONTENT(Knob);

 public:
  FIELD(std::string, Label);
};
REGISTER(Knob);

class Spell : public DataAsset {
  CONTENT(Spell);

 public:
  FIELD(float, Power, 2);
};
REGISTER(Spell);

class Panel : public Component {
  CONTENT(Panel);

 public:
  FIELD(Ref<class Knob>, Knob);
  FIELD(std::vector<Ref<class Knob>>, Tabs);
  OPTIONAL_FIELD(Ref<Object>, Extra);
};
REGISTER(Panel);

class SpellPanel : public Panel {
  CONTENT(SpellPanel);

 public:
  FIELD(enum Mood, Mood, Mood::Calm);
  FIELD(std::vector<Prize>, Prizes);
  FIELD(Ref<class Spell>, Spell);
  int closed = 0;
  void Close() { ++closed; }
  METHOD(Close);
};
REGISTER(SpellPanel);

class Launcher : public Component {
  CONTENT(Launcher);

 public:
  FIELD(Ref<Template>, Shot);
};
REGISTER(Launcher);

class TemplateTest : public testing::Test {
 protected:
  ~TemplateTest() override { ContentFiles::RemovePut(); }
  World world;
};

TEST_F(TemplateTest, BlocksMayBeAddedToAnyNodeOfABlock) {
  ContentFiles::Put("templates/Pole.json", R"({"children":[{"name":"Top"}]})");
  ContentFiles::Put("templates/Flag.json", R"({"turn":30})");
  ContentFiles::Put("templates/Mast.json",
                    R"({"use":"Pole","set":{"Top":{"children":[{"name":"Flag","use":"Flag"}]}}})");
  EXPECT_EQ(Template::Find("Mast")->Make()->Find("Top/Flag")->LocalTurn(), 30);
}

TEST_F(TemplateTest, FillsFieldsByNameAndFromTheFile) {
  ContentFiles::Put("assets/Bolt.json", R"({"Spell":{"Power":7}})");
  ContentFiles::Put("templates/Block.json", R"({"defaults":{"label":"x","tabs":1},"name":"Frame","children":[
      {"name":"Knob","at":[1,2],"Knob":"$label"},
      {"name":"Content","slot":true,"children":[{"name":"Tabs","repeat":"$tabs","Knob":"${label}-$i${i}"}]}]})");
  ContentFiles::Put("templates/Window.json", R"({"use":"Block","with":{"label":"close","tabs":2},"name":"Window",
      "SpellPanel":{"Mood":"Angry","Prizes":[{"Count":3,"Icon":"Gem"}],"Spell":"Bolt"},
      "set":{"Content":{"turn":90}},"children":[{"name":"Gem","shown":false}]})");
  EXPECT_THAT(Template::Check("Window"), testing::IsEmpty());

  const Ref<Template> window = Template::Find("Window");
  const Ref<SpellPanel> first = window->Make<SpellPanel>(), second = window->Make<SpellPanel>();
  EXPECT_EQ(first->Knob->Label, "close");
  EXPECT_EQ(first->Knob->object->LocalPosition(), Vec3(1, 2));
  ASSERT_EQ(first->Tabs.size(), 2u);
  EXPECT_EQ(first->Tabs[1]->object->Path(), "Window/Content/Tabs1");
  EXPECT_EQ(first->Mood, Mood::Angry);
  EXPECT_EQ(first->Prizes.at(0).Icon->Parent()->LocalTurn(), 90);
  EXPECT_EQ(first->Spell->Power, 7);
  EXPECT_FALSE(first->Extra);
  // Each copy refers to its own parts, and shares what is shared.
  EXPECT_TRUE(second->Knob->object->IsInside(second->object));
  EXPECT_EQ(first->Spell, second->Spell);
  EXPECT_TRUE(second->GetClass().Call(second.Get(), "Close"));
  EXPECT_EQ(second->closed, 1);
}

TEST_F(TemplateTest, LoadsInTheBackgroundAndEndsAlsoWithoutAFile) {
  ContentFiles::Put("templates/Late.json", R"({"Knob":"late"})");
  std::string said;
  const Log::Capture capture([&](Log::Level, std::string_view line) { said += line; });
  Template::Loading late = Template::Load("Late"), missing = Template::Load("Nowhere");
  while (!late.IsDone() || !missing.IsDone()) world.Step(0);
  EXPECT_EQ(late.Result(), Template::Find("Late"));
  EXPECT_EQ(late.Result()->Make<Knob>()->Label, "late");
  EXPECT_FALSE(missing.Result());
  EXPECT_THAT(said, testing::HasSubstr("Nowhere"));
}

TEST_F(TemplateTest, ReadingATemplateAheadAlsoReadsTheTemplatesThatItNames) {
  ContentFiles::Put("templates/Cannon.json", R"({"Launcher":{"Shot":"Ball"}})");
  ContentFiles::Put("templates/Ball.json", R"({"Launcher":{"Shot":"Smoke"}})");
  ContentFiles::Put("templates/Smoke.json", R"({"Knob":"smoke"})");
  Template::Find("Cannon")->ReadAhead();
  // Each template names the next one, so it takes three rounds to read them all.
  for (int i = 0; i < 3; ++i) {
    Tasks::WaitForWorkers();
    world.Step(0);
  }
  ContentFiles::RemovePut();
  const Ref<Launcher> cannon = Template::Find("Cannon")->Make<Launcher>();
  EXPECT_EQ(cannon->Shot->Make<Launcher>()->Shot->Make<Knob>()->Label, "smoke");
}

TEST_F(TemplateTest, WhatIsDoneToTheFirstLoadedObjectDoesNotReachTheNext) {
  ContentFiles::Put("templates/MadeThrice.json", R"({"Panel":{},"children":[
      {"name":"Knob","Knob":"as written"}, {"name":"Tabs0","Knob":"tab"}]})");
  const Ref<Object> parent = Object::Make("parent");
  for (int turn = 0; turn < 3; ++turn) {
    Template::Loading loading = Template::Load("MadeThrice");
    while (!loading.IsDone()) world.Step(0);
    const Ref<Object> window = loading.Make(parent.Get());
    EXPECT_TRUE(window->IsShownInTree() && window->IsInside(parent.Get()));
    Knob& knob = *window->Get<Panel>()->Knob;
    EXPECT_TRUE(knob.object->IsInside(window.Get()));
    EXPECT_EQ(std::exchange(knob.Label, "changed"), "as written") << turn;
  }
}

TEST_F(TemplateTest, ReportsEverythingWrongInOneList) {
  ContentFiles::Put("templates/Bad.json", R"({"name":"Bad","spin":1,"Panel":{"Width":3},"Nothing":{},
      "children":[{"name":"Knob","Knob":{"Label":5}}]})");
  using testing::HasSubstr;
  EXPECT_THAT(Template::Check("Bad"), testing::UnorderedElementsAre(
                                          HasSubstr("unknown member \"spin\""), HasSubstr("no component class Nothing"),
                                          HasSubstr("Panel.Tabs is not filled"), HasSubstr("no field \"Width\""),
                                          HasSubstr("Knob.Label wants a text")));
  const Log::Capture quiet([](Log::Level, std::string_view) {});
  EXPECT_FALSE(Template::Find("Missing"));
}

}  // namespace
}  // namespace kestrune
