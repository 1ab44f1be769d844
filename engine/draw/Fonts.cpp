/*
 * Picks a font for a group of characters and opens font files for FreeType and HarfBuzz. Find
 * tries the fonts in a fixed order through HasAll, which opens each one it asks, so a file is read
 * only when the search or a caller gets to it. The number that Find returns is an index into one
 * shared table, and the other methods take that number. SetLanguage changes the search order and
 * thereby the age.
 */
#include "engine/draw/Fonts.h"

#include <ft2build.h>
#include <hb.h>
#include <unicode/uchar.h>
#include FT_FREETYPE_H

#include <algorithm>
#include <array>
#include <string>

#include "engine/base/Log.h"

namespace kestrune {

namespace {

constexpr std::string_view folder = "/usr/share/fonts/";

struct Font {
  std::string_view file;
  int index = 0;
  FT_Face face = nullptr;
  hb_font_t* shaping = nullptr;
  bool isOpened = false;
};

// The values are places in the table below, so both must keep the same order. A heavy font lies
// ScriptCount places after its regular one: Korean is 2, heavy Korean 2 + 7 = 9, and the emojis
// follow at 14.
enum Script { Latin, Japanese, Korean, SimpleChinese, FullChinese, Thai, Hindi, ScriptCount };
constexpr std::uint16_t Emoji = 2 * ScriptCount;

// The regular ones, the heavy ones, the emojis.
std::array<Font, 2 * ScriptCount + 1> fonts{{
    {"truetype/noto/NotoSans-Regular.ttf"},
    {"opentype/noto/NotoSansCJK-Regular.ttc", 0},
    {"opentype/noto/NotoSansCJK-Regular.ttc", 1},
    {"opentype/noto/NotoSansCJK-Regular.ttc", 2},
    {"opentype/noto/NotoSansCJK-Regular.ttc", 3},
    {"truetype/noto/NotoSansThai-Regular.ttf"},
    {"truetype/noto/NotoSansDevanagari-Regular.ttf"},
    {"truetype/noto/NotoSans-Bold.ttf"},
    {"opentype/noto/NotoSansCJK-Bold.ttc", 0},
    {"opentype/noto/NotoSansCJK-Bold.ttc", 1},
    {"opentype/noto/NotoSansCJK-Bold.ttc", 2},
    {"opentype/noto/NotoSansCJK-Bold.ttc", 3},
    {"truetype/noto/NotoSansThai-Bold.ttf"},
    {"truetype/noto/NotoSansDevanagari-Bold.ttf"},
    {"truetype/noto/NotoColorEmoji.ttf"},
}};

Script eastern = Korean;
std::uint32_t age = 1;

Font& Open(std::uint16_t number) {
  Font& font = fonts[number];
  if (font.isOpened) return font;
  // Set before the attempt, so that a file that cannot be read is reported once and not tried
  // again at each letter.
  font.isOpened = true;
  static const FT_Library library = [] {
    FT_Library made = nullptr;
    FT_Init_FreeType(&made);
    return made;
  }();
  const std::string path = std::string(folder) + std::string(font.file);
  if (FT_New_Face(library, path.c_str(), font.index, &font.face)) {
    font.face = nullptr;
    Log::Error("The font {} cannot be read", path);
  }
  hb_blob_t* blob = hb_blob_create_from_file(path.c_str());
  hb_face_t* face = hb_face_create(blob, font.index);
  font.shaping = hb_font_create(face);
  // The font keeps its own reference to the face, and the face to the blob. Only the references
  // held here are given back.
  hb_face_destroy(face);
  hb_blob_destroy(blob);
  return font;
}

// The joiner and the variation selectors choose between shapes; no font needs glyphs for them.
bool IsInvisible(char32_t character) {
  return character == 0x200d || (character >= 0xfe00 && character <= 0xfe0f);
}

// The characters must not be empty. The first one decides, or a variation selector anywhere that
// asks for the coloured shape, as in a heart followed by U+FE0F.
bool IsEmoji(std::u32string_view characters) {
  return u_hasBinaryProperty(UChar32(characters[0]), UCHAR_EMOJI_PRESENTATION) ||
         characters.find(char32_t(0xfe0f)) != std::u32string_view::npos;
}

bool HasAll(std::uint16_t font, std::u32string_view characters) {
  const FT_Face face = Open(font).face;
  return face && std::ranges::all_of(characters, [&](char32_t character) {
           return IsInvisible(character) || FT_Get_Char_Index(face, character) != 0;
         });
}

}  // namespace

std::uint16_t Fonts::Find(std::u32string_view characters, bool heavy) {
  if (IsEmoji(characters) && HasAll(Emoji, characters)) return Emoji;
  const int weight = heavy ? ScriptCount : 0;
  // The language's own font comes before its neighbours.
  for (const int script : {Latin, eastern, Thai, Hindi, Japanese, SimpleChinese, FullChinese, Korean})
    if (HasAll(std::uint16_t(weight + script), characters)) return std::uint16_t(weight + script);
  // An emoji font may still have what no text font has. If it hasn't either, the Latin font is
  // given though it lacks a glyph.
  return HasAll(Emoji, characters) ? Emoji : std::uint16_t(weight + Latin);
}

void Fonts::SetLanguage(std::string_view language) {
  // The order of the tests matters: "zh-TW" also starts with "zh" and must be caught before the
  // simple form. Languages without a case here, such as "en", get Korean.
  const Script wanted = language.starts_with("ja")                                    ? Japanese
                        : language.ends_with("TW") || language.starts_with("zh-Hant") ? FullChinese
                        : language.starts_with("zh")                                  ? SimpleChinese
                                                                                      : Korean;
  // From "en" to "ko" the search order stays the same, so the age stays too and nothing need be
  // shaped again.
  if (wanted != eastern) ++age;
  eastern = wanted;
}

std::uint32_t Fonts::Age() {
  return age;
}

hb_font_t* Fonts::ForShaping(std::uint16_t font) {
  return Open(font).shaping;
}
FT_FaceRec_* Fonts::Face(std::uint16_t font) {
  return Open(font).face;
}
bool Fonts::HasColors(std::uint16_t font) {
  return font == Emoji;
}

}  // namespace kestrune
