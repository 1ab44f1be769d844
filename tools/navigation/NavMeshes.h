#pragma once

#include <filesystem>

#include "engine/base/Json.h"
#include "engine/navigation/NavShape.h"

namespace kestrune {

// Reads the outline of a map; content/README.md shows how it is written. Throws where it is wrong.
NavShape ReadNavShape(const Json& written);

// Turns "navigation/<name>.json" into the meshes that agents walk on.
void BuildNavMeshes(const std::filesystem::path& source, const std::filesystem::path& target);

}  // namespace kestrune
