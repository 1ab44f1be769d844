#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"

namespace kestrune {

// Splits a text with tags into what is read and how its parts look.
struct Markup {
  struct Run {
    int start = 0;  // in the plain text; it reaches to the next run
    Color color;
    bool hasColor = false, heavy = false;
    float size = 0;  // 0 for the text's own
    std::string link;
  };

  std::u16string plain;
  std::vector<Run> runs;  // at least one

  // With tags off, everything is plain.
  static Markup Parse(std::string_view text, bool tags);
};

}  // namespace kestrune
