#include "tools/art/Atlas.h"

#include <fmt/format.h>

#include <algorithm>
#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "tools/Files.h"
#include "tools/Recipe.h"
#include "tools/Step.h"
#include "tools/art/Packer.h"
#include "tools/art/SpritePainter.h"

namespace kestrune {

namespace {

constexpr int PageSize = 2048;
constexpr int Padding = 2;  // on each side

std::vector<Packer::Place> Pack(const std::vector<PaintedSprite>& sprites) {
  std::vector<std::size_t> order(sprites.size());
  for (std::size_t i = 0; i < order.size(); ++i) order[i] = i;
  std::ranges::sort(order, {}, [&](std::size_t i) { return std::pair(-sprites[i].picture.Height(), i); });
  std::vector<Packer::Place> places(sprites.size());
  Packer packer(PageSize);
  for (const std::size_t i : order) {
    const Picture& picture = sprites[i].picture;
    places[i] = packer.Add(picture.Width() + 2 * Padding, picture.Height() + 2 * Padding);
    places[i].x += Padding;
    places[i].y += Padding;
  }
  return places;
}

// The edge pixels are doubled outwards, so that stretched sprites have clean edges.
void Place(Picture& page, const Picture& picture, int x, int y) {
  for (const int dx : {-1, 1})
    for (const int dy : {-1, 1}) page.Copy(picture, x + dx, y + dy);
  for (const int d : {-1, 1}) {
    page.Copy(picture, x + d, y);
    page.Copy(picture, x, y + d);
  }
  page.Copy(picture, x, y);
}

void WriteAtlas(const std::filesystem::path& folder, const std::string& name, const std::vector<PaintedSprite>& sprites) {
  const std::vector<Packer::Place> places = Pack(sprites);
  std::vector<int> heights;
  for (std::size_t i = 0; i < sprites.size(); ++i) {
    heights.resize(std::max<std::size_t>(heights.size(), places[i].page + 1));
    int& height = heights[places[i].page];
    height = std::max(height, places[i].y + sprites[i].picture.Height() + Padding);
  }

  JsonWriter json;
  json.BeginObject().Key("pages").BeginList();
  for (std::size_t page = 0; page < heights.size(); ++page) {
    const std::string file = fmt::format("{}_{}.png", name, page);
    Picture picture(PageSize, heights[page]);
    for (std::size_t i = 0; i < sprites.size(); ++i)
      if (places[i].page == static_cast<int>(page)) Place(picture, sprites[i].picture, places[i].x, places[i].y);
    picture.WritePng(folder / file);
    json.Value(file);
  }
  json.EndList().Key("sprites").BeginObject();
  const auto list = [&](std::string_view key, const auto&... numbers) {
    json.Key(key).BeginList();
    (json.Value(numbers), ...);
    json.EndList();
  };
  for (std::size_t i = 0; i < sprites.size(); ++i) {
    const auto& [spriteName, picture, pivot, border] = sprites[i];
    json.Key(spriteName).BeginObject().Member("page", places[i].page);
    list("rect", places[i].x, places[i].y, picture.Width(), picture.Height());
    list("size", picture.Width(), picture.Height());
    list("pivot", pivot[0], pivot[1]);
    list("border", border[0], border[1], border[2], border[3]);
    json.EndObject();
  }
  json.EndObject().EndObject();
  WriteFile(folder / (name + ".json"), json.Text());
}

void BuildAtlas(const std::filesystem::path& list, const std::filesystem::path& folder) {
  const auto read = [&](const std::filesystem::path& file, Words& words) {
    return ReadRecipes(ReadFile(file), file.filename().string(), words);
  };
  Words words;
  read(list.parent_path() / "style.txt", words);
  const std::vector<Recipe> recipes = read(list, words);
  SpritePainter painter(list.parent_path(), words);
  std::string problems;
  for (const Recipe& recipe : recipes) {
    try {
      painter.Paint(recipe);
    } catch (const std::exception& error) {
      problems += fmt::format("{}: {}: {}\n", recipe.place, recipe.name, error.what());
    }
  }
  if (!problems.empty()) throw std::runtime_error(problems);
  WriteAtlas(folder, list.stem().string(), painter.Sprites());
}

}  // namespace

void BuildAtlases(const std::filesystem::path& source, const std::filesystem::path& target) {
  const std::filesystem::path art = source / "art";
  for (const auto& entry : std::filesystem::directory_iterator(art)) {
    const std::filesystem::path& list = entry.path();
    if (!list.filename().string().ends_with("Atlas.txt")) continue;
    RunStep(target, list.stem().string(), {art, source.parent_path() / "tools/art"},
            [&] { BuildAtlas(list, target / "atlas"); });
  }
}

}  // namespace kestrune
