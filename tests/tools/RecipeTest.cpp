#include <gtest/gtest.h>

#include "tools/Recipe.h"

namespace kestrune {
namespace {

std::vector<Recipe> Read(std::string_view text) {
  Words words;
  return ReadRecipes(text, "list.txt", words);
}

TEST(Recipe, OneLineWithListsMakesSeveralRecipes) {
  const auto recipes = Read(
      "let tones = {#ff0000,#00ff00}\n"
      "box_{1..2}_{a,b}: box.svg tone=$tones\n"
      "  + 🦁 size=80 label=\"two words\"\n");
  ASSERT_EQ(recipes.size(), 2u);
  EXPECT_EQ(recipes[1].name, "box_2_b");
  ASSERT_EQ(recipes[1].layers.size(), 2u);
  EXPECT_EQ(recipes[1].layers[0].what, "box.svg");
  EXPECT_EQ(recipes[1].layers[0].options.at("tone"), "#00ff00");
  EXPECT_EQ(recipes[1].layers[1].what, "🦁");
  EXPECT_EQ(recipes[1].layers[1].options.at("label"), "two words");
}

TEST(Recipe, NamesTheLineThatIsWrong) {
  const char* const wrong[] = {"a: x\nb_{1..3}: {x,y}\n", "a: x\nb: $nothing\n", "a: x\nb x\n", "a: x\nb: x size\n"};
  for (const char* text : wrong) {
    try {
      Read(text);
      ADD_FAILURE() << text;
    } catch (const std::exception& error) {
      EXPECT_NE(std::string(error.what()).find("list.txt:2"), std::string::npos) << error.what();
    }
  }
}

TEST(Words, ANumberBehindAColourMakesAShadeOfIt) {
  EXPECT_EQ(MixShades("a=#808080+0 #808080-100;"), "a=#808080 #290a38;");
  EXPECT_EQ(MixShades("#808080 -5 #80808"), "#808080 -5 #80808");
}

}  // namespace
}  // namespace kestrune
