/*
 * Turns text with markup into textured quads and link areas. Shape splits the text into parts of
 * one font and run, has HarfBuzz turn them into letters and lets ICU find the line breaks. Arrange
 * then breaks lines, shrinks the text if the style wants it and builds the quads, relative to the
 * lower left corner of the area. Both steps keep their results and compare ages, so public calls
 * may come in any order and repeat cheaply. Letters stay in text order and measure in shares of
 * the text size, which line breaking relies on.
 */
#include "engine/draw/TextLayout.h"

#include <hb.h>
#include <unicode/brkiter.h>
#include <unicode/uchar.h>

#include <algorithm>
#include <cmath>
#include <memory>

#include "engine/draw/Fonts.h"
#include "engine/draw/GlyphCache.h"

namespace kestrune {

namespace {

// Half the height of a capital letter: lines are centred on that.
constexpr float MiddleOfLetters = 0.36f;
// Below this share of its size a text is left to hang over.
constexpr float LeastShrink = 0.4f;
// A text shrinks this far to keep a long word in one line.
constexpr float LeastShrinkForWord = 0.6f;
// Marks a control character, which keeps its place among the letters but is not drawn.
constexpr std::uint32_t NoGlyph = ~0u;

// Break iterators are costly to make and are therefore kept.
icu::BreakIterator& Breaks(bool ofLines) {
  const auto make = [](auto create) {
    UErrorCode error = U_ZERO_ERROR;
    return std::unique_ptr<icu::BreakIterator>(create(icu::Locale::getRoot(), error));
  };
  static const auto lines = make(icu::BreakIterator::createLineInstance);
  static const auto characters = make(icu::BreakIterator::createCharacterInstance);
  return ofLines ? *lines : *characters;
}

// Plain line breaks would split Japanese words anywhere.
icu::BreakIterator& JapanesePhrases() {
  UErrorCode error = U_ZERO_ERROR;
  static const std::unique_ptr<icu::BreakIterator> phrases(
      icu::BreakIterator::createLineInstance("ja@lb=strict;lw=phrase", error));
  // Without the phrase rules, the plain line breaks have to do.
  return phrases ? *phrases : Breaks(true);
}

// Covers hiragana and katakana. Text in Chinese characters alone does not count, so it keeps the
// plain line breaks.
bool IsKana(char16_t character) {
  return character >= 0x3041 && character <= 0x30fa;
}

bool IsHangul(char16_t character) {
  return character >= 0xac00 && character <= 0xd7a3;
}

}  // namespace

void TextLayout::SetText(std::string_view newText) {
  if (text == newText) return;
  text = newText;
  // Age 0 stands for out of date; this works as long as Fonts::Age() is never 0 itself.
  shapedAge = 0;
}

void TextLayout::SetStyle(const TextStyle& newStyle) {
  if (style == newStyle) return;
  // Only these two change which glyphs are chosen. A new size, colour or alignment needs arranging
  // but no shaping.
  if (style.markup != newStyle.markup || style.heavy != newStyle.heavy) shapedAge = 0;
  style = newStyle;
  arrangedAge = 0;
}

// Measures at the full text size, without the shrinking that Arrange may do, and leaves the
// arranged quads alone.
Vec2 TextLayout::PreferredSize(float width) {
  Shape();
  return SizeOf(BreakLines(width));
}

// The larger ratio of text to area after shrinking: above 1 the text sticks out.
float TextLayout::Overhang(Vec2 areaSize) {
  Arrange(areaSize);
  return arrangedOverhang;
}

void TextLayout::Draw(Painter& painter, const Transform2& toWorld, const Rectangle& area, const Look& look) {
  if (text.empty()) return;
  Arrange(area.Size());
  // The quads do not depend on where the area is, so a text that moves without changing size is
  // not arranged again.
  painter.DrawQuads(quads, toWorld * Transform2{1, 0, 0, 1, area.min.x, area.min.y}, look);
}

const std::string& TextLayout::LinkAt(const Rectangle& area, Vec2 point) {
  Arrange(area.Size());
  for (const Link& link : links)
    if (link.area.Contains(point - area.min)) return runs[link.run].link;
  static const std::string none;
  return none;
}

// Counts what readers see as characters, without markup: an e followed by a combining accent is
// one.
int TextLayout::CountCharacters() {
  Shape();
  icu::BreakIterator& characters = Breaks(false);
  characters.setText(icu::UnicodeString(false, plain.data(), int(plain.size())));
  int count = 0;
  while (characters.next() != icu::BreakIterator::DONE) ++count;
  return count;
}

int TextLayout::CountCharacters(std::string_view plainText) {
  TextLayout layout;
  // Set directly, which is fine because nothing has been shaped yet.
  layout.style.markup = false;
  layout.SetText(plainText);
  return layout.CountCharacters();
}

void TextLayout::SetLanguage(std::string_view language) {
  Fonts::SetLanguage(language);
}

// --- Shaping

void TextLayout::Shape() {
  if (shapedAge == Fonts::Age()) return;
  shapedAge = Fonts::Age();
  // The quads and links refer to the old letters and runs, so they have to be made anew as well.
  arrangedAge = 0;
  // Pure ASCII without these two characters holds no markup, so each byte can become one UTF-16
  // unit and a single default run is enough.
  if (std::ranges::all_of(text, [](char c) { return std::uint8_t(c) < 0x80 && c != '<' && c != '\\'; })) {
    // Most texts that change are numbers; these keep the memory of the text before.
    plain.resize(text.size());
    std::ranges::copy(text, plain.begin());
    runs.assign(1, {});
  } else {
    Markup markup = Markup::Parse(text, style.markup);
    plain = std::move(markup.plain);
    runs = std::move(markup.runs);
  }
  letters.clear();

  icu::BreakIterator& characters = Breaks(false);
  const icu::UnicodeString whole(false, plain.data(), int(plain.size()));
  characters.setText(whole);
  std::size_t run = 0;
  int partStart = 0;
  std::uint16_t partFont = 0;
  // HarfBuzz takes one font at a time, so neighbours with the same font and run are shaped
  // together; that keeps kerning and ligatures between them. An empty part is skipped.
  const auto finishPart = [&](int end) {
    if (end > partStart) ShapePart(partStart, end, partFont, run);
    partStart = end;
  };
  std::u32string character;
  for (int start = 0, end = characters.next(); end != icu::BreakIterator::DONE; start = end, end = characters.next()) {
    // A run that starts inside a character takes effect at the next one. The inner loop passes
    // over runs without any text.
    if (run + 1 < runs.size() && start >= runs[run + 1].start) {
      finishPart(start);
      while (run + 1 < runs.size() && start >= runs[run + 1].start) ++run;
    }
    if (u_iscntrl(plain[start])) {
      finishPart(start);
      // The letter has no width, but it gives an empty line something to hold. Since a break
      // counts only when a letter follows it, a line break at the very end adds no line.
      letters.push_back({0, std::uint16_t(run), NoGlyph, start, 0, {}});
      partStart = end;
      continue;
    }
    character.clear();
    // Joins surrogate pairs into code points. The whole character goes to Fonts::Find, so that a
    // letter and its accents share a font.
    for (int i = start; i < end; i = whole.moveIndex32(i, 1)) character += char32_t(whole.char32At(i));
    const std::uint16_t font = Fonts::Find(character, style.heavy || runs[run].heavy);
    if (font != partFont) finishPart(start);
    partFont = font;
  }
  finishPart(int(plain.size()));
  FindBreaks();
}

void TextLayout::ShapePart(int start, int end, std::uint16_t font, std::size_t run) {
  static hb_buffer_t* const buffer = hb_buffer_create();
  hb_buffer_clear_contents(buffer);
  // The buffer receives the whole text, so that HarfBuzz sees the surroundings of the part, and
  // its cluster numbers are positions in plain.
  hb_buffer_add_utf16(buffer, reinterpret_cast<const std::uint16_t*>(plain.data()), int(plain.size()), unsigned(start),
                      end - start);
  hb_buffer_guess_segment_properties(buffer);
  // Must follow the guess, which sets a direction too. Left to right keeps the clusters rising,
  // and so the letters in text order.
  hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
  hb_font_t* const shaping = Fonts::ForShaping(font);
  hb_shape(shaping, buffer, nullptr, 0);

  // Makes advances independent of the text size: 1024 of 2048 units is 0.5, which is 10 at size
  // 20.
  const float unit = 1 / float(hb_face_get_upem(hb_font_get_face(shaping)));
  unsigned count = 0;
  const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
  const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, nullptr);
  for (unsigned i = 0; i < count; ++i)
    letters.push_back({font, std::uint16_t(run), infos[i].codepoint, int(infos[i].cluster),
                       float(places[i].x_advance) * unit,
                       Vec2{float(places[i].x_offset), float(places[i].y_offset)} * unit});
}

