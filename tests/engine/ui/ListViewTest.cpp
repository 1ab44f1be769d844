#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <set>

#include "engine/base/Random.h"
#include "engine/ui/ListView.h"
#include "tests/engine/ui/Screenful.h"

namespace kestrune {

class NumberRow : public ListViewItem {
  CONTENT(NumberRow);

 public:
  int shows = -1;
};
REGISTER(NumberRow);

class NumberList : public ListView {
  CONTENT(NumberList);

 public:
  int fills = 0;
  void UpdateElement(ListViewItem& item) override {
    static_cast<NumberRow&>(item).shows = item.Index;
    ++fills;
  }
};
REGISTER(NumberList);

namespace {

class ListViewTest : public Screenful {
 protected:
  NumberList& Make(const std::string& fields) {
    ContentFiles::Put("templates/NumberRow.json", R"({"size":[90,100],"NumberRow":{}})");
    Fill(R"({"name":"List","size":[300,500],"ScrollView":{},"NumberList":{"ElementPrefab":"NumberRow",)" + fields +
         R"(},"children":[{"name":"Content","size":[0,0]}]})");
    return *canvas->Find("List")->Get<NumberList>();
  }
};

TEST_F(ListViewTest, ShowsWhatAFullListWouldShow) {
  const char* const kinds[] = {
      R"("ElementSpacing":[5,10],"ContentPadding":[3,4,5,6])",
      R"("RowCount":3,"ElementSpacing":[5,10],"CenterAlignment":true)",
      R"("Direction":"Horizontal","RowCount":2,"ContentPadding":7)",
  };
  Random::Seed(5);
  for (const char* const kind : kinds) {
    NumberList& list = Make(kind);
    ScrollView& view = *list.Get<ScrollView>();
    const bool vertical = list.Direction() == ScrollDirection::Vertical;
    for (int round = 0; round < 300; ++round) {
      switch (Random::Range(0, 4)) {
        case 0: list.SetElementCount(Random::Range(0, 2) ? Random::Range(0, 20) : Random::Range(0, 5000)); break;
        case 1: list.ScrollTo(Random::Range(0, std::max(list.ElementCount(), 1))); break;
        default: view.SetOffset(view.Offset() + Vec2{1, 1} * float(Random::Range(-400, 400))); break;
      }
      if (Random::Range(0, 8) == 0) world.Step(0.016f);

      // Every element that lies in the view is shown once, at its place, and nothing else is.
      std::set<int> shown;
      for (const Ref<ListViewItem>& item : list.Items())
        if (item->object->IsShown()) {
          EXPECT_EQ(static_cast<NumberRow&>(*item).shows, item->Index);
          EXPECT_TRUE(shown.insert(item->Index).second);
        }
      const float start = vertical ? view.Offset().y : view.Offset().x, length = vertical ? 500 : 300;
      const float size = vertical ? 100 : 90, step = size + (vertical ? list.ElementSpacing().y : 0);
      const float padding = vertical ? list.ContentPadding().top : list.ContentPadding().left;
      for (int i = 0; i < list.ElementCount(); ++i) {
        const float at = padding + float(i / list.RowCount()) * step;
        if (at + size > start && at < start + length) {
          ASSERT_TRUE(shown.contains(i)) << kind << " round " << round << " element " << i;
          const auto item = std::ranges::find(list.Items(), i, [](const auto& ref) { return ref->Index; });
          ASSERT_FLOAT_EQ(vertical ? -(*item)->AnchoredPosition().y : (*item)->AnchoredPosition().x, at);
        }
      }
    }
    canvas->Destroy();
  }
}

TEST_F(ListViewTest, ScrollingFillsOnlyWhatComesIntoView) {
  NumberList& list = Make(R"("ElementSpacing":[0,10])");
  list.SetElementCount(5000);
  EXPECT_EQ(list.Items().size(), 6u);
  list.fills = 0;
  list.ScrollTo(Vec2{0, 115});
  EXPECT_EQ(list.fills, 1);
  list.ScrollToLast();
  EXPECT_LE(list.fills, 7);
  list.fills = 0;
  list.SetElementCount(5000);
  EXPECT_EQ(list.fills, 0) << "the same count does nothing";
  list.UpdateElements();
  EXPECT_EQ(list.fills, 5);
}

TEST_F(ListViewTest, AnEndlessListGoesOnInBothDirections) {
  NumberList& list = Make(R"("CircularView":true,"ElementCount":5)");
  list.ScrollTo(Vec2{0, -100});
  EXPECT_EQ(list.Items().front()->PositionIndex, -1);
  EXPECT_EQ(list.Items().front()->Index, 4);
  list.ScrollTo(Vec2{0, 1200});
  EXPECT_EQ(list.Items().front()->Index, 2);
}

TEST_F(ListViewTest, AnEndlessListShowsWhatAFullOneWouldShow) {
  Random::Seed(7);
  for (int rows = 1; rows <= 4; ++rows) {
    NumberList& list = Make(R"("CircularView":true,"ElementSpacing":[5,10],"RowCount":)" + std::to_string(rows));
    for (int round = 0; round < 200; ++round) {
      if (round % 20 == 0) list.SetElementCount(Random::Range(1, 40));
      const float near = list.GetCurrentScroll().y + float(Random::Range(-300, 300));
      const float start = round % 7 == 0 ? float(Random::Range(-50000, 50000)) : near;
      list.ScrollTo(Vec2{0, start});
      for (int line = -600; line < 600; ++line) {
        const float top = float(line) * 110;
        if (top + 100 <= start || top >= start + 500) continue;
        for (int column = 0; column < rows; ++column) {
          const Vec2 place{float(column) * 95, -top};
          const auto item = std::ranges::find(list.Items(), place, [](auto& ref) { return ref->AnchoredPosition(); });
          ASSERT_NE(item, list.Items().end()) << rows << " rows, round " << round;
          const int count = list.ElementCount();
          ASSERT_EQ(static_cast<NumberRow&>(**item).shows, (line * rows + column + 3000 * count) % count);
          ASSERT_TRUE((*item)->object->IsShown());
        }
      }
    }
    canvas->Destroy();
  }
}

TEST_F(ListViewTest, CountsAndScrollsStayWithinTheirLimits) {
  NumberList& list = Make(R"("ElementSpacing":[0,10],"ContentPadding":20,"ElementCount":23)");
  const auto shown = [&] {
    return std::ranges::count_if(list.Items(), [](auto& at) { return at->object->IsShown(); });
  };
  const auto length = [&] { return list.ScrollRect()->Content->Height(); };
  EXPECT_EQ(list.GetScrollFromIndex(10), (Vec2{0, 920})) << "in the middle of the view";
  EXPECT_EQ(list.GetScrollFromIndex(22), list.GetLastScroll());
  list.SetRowCount(4);
  EXPECT_EQ(length(), 690);
  EXPECT_EQ(list.Items().size(), 24u);
  EXPECT_EQ(shown(), 23);
  list.SetRowCount(150);
  EXPECT_EQ(list.RowCount(), 100);
  list.ScrollToLast();
  EXPECT_EQ(list.GetCurrentScroll(), Vec2{}) << "it is shorter than its view";
  list.SetRowCount(0);
  EXPECT_EQ(list.RowCount(), 1);
  list.SetElementCount(-5);
  EXPECT_EQ(shown(), 0);
  EXPECT_EQ(length(), 30);
}

}  // namespace
}  // namespace kestrune
