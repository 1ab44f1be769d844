#pragma once

#include <set>
#include <string>

namespace kestrune {

// What the game's sources ask of the content, as far as it stands there in one piece.
struct SourceNames {
  // Numbers given to a constant whose name ends in "Text", or straight to Localized and its kin; all of app/Texts.h.
  std::set<std::string> texts;
  // Strings given to PlaySFX or PlayBGM, or to a constant whose name ends in "Sound".
  std::set<std::string> sounds;
  // Strings that begin with "icon_" or "ui_"; "{}" stands for anything.
  std::set<std::string> sprites;
  // Strings with a slash that begin with a capital letter.
  std::set<std::string> paths;

  static SourceNames Collect();
  void Read(std::string_view source);
};

}  // namespace kestrune