void TextLayout::FindBreaks() {
  // Indexed by position in plain; the extra entry is for the break at the end of the text.
  breaks.assign(plain.size() + 1, Break::No);
  icu::BreakIterator& lines = std::ranges::any_of(plain, IsKana) ? JapanesePhrases() : Breaks(true);
  lines.setText(icu::UnicodeString(false, plain.data(), int(plain.size())));
  for (int at = lines.next(); at != icu::BreakIterator::DONE; at = lines.next()) {
    // A break is forced only when it follows a control character; the other hard breaks count as
    // mere opportunities.
    const bool must = lines.getRuleStatus() >= UBRK_LINE_HARD && u_iscntrl(plain[at - 1]);
    // Korean readers want their words whole.
    const bool insideWord = at < int(plain.size()) && IsHangul(plain[at - 1]) && IsHangul(plain[at]);
    // Turkish writes "+%34".
    const bool insideNumber = at < int(plain.size()) && plain[at - 1] == '+' && plain[at] == '%';
    breaks[at] = must ? Break::Must : insideWord || insideNumber ? Break::No : Break::May;
  }
}

// --- Lines

const std::vector<TextLayout::Line>& TextLayout::BreakLines(float width) const {
  // Static, so that its memory is used again.
  static std::vector<Line> lines;
  // The result lives until the next call, which overwrites it for all layouts.
  lines.clear();
  Line line{0, 0, 0, 0};
  // Unlike line.width, this includes the spaces at the end of the line.
  float reached = 0;
  // An opportunity counts only beyond the first letter of the line; finish moves it to the start
  // of the next line and so cancels it.
  std::size_t breakAt = 0;
  float widthAtBreak = 0;
  const auto finish = [&](std::size_t end, float lineWidth) {
    line.end = end;
    line.width = lineWidth;
    // A line is as high as its largest letter; one without letters takes the size of the style.
    line.size = line.first == end ? style.size : 0;
    for (std::size_t i = line.first; i < end; ++i) line.size = std::max(line.size, SizeOf(letters[i]));
    lines.push_back(line);
    line = {end, end, 0, 0};
    reached = 0;
    breakAt = end;
  };

  for (std::size_t i = 0; i < letters.size(); ++i) {
    const Letter& letter = letters[i];
    // Several glyphs can belong to one character, and a line must not end between them.
    const bool isFirst = i == 0 || letters[i - 1].start != letter.start;
    if (isFirst && i > line.first) {
      if (breaks[letter.start] == Break::Must) {
        finish(i, line.width);
      } else if (breaks[letter.start] == Break::May) {
        breakAt = i;
        // line.width leaves out the spaces before the break, so they do not shift centred or
        // right-aligned lines.
        widthAtBreak = line.width;
      }
    }
    reached += letter.advance * SizeOf(letter);
    const bool isSpace = u_isUWhiteSpace(plain[letter.start]);
    // Spaces may hang over the edge and never cause a break themselves.
    if (isSpace) continue;
    // A line keeps at least one letter however narrow the width is, otherwise the loop would not
    // end.
    if (reached > width + 0.01f && i > line.first && isFirst) {
      // At the last opportunity or, in a word longer than the line, right here.
      const bool hasBreak = breakAt > line.first;
      const std::size_t at = hasBreak ? breakAt : i;
      finish(at, hasBreak ? widthAtBreak : line.width);
      // Goes back to the first letter of the new line and measures it again. With letters and
      // spaces 3 wide and a width of 10, "ab cd" reaches 12 at c, so the first line ends before c
      // with width 6 and c is read once more.
      i = at - 1;
      continue;
    }
    line.width = reached;
  }
  // Adds the last line even when it is empty, so there is at least one.
  finish(letters.size(), line.width);
  return lines;
}

