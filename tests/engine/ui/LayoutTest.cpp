#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/Random.h"
#include "engine/scene/ContentFiles.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/ui/ContentFit.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/Rect.h"

namespace kestrune {
namespace {

class LayoutTest : public testing::Test {
 protected:
  ~LayoutTest() override { ContentFiles::RemovePut(); }

  Ref<Object> Make(std::string text, Object* parent = nullptr) {
    static int number = 0;
    const std::string path = "Layout" + std::to_string(number++);
    ContentFiles::Put("templates/" + path + ".json", std::move(text));
    EXPECT_THAT(Template::Check(path), testing::IsEmpty());
    return Template::Find(path)->Make(parent);
  }

  World world;
};

TEST_F(LayoutTest, SizesAndPlacesFollowTheParent) {
  struct Case {
    const char* node;
    Vec2 position, size;  // in a parent of 200 x 100 around its centre
  };
  const Case cases[] = {
      {R"("size":[20,10],"at":[3,4])", {3, 4}, {20, 10}},
      {R"("size":[20,10],"anchor":"top right","at":[-5,0])", {95, 50}, {20, 10}},
      {R"("size":[20,10],"anchor":"left","pivot":"left")", {-100, 0}, {20, 10}},
      {R"("size":[-40,-20],"anchor":"stretch")", {0, 0}, {160, 80}},
      {R"("size":[0,30],"anchor":"bottom stretch","pivot":"bottom")", {0, -50}, {200, 30}},
      {R"("size":[0,0],"anchor":[0,0,0.25,1],"pivot":[0,0])", {-100, -50}, {50, 100}},
  };
  const Ref<Object> parent = Make(R"({"size":[200,100]})");
  for (const Case& c : cases) {
    const Ref<Object> child = Make("{" + std::string(c.node) + "}", parent.Get());
    EXPECT_EQ(Vec2(child->LocalPosition()), c.position) << c.node;
    EXPECT_EQ(child->GetRect()->Size(), c.size) << c.node;
  }
  // A child that was placed in world coordinates keeps its distance from its anchor when its parent changes.
  const Ref<Object> corner = Make(R"({"size":[10,10],"anchor":"top right"})", parent.Get());
  corner->SetWorldPosition({90, 50});
  parent->GetRect()->SetSize({300, 100});
  EXPECT_EQ(corner->WorldPosition(), Vec3(140, 50));
  EXPECT_EQ(corner->GetRect()->AnchoredPosition(), Vec2(-10, 0));
  parent->GetRect()->SetPivot({0, 0});
  EXPECT_EQ(corner->WorldPosition(), Vec3(290, 100));
}

TEST_F(LayoutTest, ReadingAPlaceDoesTheLayoutFirst) {
  const Ref<Object> list = Make(R"({"size":[100,0],"pivot":"top","ContentFit":{"Height":true},
      "ColumnLayout":{"Spacing":10,"Padding":[5,6,7,8],"Stretch":true},"children":[
        {"name":"A","size":[50,20]},{"name":"B","size":[50,30],"children":[{"name":"Inner","at":[1,0]}]},
        {"name":"Badge","size":[9,9],"LayoutElement":{"Free":true}}]})");
  const Ref<Object> a = list->Find("A"), b = list->Find("B");
  EXPECT_EQ(b->Find("Inner")->WorldPosition(), Vec3(-1 + 1, -8 - 20 - 10 - 15));
  EXPECT_EQ(b->GetRect()->Width(), 88);
  EXPECT_EQ(list->GetRect()->Height(), 8 + 20 + 10 + 30 + 6);
  // Hidden children take no room.
  a->Hide();
  EXPECT_EQ(b->Find("Inner")->WorldPosition(), Vec3(0, -8 - 15));
  EXPECT_EQ(list->GetRect()->Height(), 8 + 30 + 6);
  a->Show();
  a->MakeLastSibling();
  a->GetRect()->SetHeight(40);
  EXPECT_EQ(a->WorldPosition().y, -8 - 30 - 10 - 20);
  // What is destroyed and made in one frame: only the new one counts.
  a->Destroy();
  b->Destroy();
  const Ref<Object> fresh = Make(R"({"size":[50,24]})", list.Get());
  EXPECT_EQ(fresh->WorldPosition().y, -8 - 12);
  EXPECT_EQ(list->GetRect()->Height(), 8 + 24 + 6);
}

TEST_F(LayoutTest, CellsMayBeMovedUntilTheLayoutChanges) {
  const Ref<Object> row = Make(R"({"size":[100,20],"RowLayout":{},"children":[
      {"name":"A","size":[10,10]},{"name":"B","size":[10,10]}]})");
  const Ref<Object> b = row->Find("B");
  // Code that makes cells sets their position to 0; the layout still places them.
  b->SetLocalPosition({});
  world.Step(0.1f);
  EXPECT_EQ(b->LocalPosition(), Vec3(-35, 5));
  b->SetLocalPosition({0, 0});
  world.Step(0.1f);
  EXPECT_EQ(b->LocalPosition(), Vec3(0, 0));
  row->Find("A")->Hide();
  EXPECT_EQ(b->LocalPosition(), Vec3(-45, 5));
}

