#include "tools/art/Atlas.h"

#include <fmt/format.h>

#include <algorithm>
#include <future>
#include <map>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/Json.h"
#include "tools/Files.h"
#include "tools/Recipe.h"
#include "tools/Step.h"
#include "tools/art/CompressedPage.h"
#include "tools/art/Packer.h"
#include "tools/art/SpritePainter.h"

namespace kestrune {

namespace {

constexpr int PageSize = 2048;
constexpr int Padding = 2;  // on each side

std::vector<Packer::Place> Pack(const std::vector<const PaintedSprite*>& sprites) {
  std::vector<std::size_t> order(sprites.size());
  for (std::size_t i = 0; i < order.size(); ++i) order[i] = i;
  std::ranges::sort(order, {}, [&](std::size_t i) { return std::pair(-sprites[i]->picture.Height(), i); });
  std::vector<Packer::Place> places(sprites.size());
  Packer packer(PageSize);
  // Sprites that look the same share a place.
  std::map<std::pair<int, std::string_view>, Packer::Place> known;
  for (const std::size_t i : order) {
    const Picture& picture = sprites[i]->picture;
    const auto [found, isNew] = known.try_emplace({picture.Width(), picture.Pixels()});
    if (isNew) {
      found->second = packer.Add(picture.Width() + 2 * Padding, picture.Height() + 2 * Padding);
      found->second.x += Padding;
      found->second.y += Padding;
    }
    places[i] = found->second;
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

void WriteAtlas(const std::filesystem::path& folder, const std::string& name,
                const std::vector<const PaintedSprite*>& sprites) {
  const std::vector<Packer::Place> places = Pack(sprites);
  std::vector<int> heights;
  for (std::size_t i = 0; i < sprites.size(); ++i) {
    heights.resize(std::max<std::size_t>(heights.size(), places[i].page + 1));
    int& height = heights[places[i].page];
    height = std::max(height, places[i].y + sprites[i]->picture.Height() + Padding);
  }

  std::vector<std::future<void>> compressing;
  JsonWriter json;
  json.BeginObject().Key("pages").BeginList();
  for (std::size_t page = 0; page < heights.size(); ++page) {
    const std::string file = fmt::format("{}_{}.png", name, page);
    Picture picture(PageSize, heights[page]);
    for (std::size_t i = 0; i < sprites.size(); ++i)
      if (places[i].page == static_cast<int>(page)) Place(picture, sprites[i]->picture, places[i].x, places[i].y);
    picture.WritePng(folder / file);
    json.Value(file);
    // Compresses only pages that have changed, because most changes leave most pages as they were.
    compressing.push_back(std::async(std::launch::async, [png = folder / file] {
      RunStep(png.parent_path().parent_path(), png.stem().string(), {png}, [&] { WriteCompressedPage(png); });
    }));
  }
  for (std::future<void>& page : compressing) page.get();
  json.EndList().Key("sprites").BeginObject();
  const auto list = [&](std::string_view key, const auto&... numbers) {
    json.Key(key).BeginList();
    (json.Value(numbers), ...);
    json.EndList();
  };
  for (std::size_t i = 0; i < sprites.size(); ++i) {
    const PaintedSprite& sprite = *sprites[i];
    const Picture& picture = sprite.picture;
    json.Key(sprite.name).BeginObject().Member("page", places[i].page);
    list("rect", places[i].x, places[i].y, picture.Width(), picture.Height());
    list("size", sprite.Width(), sprite.Height());
    list("pivot", sprite.pivot[0], sprite.pivot[1]);
    list("border", sprite.border[0], sprite.border[1], sprite.border[2], sprite.border[3]);
    json.EndObject();
  }
  json.EndObject().EndObject();
  WriteFile(folder / (name + ".json"), json.Text());
}

void BuildAtlas(SpritePainter& painter, const std::filesystem::path& folder) {
  std::vector<const PaintedSprite*> sprites;
  std::string problems;
  for (const Recipe& recipe : painter.Recipes()) {
    try {
      sprites.push_back(&painter.Paint(recipe.name));
    } catch (const std::exception& error) {
      problems += fmt::format("{}: {}: {}\n", recipe.place, recipe.name, error.what());
    }
  }
  if (!problems.empty()) throw std::runtime_error(problems);
  WriteAtlas(folder, painter.List().stem().string(), sprites);
}

}  // namespace

void BuildAtlases(const std::filesystem::path& source, const std::filesystem::path& target) {
  const std::filesystem::path art = source / "art", style = art / "style.txt";
  Words words;
  ReadRecipes(ReadFile(style), "style.txt", words);
  SpritePainter::All painters;
  for (const auto& entry : std::filesystem::directory_iterator(art))
    if (entry.path().filename().string().ends_with("Atlas.txt"))
      painters.push_back(std::make_unique<SpritePainter>(entry.path(), words, painters));
  const auto build = [&](const SpritePainter& painter, const std::function<void()>& work) {
    const auto files = painter.Inputs();
    std::vector<std::filesystem::path> inputs(files.begin(), files.end());
    inputs.insert(inputs.end(), {style, source.parent_path() / "tools/art"});
    RunStep(target, painter.List().stem().string(), inputs, work);
  };
  for (const auto& painter : painters) build(*painter, [&] { BuildAtlas(*painter, target / "atlas"); });
  // The icon is a file of its own, because the window needs it before any atlas is loaded.
  SpritePainter icon(art / "icon.txt", words, painters);
  build(icon, [&] { icon.Paint("icon").picture.WritePng(target / "icon.png"); });
}

}  // namespace kestrune
