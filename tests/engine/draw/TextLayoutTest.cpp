#include <gtest/gtest.h>

#include <cmath>

#include "engine/draw/GlyphCache.h"
#include "engine/draw/Pages.h"
#include "engine/draw/TextLayout.h"

namespace kestrune {
namespace {

TEST(TextLayout, TakesOnlyKnownTagsOutOfTheText) {
  const std::pair<const char*, int> cases[] = {
      {"plain", 5},
      {"<color=#FF0000>red</color>", 3},
      {"<size=22>a<b>b</b></size>c", 3},
      {"<link=\"7\">x</link>", 1},
      {"1 < 2 > 0", 9},
      {"<color=red>x", 12},
      {"<i>x</i>", 8},
      {"<size=-5>x", 10},
      {"a<<b>b", 3},
      {"half a tag <color=#FF", 11},
      {"half a tag </col", 11},
      {"no tag <-", 9},
      {"", 0},
  };
  for (const auto& [text, count] : cases) {
    TextLayout layout;
    layout.SetText(text);
    EXPECT_EQ(layout.CountCharacters(), count) << text;
    EXPECT_EQ(TextLayout::CountCharacters(text), int(std::string_view(text).size()));
  }
}

TEST(TextLayout, CountsCharactersAsReadersDo) {
  EXPECT_EQ(TextLayout::CountCharacters("안녕하세요"), 5);
  EXPECT_EQ(TextLayout::CountCharacters("👨‍👩‍👧‍👦🇰🇷👍🏽"), 3);
  EXPECT_EQ(TextLayout::CountCharacters("नमस्ते"), 3);
  EXPECT_EQ(TextLayout::CountCharacters("ที่นี่"), 2);
}

TEST(TextLayout, BreaksLinesWhereTheScriptAllowsIt) {
  const auto lines = [](std::string_view text, float width) {
    TextLayout layout;
    layout.SetStyle({.size = 20, .lineHeight = 1});
    layout.SetText(text);
    const Vec2 size = layout.PreferredSize(width);
    EXPECT_LE(size.x, width + 0.1f) << text;
    return std::lround(size.y / 20);
  };
  EXPECT_EQ(lines("one two three", 1000), 1);
  EXPECT_EQ(lines("one\ntwo\n\\nthree", 1000), 4) << "written out, too";
  EXPECT_EQ(lines("one two three", 90), 2);
  EXPECT_EQ(lines("ภาษาไทยไม่มีช่องว่าง", 100), 2);
  EXPECT_EQ(lines("日本語の文章です", 100), 2);
  // Longer than any line: broken anywhere.
  EXPECT_GE(lines("aaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaa", 100), 3);
  // A Korean word goes to the next line whole: the first line ends after four letters, not five.
  EXPECT_EQ(lines("드래곤 강화하기", 100), 2);
  // A Turkish percentage, too: the plus would fit into the first line, and the rest into the second.
  EXPECT_EQ(lines("aaaa +%34 a", 65), 3);
}

TEST(TextLayout, FitsIntoTheWidthItAskedFor) {
  TextLayout layout;
  for (const char* text : {"Attack +12.5%", "Xin chào thế giới", "전투력 1,234K", "a b  c   "}) {
    layout.SetText(text);
    const Vec2 size = layout.PreferredSize();
    EXPECT_EQ(layout.PreferredSize(size.x).y, size.y) << text;
  }
}

Rectangle Drawn(TextLayout& layout, Vec2 area) {
  Painter painter;
  layout.Draw(painter, {}, {{0, 0}, area});
  Rectangle drawn{{1e9f, 1e9f}, {-1e9f, -1e9f}};
  for (const Vertex& vertex : painter.Vertices()) {
    drawn.min = {std::min(drawn.min.x, vertex.position.x), std::min(drawn.min.y, vertex.position.y)};
    drawn.max = {std::max(drawn.max.x, vertex.position.x), std::max(drawn.max.y, vertex.position.y)};
  }
  return drawn;
}

TEST(TextLayout, ShrinksUntilItFits) {
  for (const TextFit fit : {TextFit::Shrink, TextFit::WrapAndShrink}) {
    TextLayout layout;
    layout.SetStyle({.size = 40, .fit = fit});
    layout.SetText("Legendary dragon sword");
    const Rectangle drawn = Drawn(layout, {280, 60});
    EXPECT_GT(drawn.Size().x, 100);
    EXPECT_GE(drawn.min.x, -2);
    EXPECT_LE(drawn.max.x, 282);
    EXPECT_GE(drawn.min.y, -2);
    EXPECT_LE(drawn.max.y, 62);
  }
}

TEST(TextLayout, ShrinksBeforeItSplitsAWord) {
  TextLayout layout;
  layout.SetStyle({.size = 40, .fit = TextFit::WrapAndShrink});
  layout.SetText("Drachenschwert");
  const float width = layout.PreferredSize().x * 0.8f;
  const Rectangle drawn = Drawn(layout, {width, 200});
  EXPECT_LE(drawn.Size().x, width + 2);
  EXPECT_LT(drawn.Size().y, 40);
}

TEST(TextLayout, BreaksJapaneseBetweenPhrases) {
  TextLayout layout;
  layout.SetStyle({.size = 20});
  layout.SetText("仲間を");
  const float phrase = layout.PreferredSize().x;
  // The line has room for one letter of the second phrase, which still moves to the next line whole.
  layout.SetText("仲間を呼ぶ");
  EXPECT_NEAR(layout.PreferredSize(phrase + 25).x, phrase, 1);
}

TEST(TextLayout, FindsLinksUnderAPoint) {
  TextLayout layout;
  layout.SetStyle({.size = 20, .align = TextAlign::Left, .place = TextPlace::Top});
  layout.SetText("see <link=guild 7>this guild</link> or not");
  const Rectangle area{{100, 100}, {400, 200}};
  const float before = [] {
    TextLayout start;
    start.SetStyle({.size = 20});
    start.SetText("see ");
    return start.PreferredSize().x;
  }();
  EXPECT_EQ(layout.LinkAt(area, {100 + before + 20, 190}), "guild 7");
  EXPECT_EQ(layout.LinkAt(area, {102, 190}), "");
  EXPECT_EQ(layout.LinkAt(area, {100 + before + 20, 150}), "");
}

TEST(TextLayout, ComesBackAfterItsLettersWereThrownOut) {
  TextLayout layout;
  layout.SetText("Kestrune");
  const Rectangle before = Drawn(layout, {200, 50});
  GlyphCache::SetDensity(2);
  const Rectangle after = Drawn(layout, {200, 50});
  GlyphCache::SetDensity(1);
  EXPECT_NEAR(before.min.x, after.min.x, 2);
  EXPECT_NEAR(before.max.x, after.max.x, 2);
}

// Whether anything is painted on the pixels around the letter, which are blended into its sides.
bool ShinesIn(const GlyphCache::Glyph& letter) {
  const Pages::Painted& page = Pages::AllPainted().at(letter.page - Pages::FirstPainted);
  const auto first = [&](float uv) { return int(std::floor(uv * float(page.size) - 0.5f)); };
  const auto last = [&](float uv) { return int(std::ceil(uv * float(page.size) - 0.5f)); };
  const int left = first(letter.uv.min.x), right = last(letter.uv.max.x);
  const int top = first(letter.uv.min.y), bottom = last(letter.uv.max.y);
  for (int y = top; y <= bottom; ++y)
    for (int x = left; x <= right; ++x)
      if ((x == left || x == right || y == top || y == bottom) && page.bytes.at(y * page.size + x)) return true;
  return false;
}

TEST(GlyphCache, LettersThatWereThrownOutDoNotShineInAtTheSidesOfNewOnes) {
  const auto draw = [](float size) {
    std::vector<GlyphCache::Glyph> letters;
    for (std::uint32_t number = 36; number < 90; ++number) letters.push_back(GlyphCache::Get(0, number, size, 0));
    return letters;
  };
  draw(200);
  GlyphCache::SetDensity(2);
  const std::vector<GlyphCache::Glyph> letters = draw(20);
  EXPECT_EQ(std::ranges::count_if(letters, ShinesIn), 0);
  GlyphCache::SetDensity(1);
}

}  // namespace
}  // namespace kestrune