Vec2 TextLayout::SizeOf(const std::vector<Line>& lines) const {
  Vec2 size;
  // An empty text takes no room, although BreakLines gives it one line.
  if (letters.empty()) return size;
  for (const Line& line : lines) size = {std::max(size.x, line.width), size.y + line.size * style.lineHeight};
  return size;
}

// --- Arranging

void TextLayout::Arrange(Vec2 areaSize) {
  Shape();
  if (arrangedAge == GlyphCache::Age() && arrangedSize == areaSize) return;
  // Noted before any glyph is fetched: should fetching raise the age, the next call arranges
  // again.
  arrangedAge = GlyphCache::Age();
  arrangedSize = areaSize;
  quads.clear();
  links.clear();

  const bool wraps = style.fit == TextFit::Wrap || style.fit == TextFit::WrapAndShrink;
  const bool shrinks = style.fit == TextFit::Shrink || style.fit == TextFit::WrapAndShrink;
  float scale = 1;
  // Refers to the shared list, so the calls of BreakLines further down renew these lines as well.
  const std::vector<Line>& lines = BreakLines(wraps ? areaSize.x : Unlimited);
  const auto overhang = [&] {
    const Vec2 size = SizeOf(lines) * scale;
    // The last line needs no room below its letters.
    return std::max(size.x / areaSize.x, (size.y - style.size * scale * 0.2f) / areaSize.y);
  };
  // Such a line ended without an opportunity, in the middle of a word.
  const auto splitsWord = [&](const Line& line) {
    return line.end < letters.size() && breaks[letters[line.end].start] == Break::No;
  };
  while (shrinks && scale > LeastShrink &&
         (overhang() > 1.001f || (scale > LeastShrinkForWord && std::ranges::any_of(lines, splitsWord)))) {
    // Without wrapping the width follows the scale, so an overhang of 2 in width is cured by one
    // step to 0.5. With wrapping the lines change as well, so the scale goes down by a twentieth
    // at a time.
    scale = std::max(LeastShrink, wraps ? scale * 0.95f : scale / overhang());
    // Lines are measured unscaled, so the width grows instead: an area of 100 at scale 0.5 has
    // room for 200.
    if (wraps) BreakLines(areaSize.x / scale);
  }
  arrangedOverhang = overhang();

  const float height = SizeOf(lines).y * scale;
  // y points up and top is the upper edge of the text. Centred, a text of 40 in an area of 100
  // starts at 70, with 30 left above and below.
  const float top = style.place == TextPlace::Top      ? areaSize.y
                    : style.place == TextPlace::Bottom ? height
                                                       : (areaSize.y + height) / 2;
  // Each part goes through all lines before the next one starts, so that no shadow or outline
  // covers the face of a neighbouring letter.
  for (const Part part : {Part::Shadow, Part::Outline, Part::Face}) {
    if (part == Part::Shadow && style.shadow == Vec2{}) continue;
    if (part == Part::Outline && style.outline <= 0) continue;
    float y = top;
    for (const Line& line : lines) {
      // Negative for a line that hangs over: centred, it sticks out equally on both sides.
      const float room = areaSize.x - line.width * scale;
      const float x = style.align == TextAlign::Left ? 0 : style.align == TextAlign::Right ? room : room / 2;
      const float lineHeight = line.size * style.lineHeight * scale;
      // Passes the baseline: for size 20 and a line height of 24 it lies 12 + 7.2 = 19.2 below the
      // top of the line.
      AddLetters(line, {x, y - lineHeight / 2 - line.size * scale * MiddleOfLetters}, scale, part);
      // Bound to one part, or a text with shadow and outline would collect its links several
      // times.
      if (part == Part::Face) AddLinks(line, {x, y - lineHeight}, scale);
      y -= lineHeight;
    }
  }
}

