#include <fmt/format.h>
#include <gmock/gmock.h>

#include <stdexcept>

#include "tools/tables/TableSource.h"

namespace kestrune {
namespace {

class TableSourceTest : public testing::Test {
 protected:
  std::string Make(std::string_view text) { return source.MakeTable(text, 4); }

  Texts texts;
  TableSource source{texts};
};

TEST_F(TableSourceTest, WorksOutTheFormulasOfEachRow) {
  EXPECT_EQ(Make("Level; Exp=[nice(100 * 1.5 ^ Level)]; Add\n"
                 "# a comment\n"
                 "1..3; 7\n"
                 "4; [Level > 3 ? 2 : 1]\n"),
            "Level;Exp;Add\n1;150;7\n2;230;7\n3;340;7\n4;510;2\n");
}

TEST_F(TableSourceTest, TakesTheLeastAndTheMostOfAnyNumberOfValues) {
  EXPECT_EQ(Make("A; B\n[max(1, 2, 3)]; [min(3, 2, 1, 4)]\n"), "A;B\n3;1\n");
}

TEST_F(TableSourceTest, RepeatsARowForEachValue) {
  EXPECT_EQ(Make("ID=[row]; (Place); Stat;\n"
                 "  Icon=icon_[Place * 2]_$Stat\n"
                 "0..1; ATK, HP\n"),
            "ID;Stat;Icon\n0;ATK;icon_0_ATK\n1;HP;icon_0_HP\n2;ATK;icon_2_ATK\n3;HP;icon_2_HP\n");
  EXPECT_EQ(Make("A\n..2\n3..\n"), "A\n..2\n3..\n") << "a range has two ends";
}

TEST_F(TableSourceTest, ChangesHowRowsAreWrittenAfterALine) {
  EXPECT_EQ(Make("A; B=[A * 2]\n1\n---\nA; B\n2; 5\n"), "A;B\n1;2\n2;5\n");
  EXPECT_THROW(Make("A; B\n1; 2\n---\nB; A\n2; 5\n"), std::runtime_error);
}

TEST_F(TableSourceTest, KnowsWordsListsAndItems) {
  source.ReadTexts("let double(x) = x * 2\nlet size = {3, 5}");
  EXPECT_EQ(Make("let size = {4, 6}\nA; B\n[double(size[1]) + file]; {$Dia,300001}"), "A;B\n16;{300002,300001}\n");
  EXPECT_EQ(Make("A\n[size[0]]"), "A\n3\n") << "the words of a table end with it";
}

TEST_F(TableSourceTest, NumbersTheTextsOfRows) {
  source.ReadTexts("let metals = {Iron|철, Gold|금}\n7..8 [metals[i]]\n9 Get {0}\\n now");
  const int iron = texts.NumberOf("Iron sword|철 검"), gold = texts.NumberOf("Gold sword|금 검");
  EXPECT_EQ(Make("Metal; NameKey=\"[metals[Metal]] sword|[metals[Metal]] 검\"\n0..1\n0"),
            fmt::format("Metal;NameKey\n0;{0}\n1;{1}\n0;{0}\n", iron, gold));
  const std::string table = texts.Table({});
  EXPECT_THAT(table, testing::HasSubstr("\n7;철;Iron\n"));
  EXPECT_THAT(table, testing::HasSubstr("\n9;Get {0}\\n now;Get {0}\\n now\n"));
  EXPECT_THAT(table, testing::HasSubstr(fmt::format("\n{};금 검;Gold sword\n", gold)));
}

TEST_F(TableSourceTest, SaysWhatIsWrong) {
  const std::pair<const char*, const char*> cases[] = {
      {"A; B\n1", "line 2: there is no B"},
      {"A\n1; 2", "line 2: there are 2 cells for 1 columns"},
      {"A\n\n[1 + Level]", "line 3: \"Level\" is unknown"},
      {"A\n[round(1, 2)]", "line 2: \"round\" is unknown"},
      {"A\n[1 +]", "line 2: \"\" is no value"},
      {"A\n[(1]", "line 2: \")\" is missing before \"\""},
      {"let few = {1, 2}\nA\n[few[2]]", "line 3: the list has no place 2"},
  };
  for (const auto& [text, message] : cases) {
    try {
      Make(text);
      ADD_FAILURE() << text;
    } catch (const std::exception& error) {
      EXPECT_STREQ(error.what(), message);
    }
  }
  source.ReadTexts("5 Yes");
  EXPECT_THROW(source.ReadTexts("5 No"), std::runtime_error);
}

}  // namespace
}  // namespace kestrune
