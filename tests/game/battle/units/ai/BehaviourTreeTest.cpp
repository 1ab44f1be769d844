#include <gtest/gtest.h>

#include <regex>

#include "engine/scene/ContentFiles.h"
#include "engine/scene/World.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/ai/ActionNode.h"
#include "game/battle/units/ai/BehaviourTree.h"
#include "game/battle/units/ai/BehaviourTreeRunner.h"

namespace kestrune {
namespace {

std::string trace;

// Gives the results of its script, one a tick, and then the last for ever. Writes "+" when it starts, "-" when it
// stops.
class Scripted : public ai::ActionNode {
  NODE(Scripted);

 public:
  // "rrs": running twice, then success; "f" is failure.
  FIELD(std::string, script);

 private:
  void OnStart() override { trace += "+" + description; }
  void OnStop() override { trace += "-" + description; }
  State OnUpdate() override {
    trace += description;
    const char result = script[std::min(tick.value++, script.size() - 1)];
    return result == 'r' ? State::Running : result == 's' ? State::Success : State::Failure;
  }
  ai::Working<std::size_t> tick;
};
REGISTER(Scripted);

class BehaviourTreeTest : public testing::Test {
 protected:
  ~BehaviourTreeTest() override { ContentFiles::RemovePut(); }

  // In what is written, 'a:rs' stands for a scripted step.
  BehaviourTree& Make(std::string root) {
    static const std::regex scripted("'(.):(\\w+)'");
    root = std::regex_replace(root, scripted, R"({"Scripted":{"description":"$1","script":"$2"}})");
    static int number = 0;
    const std::string path = "Tree" + std::to_string(++number);
    ContentFiles::Put("assets/" + path + ".json", R"({"BehaviourTree":{"rootNode":)" + root + "}}");
    asset = DataAsset::Load<BehaviourTree>(path);
    tree = asset->Clone();
    return *tree;
  }
  // What happens in so many ticks, with the result of each.
  std::string Tick(int count = 1) {
    trace.clear();
    for (int i = 0; i < count; ++i) {
      const ai::Node::State state = tree->Update();
      trace += state == ai::Node::State::Running ? " " : state == ai::Node::State::Success ? "=s " : "=f ";
    }
    return trace;
  }
  World world;
  Ref<BehaviourTree> asset;
  std::unique_ptr<BehaviourTree> tree;
};

TEST_F(BehaviourTreeTest, CompositesAndDecoratorsRunTheirChildren) {
  struct Case {
    const char *root, *ticks;
  };
  for (const auto& [root, ticks] : {
           Case{R"({"Selector":['a:f','b:rs','c:s']})", "+aa-a+bb b-b=s =s "},
           {R"({"Sequencer":['a:s','b:rf','c:s']})", "+aa-a+bb b-b=f =f "},
           {R"({"Selector":[]})", "=f =f =f "},
           {R"({"Sequencer":[]})", "=s =s =s "},
           {R"({"Parallel":[]})", "=s =s =s "},
           // The first child is asked at every tick and takes over.
           {R"({"InterruptSelector":['a:fr','b:r']})", "+aa-a+bb +aa-b a "},
           {R"({"Parallel":['a:s','b:rs']})", "+aa-a+bb b-b=s =s "},
           // The failed one and those that have not been ticked are aborted too.
           {R"({"Parallel":['a:r','b:rf','c:r']})", "+aa+bb+cc ab-b-a-b-c=f =f "},
           {R"({"Inverter":{"child":'a:rs'}})", "+aa a-a=f =f "},
           {R"({"Succeed":{"child":'a:rf'}})", "+aa a-a=s =s "},
           {R"({"Failure":{"child":'a:rs'}})", "+aa a-a=f =f "},
           {R"({"Repeat":{"child":'a:srf'}})", "+aa-a +aa a-a=f "},
           {R"({"Repeat":{"child":'a:f',"restartOnFailure":true}})", "+aa-a +aa-a +aa-a "},
       }) {
    Make(root);
    EXPECT_EQ(Tick(3), ticks) << root;
  }
}

TEST_F(BehaviourTreeTest, WaitsFollowGameTime) {
  Make(R"({"Sequencer":[{"Wait":0.5},'a:s']})");
  EXPECT_EQ(Tick(), " ");
  Time::SetScale(0);
  for (int i = 0; i < 20; ++i) world.Step(0.1f);
  EXPECT_EQ(Tick(), " ");
  Time::SetScale(1);
  for (int i = 0; i < 6; ++i) world.Step(0.1f);
  EXPECT_EQ(Tick(), "+aa-a=s ");

  // A timeout leaves its child where it is.
  Make(R"({"Repeat":{"child":{"Timeout":{"child":'a:r',"duration":0.5}},"restartOnFailure":true}})");
  EXPECT_EQ(Tick(), "+aa ");
  for (int i = 0; i < 6; ++i) world.Step(0.1f);
  EXPECT_EQ(Tick(2), " a ");
}

TEST_F(BehaviourTreeTest, CopiesKnowWhatHadStartedAndBeginWithTheFirstChild) {
  Make(R"({"Sequencer":['a:s','b:r']})");
  EXPECT_EQ(Tick(), "+aa-a+bb ");
  tree = tree->Clone();
  EXPECT_EQ(Tick(2), "+aa-ab b ");

  Make(R"({"Sequencer":['a:f']})");
  EXPECT_EQ(Tick(), "+aa-a=f ");
  tree = tree->Clone();
  EXPECT_EQ(Tick(), "=f ") << "a finished tree stays finished";
}

TEST_F(BehaviourTreeTest, UnitsTickTheirOwnCopyWhileTheirRunnerIsEnabled) {
  Make(R"({"Repeat":{"child":{"Sequencer":['a:s','b:r']}}})");
  std::vector<Ref<BehaviourTreeRunner>> runners;
  for (int i = 0; i < 2; ++i) {
    const Ref<Object> unit = Object::Make("unit");
    unit->Add<Player>();
    runners.push_back(unit->Add<BehaviourTreeRunner>());
    runners.back()->tree = asset;
  }
  trace.clear();
  world.Step(0.1f);
  EXPECT_EQ(trace, "+aa-a+bb+aa-a+bb");
  runners[0]->SetEnabled(false);
  trace.clear();
  world.Step(0.1f);
  EXPECT_EQ(trace, "b");
  EXPECT_FALSE(asset->rootNode->started);
}

// Stops the AI of its unit, as a skill does that a step casts.
class Stopper : public ai::ActionNode {
  NODE(Stopper);

 private:
  State OnUpdate() override {
    trace += "stop ";
    context->Player->object->Get<BehaviourTreeRunner>()->InitTree();
    return State::Success;
  }
};
REGISTER(Stopper);

TEST_F(BehaviourTreeTest, AStepMayReplaceItsOwnTree) {
  Make(R"({"Repeat":{"child":{"Sequencer":['a:s',"Stopper",'b:s']}}})");
  const Ref<Object> unit = Object::Make("unit");
  unit->Add<Player>();
  unit->Add<BehaviourTreeRunner>()->tree = asset;
  trace.clear();
  for (int i = 0; i < 2; ++i) world.Step(0.1f);
  EXPECT_EQ(trace, "+aa-astop +bb-b+aa-astop +bb-b");
}

}  // namespace
}  // namespace kestrune
