#include <gtest/gtest.h>

#include <string>

#include "engine/draw/DrawList.h"
#include "engine/scene/World.h"

namespace kestrune {
namespace {

std::string drawn;

class Mark : public Drawable {
  CONTENT(Mark);

 public:
  void Draw(Painter& painter) override {
    drawn += object->Name;
    opacity = painter.Opacity();
  }
  float opacity = 0;
};
REGISTER(Mark);

class HalfSeen : public DrawScope {
  CONTENT(HalfSeen);

 public:
  void Apply(DrawState& state) const override { state.opacity *= 0.5f; }
};
REGISTER(HalfSeen);

class DrawListTest : public testing::Test {
 protected:
  Ref<Object> Make(std::string name, float y = 0, Object* parent = nullptr) {
    const Ref<Object> object = Object::Make(std::move(name), parent);
    object->SetWorldPosition({0, y});
    object->Add<Mark>();
    return object;
  }
  std::string Draw(Layer first = Layer::Ground, Layer last = Layer::UpUi) {
    drawn.clear();
    Painter painter;
    list.Draw(painter, first, last, Painter::Everywhere);
    return drawn;
  }

  World world;
  DrawList list;
};

TEST_F(DrawListTest, DrawsByLayerThenOrderThenFeetThenTree) {
  Make("a", 1);
  Make("b", -2);
  Make("c", 1);
  const Ref<Object> d = Make("d", 5);
  EXPECT_EQ(Draw(), "dacb");
  d->SetWorldPosition({0, -5});
  EXPECT_EQ(Draw(), "acbd");
  const Ref<DrawGroup> group = d->Add<DrawGroup>();
  group->Layer = Layer::Ground;
  EXPECT_EQ(Draw(), "dacb");
  group->Layer = Layer::Units;
  group->Order = -1;
  EXPECT_EQ(Draw(), "dacb");
}

TEST_F(DrawListTest, KeepsTheThingsOfAGroupTogether) {
  const Ref<Object> unit = Make("u", 0);
  unit->Add<DrawGroup>();
  Make("v", 3, unit.Get());
  Make("w", -3, unit.Get());
  const Ref<Object> other = Make("x", 0);
  other->Add<DrawGroup>();
  Make("y", 1, other.Get());
  EXPECT_EQ(Draw(), "uvwxy");
  unit->SetWorldPosition({0, -1});
  EXPECT_EQ(Draw(), "xyuvw");
}

TEST_F(DrawListTest, DrawsTheInterfaceInTreeOrderForItsOwnCamera) {
  const Ref<Object> canvas = Object::Make("canvas");
  canvas->Add<DrawGroup>()->Layer = Layer::Interface;
  Make("a", -1, canvas.Get());
  const Ref<Object> b = Make("b", 4, canvas.Get());
  Make("c", 2, b.Get());
  Make("d", 0);
  EXPECT_EQ(Draw(), "dabc");
  EXPECT_EQ(Draw(Layer::Interface, Layer::UpUi), "abc");
  b->SetSiblingIndex(0);
  EXPECT_EQ(Draw(Layer::Interface, Layer::UpUi), "bca");
}

TEST_F(DrawListTest, LeavesOutWhatIsHiddenDisabledOrGone) {
  const Ref<Object> a = Make("a"), b = Make("b"), c = Make("c"), e = Make("e");
  Make("d", 0, a.Get());
  b->Get<Mark>()->SetEnabled(false);
  c->Remove(c->Get<Mark>().Get());
  e->Destroy();
  EXPECT_EQ(Draw(), "ad");
  a->Hide();
  EXPECT_EQ(Draw(), "");
  a->Show();
  world.Step(0.01f);
  EXPECT_EQ(Draw(), "ad");
}

TEST_F(DrawListTest, LetsScopesActOnAllBelowThem) {
  const Ref<Object> outer = Object::Make("outer"), inner = Object::Make("inner", outer.Get());
  outer->Add<HalfSeen>();
  inner->Add<HalfSeen>();
  const Ref<Object> a = Make("a", 0, inner.Get()), b = Make("b", 0, outer.Get());
  Draw();
  EXPECT_EQ(a->Get<Mark>()->opacity, 0.25f);
  EXPECT_EQ(b->Get<Mark>()->opacity, 0.5f);
}

}  // namespace
}  // namespace kestrune
