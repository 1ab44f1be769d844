#pragma once

#include <filesystem>

namespace kestrune {

// Makes sound/NAME.wav from every line of content/sound/effects.txt, sound/NAME.ogg from every song in
// content/sound/music, and sound/catalogue.json with how each may be played.
void BuildSounds(const std::filesystem::path& source, const std::filesystem::path& target);

}  // namespace kestrune
