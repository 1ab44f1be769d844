#include "tools/art/EmojiFont.h"

#include <fmt/format.h>
#include <ft2build.h>
#include <hb-ft.h>
#include <hb.h>

#include <stdexcept>
#include FT_FREETYPE_H

namespace kestrune {

struct EmojiFont::Face {
  FT_Library library = nullptr;
  FT_Face face = nullptr;
  hb_font_t* font = nullptr;

  ~Face() {
    if (font) hb_font_destroy(font);
    if (face) FT_Done_Face(face);
    FT_Done_FreeType(library);
  }
};

EmojiFont::EmojiFont() : face(std::make_unique<Face>()) {
  constexpr char File[] = "/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf";
  FT_Init_FreeType(&face->library);
  if (FT_New_Face(face->library, File, 0, &face->face) || FT_Select_Size(face->face, 0))
    throw std::runtime_error(fmt::format("{} cannot be read; it comes with fonts-noto-color-emoji", File));
  face->font = hb_ft_font_create(face->face, nullptr);
}

EmojiFont::~EmojiFont() = default;

Picture EmojiFont::Draw(const std::string& emoji) {
  hb_buffer_t* buffer = hb_buffer_create();
  hb_buffer_add_utf8(buffer, emoji.data(), static_cast<int>(emoji.size()), 0, -1);
  hb_buffer_guess_segment_properties(buffer);
  hb_shape(face->font, buffer, nullptr, 0);
  unsigned count = 0;
  const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(buffer, &count);
  const unsigned glyph = count > 0 ? glyphs[0].codepoint : 0;
  hb_buffer_destroy(buffer);
  if (count != 1 || glyph == 0 || FT_Load_Glyph(face->face, glyph, FT_LOAD_COLOR) ||
      face->face->glyph->bitmap.pixel_mode != FT_PIXEL_MODE_BGRA)
    throw std::runtime_error(fmt::format("\"{}\" is no emoji of the font", emoji));
  const FT_Bitmap& bitmap = face->face->glyph->bitmap;
  return {static_cast<int>(bitmap.width), static_cast<int>(bitmap.rows), bitmap.buffer, bitmap.pitch};
}

}  // namespace kestrune