TEST_F(LayoutTest, RowsShareOutTheRoomThatIsLeft) {
  const Ref<Object> row = Make(R"({"size":[200,50],"RowLayout":{"Align":"center"},"children":[
      {"name":"A","size":[20,10]},
      {"name":"B","size":[20,10],"LayoutElement":{"Preferred":[40,-1],"Flexible":[1,-1]}},
      {"name":"C","size":[20,10],"LayoutElement":{"Min":[30,-1],"Flexible":[2,-1]}}]})");
  EXPECT_EQ(row->Find("A")->LocalPosition(), Vec3(-90, 0));
  EXPECT_FLOAT_EQ(row->Find("B")->GetRect()->Width(), 40 + 110 / 3.0f);
  EXPECT_FLOAT_EQ(row->Find("C")->GetRect()->Width(), 30 + 220 / 3.0f);
}

TEST_F(LayoutTest, AFlexibleChildGivesRoomBack) {
  const Ref<Object> row = Make(R"({"size":[200,50],"RowLayout":{},"children":[
      {"name":"A","size":[20,10],"LayoutElement":{"Flexible":[1,0]}}, {"name":"B","size":[20,10]}]})");
  EXPECT_FLOAT_EQ(row->Find("A")->GetRect()->Width(), 180);
  row->Find("B")->GetRect()->SetSize({90, 10});
  EXPECT_FLOAT_EQ(row->Find("A")->GetRect()->Width(), 110);
}

TEST_F(LayoutTest, GridsBreakWhereTheRoomEnds) {
  const Ref<Object> grid = Make(R"({"size":[250,0],"pivot":"top","ContentFit":{"Height":true},
      "GridLayout":{"Cell":[70,40],"Spacing":[10,5],"Align":"top"},"children":[
        {"name":"C","repeat":4,"size":[1,1]}]})");
  EXPECT_EQ(grid->Find("C0")->LocalPosition(), Vec3(-80, -20));
  EXPECT_EQ(grid->Find("C3")->LocalPosition(), Vec3(-80, -65));
  EXPECT_EQ(grid->GetRect()->Height(), 85);
}

TEST_F(LayoutTest, AGridMayKeepTheCellsOfHiddenChildrenAndCentreItsLastRow) {
  const Ref<Object> grid = Make(R"({"size":[250,0],"pivot":"top",
      "GridLayout":{"Cell":[70,40],"Spacing":[10,5],"Align":"top","KeepsCells":true,"AlignsLastRow":true},"children":[
        {"name":"C","repeat":5,"size":[1,1]}]})");
  grid->Find("C0")->Hide();
  EXPECT_EQ(grid->Find("C1")->LocalPosition(), Vec3(0, -20));
  EXPECT_EQ(grid->Find("C3")->LocalPosition(), Vec3(-40, -65));
}

// Whatever is changed in whatever order, what is read is what a layout from scratch gives.
TEST_F(LayoutTest, LazyLayoutsAgreeWithFreshOnes) {
  const char* const kinds[] = {
      R"({"size":[80,60],"anchor":"stretch","ColumnLayout":{"Spacing":3,"Stretch":true},"ContentFit":{"Height":true}})",
      R"({"size":[50,40],"RowLayout":{"Spacing":2,"Align":"right"},"ContentFit":{"Width":true,"Height":true}})",
      R"({"size":[90,30],"anchor":"top right","GridLayout":{"Cell":[20,10]},"ContentFit":{"Height":true}})",
      R"({"size":[30,20],"anchor":"bottom stretch","pivot":"left"})",
      R"({"at":[5,5]})",
  };
  Random::Seed(std::getenv("SEED") ? std::atoi(std::getenv("SEED")) : 7);
  const Ref<Object> root = Make(R"({"size":[400,400]})");
  std::vector<Ref<Object>> all{root};
  const auto any = [&] { return all[std::size_t(Random::Range(0, int(all.size())))]; };
  for (int i = 0; i < 60; ++i) all.push_back(Make(kinds[Random::Range(0, 5)], any().Get()));

  for (int round = 0; round < 400; ++round) {
    for (int change = Random::Range(0, 4); change >= 0; --change) {
      const Ref<Object> object = any();
      switch (Random::Range(0, 6)) {
        case 0: object->SetShown(object == root || !object->IsShown()); break;
        case 1:
          if (object->GetRect())
            object->GetRect()->SetOwnSize({float(Random::Range(0, 50)), float(Random::Range(0, 50))});
          break;
        case 2:
          if (object != root) object->SetSiblingIndex(Random::Range(0, 4));
          break;
        case 3:
          if (const Ref<Object> parent = any(); object != root && !parent->IsInside(object.Get()))
            object->PlaceUnder(parent.Get());
          break;
        case 4:
          if (object->GetRect()) object->GetRect()->SetPivot({0.5f, float(Random::Range(0, 2))});
          break;
        case 5: world.Step(0.02f); break;
      }
    }
    const Ref<Object> looked = any();
    if (!looked->IsShownInTree()) continue;
    const Vec3 seen = looked->WorldPosition();
    const Vec2 size = looked->GetRect() ? looked->GetRect()->Size() : Vec2{};
    for (int pass = 0; pass < 3; ++pass)
      for (const Ref<Object>& object : all)
        if (object->IsShownInTree() && object->GetRect()) object->GetRect()->LayOut();
    ASSERT_NEAR(Distance(looked->WorldPosition(), seen), 0, 0.01f) << round << " " << looked->Path();
    if (looked->GetRect()) ASSERT_NEAR(Distance(looked->GetRect()->Size(), size), 0, 0.01f) << round;
  }
}

}  // namespace
}  // namespace kestrune
