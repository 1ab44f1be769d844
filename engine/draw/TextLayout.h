#pragma once

#include <cstdint>
#include <limits>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Markup.h"
#include "engine/draw/Painter.h"
#include "engine/draw/TextStyle.h"

namespace kestrune {

// A text in any script, broken into lines and ready to draw. Setting what is already set costs nothing.
//
// Markup: <color=#RRGGBB>, <size=22>, <b>, <link=id>, each closed by </color> and so on. What is no tag is text.
class TextLayout {
 public:
  static constexpr float Unlimited = std::numeric_limits<float>::infinity();

  void SetText(std::string_view newText);
  const std::string& Text() const { return text; }
  void SetStyle(const TextStyle& newStyle);
  const TextStyle& Style() const { return style; }

  // The size that the text takes when its lines may be this wide.
  Vec2 PreferredSize(float width = Unlimited);

  // How much of the area's width or height the text takes, whichever is more, after shrinking. Above 1 it hangs over.
  float Overhang(Vec2 areaSize);
  // Draws into an area of the space that the transform leads from.
  void Draw(Painter& painter, const Transform2& toWorld, const Rectangle& area, const Look& look = {});

  // The id of the link at a point of the area's space; empty when there is none.
  const std::string& LinkAt(const Rectangle& area, Vec2 point);
  // How many characters a reader counts, markup left out.
  int CountCharacters();

  // The same for a plain text.
  static int CountCharacters(std::string_view plainText);
  // Decides between the shapes that languages give to the same letters: "ko", "ja", "zh-CN", "zh-TW", ...
  static void SetLanguage(std::string_view language);

 private:
  // One shaped letter. Its advance and offset are shares of its run's font size.
  struct Letter {
    std::uint16_t font, run;
    std::uint32_t glyph;
    int start;  // in the plain text
    float advance;
    Vec2 offset;
  };
  struct Line {
    std::size_t first, end;  // letters
    float width, size;
  };
  struct Link {
    Rectangle area;
    std::size_t run;
  };
  enum class Break : std::uint8_t { No, May, Must };
  enum class Part { Shadow, Outline, Face };

  void Shape();
  void ShapePart(int start, int end, std::uint16_t font, std::size_t run);
  void FindBreaks();
  float SizeOf(const Letter& letter) const { return runs[letter.run].size > 0 ? runs[letter.run].size : style.size; }
  // Each call fills the same list anew.
  const std::vector<Line>& BreakLines(float width) const;
  Vec2 SizeOf(const std::vector<Line>& lines) const;

  void Arrange(Vec2 areaSize);
  void AddLetters(const Line& line, Vec2 start, float scale, Part part);
  void AddLinks(const Line& line, Vec2 start, float scale);

  std::string text;
  TextStyle style;

  // What depends on the text alone.
  std::uint32_t shapedAge = 0;
  std::u16string plain;
  std::vector<Markup::Run> runs;
  std::vector<Letter> letters;
  std::vector<Break> breaks;  // for each place in the plain text: whether a line begins there

  // What depends on the area too, measured from its lower left corner.
  Vec2 arrangedSize;
  float arrangedOverhang = 0;
  std::uint32_t arrangedAge = 0;
  std::vector<Vertex> quads;
  std::vector<Link> links;
};

}  // namespace kestrune
