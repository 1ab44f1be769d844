#pragma once

#include <cstdint>
#include <string_view>

struct hb_font_t;
struct FT_FaceRec_;

namespace kestrune {

// The typefaces for all scripts, and which of them has which letter. Files are opened when first needed.
class Fonts {
 public:
  // The first font that has all the characters; the last choice is the main font with its empty box.
  static std::uint16_t Find(std::u32string_view characters, bool heavy);
  static void SetLanguage(std::string_view language);
  // Changes with the language: what was shaped before looks different now.
  static std::uint32_t Age();

  static hb_font_t* ForShaping(std::uint16_t font);
  static FT_FaceRec_* Face(std::uint16_t font);
  // A colour font is a set of pictures of one size.
  static bool HasColors(std::uint16_t font);
};

}  // namespace kestrune
