/*
 * Makes a navigation mesh from each outline under "navigation". BuildNavMeshes walks the folder
 * and runs one step for each file, which parses the JSON, has ReadNavShape turn it into polygons
 * and writes the mesh built from them. Mistakes in an outline are thrown from wherever they are
 * found, and the step puts the name of the mesh before the message.
 */
#include "tools/navigation/NavMeshes.h"

#include <fmt/format.h>

#include <stdexcept>

#include "tools/Files.h"
#include "tools/Step.h"

namespace kestrune {

namespace {

float ReadNumber(const Json& written) {
  const std::optional<float> number = written.ToNumber<float>();
  if (!number) throw std::runtime_error("wants a number in the place of " + written.Write());
  return *number;
}

// Four numbers are a box: left, bottom, right, top. A list of pairs is any polygon.
NavShape::Polygon ReadPolygon(const Json& written) {
  const std::vector<Json>& items = written.Items();
  // Only the first of the four items decides, so four pairs are still read as a polygon with four
  // corners.
  if (items.size() == 4 && items[0].IsNumber()) {
    const float left = ReadNumber(items[0]), bottom = ReadNumber(items[1]);
    const float right = ReadNumber(items[2]), top = ReadNumber(items[3]);
    // The corners run anticlockwise: 0, 0, 4, 2 becomes (0,0), (4,0), (4,2), (0,2).
    return {{left, bottom}, {right, bottom}, {right, top}, {left, top}};
  }
  if (items.size() < 3)
    throw std::runtime_error("wants four numbers or three points in the place of " + written.Write());
  NavShape::Polygon polygon;
  for (const Json& point : items) {
    if (point.Items().size() != 2) throw std::runtime_error("wants a point in the place of " + point.Write());
    polygon.push_back({ReadNumber(point.Items()[0]), ReadNumber(point.Items()[1])});
  }
  return polygon;
}

}  // namespace

NavShape ReadNavShape(const Json& written) {
  NavShape shape;
  // Members may come in any order or be left out, and without "margin" the shape keeps its
  // default. An unknown name throws, so a misspelt one does not go unnoticed.
  for (const auto& [member, value] : written.Members()) {
    if (member == "ground" || member == "obstacles")
      for (const Json& polygon : value.Items())
        (member == "ground" ? shape.ground : shape.obstacles).push_back(ReadPolygon(polygon));
    else if (member == "gates")
      for (const auto& [name, polygon] : value.Members()) shape.gates.push_back({name, ReadPolygon(polygon)});
    else if (member == "margin")
      shape.margin = ReadNumber(value);
    else
      throw std::runtime_error("does not know \"" + member + "\"");
  }
  return shape;
}

void BuildNavMeshes(const std::filesystem::path& source, const std::filesystem::path& target) {
  // The source folder lies directly in the root of the code, so its parent leads to the tools and
  // the engine.
  const std::filesystem::path folder = source / "navigation", code = source.parent_path();
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
    if (!entry.is_regular_file()) continue;
    const std::filesystem::path& file = entry.path();
    // Relative to the source, so "navigation/a/b.json" becomes "navigation/a/b.mesh" under the
    // target.
    const std::filesystem::path name = file.lexically_relative(source).replace_extension(".mesh");
    // The mesh depends on the code that makes it as well as on the outline, so both are named
    // here.
    RunStep(target, name.string(), {file, code / "tools/navigation", code / "engine/navigation"}, [&] {
      try {
        std::string error;
        const std::optional<Json> written = Json::Parse(ReadFile(file), &error);
        if (!written) throw std::runtime_error(error);
        WriteFile(target / name, BuildNavMesh(ReadNavShape(*written)));
      } catch (const std::exception& failure) {
        throw std::runtime_error(fmt::format("{}: {}", name.string(), failure.what()));
      }
    });
  }
}

}  // namespace kestrune
