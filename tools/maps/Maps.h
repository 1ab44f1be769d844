#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <string_view>

#include "engine/base/Json.h"
#include "engine/navigation/NavShape.h"

namespace kestrune {

struct MadeMap {
  Json root;
  NavShape navigation;
};

// The path of the template that a character is made from.
using UnitOf = std::function<std::string(int id)>;

// Makes the template and the navigation shape of a map from its text; `read` gives the files that it builds on. Throws
// when something is wrong, and tells where.
MadeMap MakeMap(const std::string& name, const std::function<std::string(const std::string& file)>& read,
                const UnitOf& unitOf);

// "maps/NAME.txt" becomes the template "Map/NAME" with its navigation mesh. The tables must have been built.
void BuildMaps(const std::filesystem::path& source, const std::filesystem::path& target);

}  // namespace kestrune