void TextLayout::AddLetters(const Line& line, Vec2 start, float scale, Part part) {
  const float density = GlyphCache::Density();
  // Letters stand on whole pixels, or they would look blurred.
  const auto snap = [density](float value) { return std::round(value * density) / density; };
  // The shadow uses the widened glyph as well, so that it matches the outlined letter.
  const float outline = part == Part::Face ? 0 : style.outline;
  const Vec2 shift = part == Part::Shadow ? style.shadow : Vec2{};
  Vec2 pen = start;
  for (std::size_t i = line.first; i < line.end; ++i) {
    const Letter& letter = letters[i];
    if (letter.glyph == NoGlyph) continue;
    const float size = SizeOf(letter) * scale;
    const GlyphCache::Glyph& glyph = GlyphCache::Get(letter.font, letter.glyph, size * density, outline * density);
    const Vec2 origin = pen + letter.offset * size + shift;
    // Comes before the check below, so that spaces still take their room. The pen itself is not
    // rounded, or the errors would add up along the line.
    pen.x += letter.advance * size;
    // Glyphs with their own colours, such as emoji, are drawn once and have no shadow or outline.
    if (glyph.area.Size() == Vec2{} || (glyph.hasColors && part != Part::Face)) continue;

    const Markup::Run& run = runs[letter.run];
    Color color = part == Part::Shadow    ? style.shadowColor
                  : part == Part::Outline ? style.outlineColor
                  : run.hasColor          ? run.color
                                          : style.color;
    // White leaves the glyph's own colours as they are; only the transparency of the text applies.
    if (glyph.hasColors) color = {1, 1, 1, color.a};
    const Vec2 at{snap(origin.x), snap(origin.y)};
    const Vec2 min = at + glyph.area.min / density, max = at + glyph.area.max / density;
    Vertex vertex;
    vertex.color = color.Packed();
    vertex.page = glyph.page;
    const auto add = [&](Vec2 position, Vec2 uv) {
      vertex.position = position;
      vertex.uv = uv;
      quads.push_back(vertex);
    };
    // The corners go round from the lower left. uv.max.y is the lower edge of the glyph, so it
    // belongs to min.y.
    add(min, {glyph.uv.min.x, glyph.uv.max.y});
    add({max.x, min.y}, glyph.uv.max);
    add(max, {glyph.uv.max.x, glyph.uv.min.y});
    add({min.x, max.y}, glyph.uv.min);
  }
}

void TextLayout::AddLinks(const Line& line, Vec2 start, float scale) {
  float x = start.x;
  for (std::size_t i = line.first; i < line.end; ++i) {
    const Letter& letter = letters[i];
    const float end = x + letter.advance * SizeOf(letter) * scale;
    if (!runs[letter.run].link.empty()) {
      // Letters of one run on one line share an area, and a link that wraps gets one for each
      // line. The heights are copies of the same start.y, so comparing them exactly works.
      const bool goesOn = !links.empty() && links.back().run == letter.run && links.back().area.min.y == start.y;
      if (goesOn)
        links.back().area.max.x = end;
      else
        links.push_back({{{x, start.y}, {end, start.y + line.size * style.lineHeight * scale}}, letter.run});
    }
    x = end;
  }
}

}  // namespace kestrune
