#pragma once

#include <memory>
#include <string>

#include "tools/art/Picture.h"

namespace kestrune {

// The pictures of the colour emoji font, 136 pixels wide.
class EmojiFont {
 public:
  EmojiFont();
  EmojiFont(const EmojiFont&) = delete;
  EmojiFont& operator=(const EmojiFont&) = delete;
  ~EmojiFont();

  // The text must be one emoji; it may be joined from several.
  Picture Draw(const std::string& emoji);

 private:
  struct Face;
  std::unique_ptr<Face> face;
};

}  // namespace kestrune
