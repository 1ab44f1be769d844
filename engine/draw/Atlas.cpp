/*
 * Reads sprite atlases from JSON and keeps them for the whole run. Load fills an atlas on first
 * request through Read, which registers its page files with Pages and turns pixel rectangles into
 * texture coordinates. References in content go through the loader below, which uses the same
 * cache.
 */
#include "engine/draw/Atlas.h"

#include <array>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/draw/Pages.h"
#include "engine/scene/ContentFiles.h"
#include "engine/scene/FieldType.h"

namespace kestrune {

namespace {

// Missing numbers stay 0 and surplus ones are ignored: [5, 7] read as four gives 5, 7, 0, 0.
template <std::size_t Count>
std::array<float, Count> ReadNumbers(const Json& list) {
  std::array<float, Count> numbers{};
  for (std::size_t i = 0; i < std::min(Count, list.Items().size()); ++i) numbers[i] = list.Items()[i].AsNumber<float>();
  return numbers;
}

// An atlas without sprites, as after a failed read, counts as not found.
const ReferenceLoader atlasLoader("Atlas", [](std::string_view name) -> ReferenceContent::Found {
  Atlas& atlas = Atlas::Load(name);
  return atlas.Sprites().empty() ? ReferenceContent::Found{} : ReferenceContent::Found{&atlas, &atlas.GetLife()};
});

}  // namespace

Atlas& Atlas::Load(std::string_view name) {
  static std::map<std::string, std::unique_ptr<Atlas>, std::less<>> atlases;
  const auto found = atlases.find(name);
  if (found != atlases.end()) return *found->second;
  const std::string key(name);
  // Stored before reading, so a broken atlas is not read again at each request. The unique_ptr
  // keeps its address fixed while the map grows.
  Atlas& atlas = *(atlases[key] = std::unique_ptr<Atlas>(new Atlas(key)));
  atlas.Read();
  return atlas;
}

const std::vector<Atlas*>& Atlas::All() {
  static const std::vector<Atlas*> all = [] {
    std::vector<Atlas*> atlases;
    for (const std::string& path : ContentFiles::List("atlas"))
      if (path.ends_with(".json")) atlases.push_back(&Load(std::filesystem::path(path).stem().string()));
    return atlases;
  }();
  return all;
}

Ref<Sprite> Atlas::Find(std::string_view sprite) {
  const auto found = sprites.find(sprite);
  if (found != sprites.end()) return &found->second;
  // The set accepts each name once, which limits the warning to the first miss.
  if (missing.emplace(sprite).second) Log::Warning("{} has no sprite \"{}\"", name, sprite);
  return {};
}

void Atlas::Read() {
  const auto text = ContentFiles::Read("atlas/" + name + ".json");
  const auto json = text ? Json::Parse(*text) : std::nullopt;
  if (!json) return Log::Error("The atlas {} cannot be read", name);

  std::vector<std::uint16_t> pages;
  for (const Json& page : (*json)["pages"].Items())
    pages.push_back(Pages::AddFile(ContentFiles::Folder() / "atlas" / page.AsText()));
  for (const auto& [spriteName, entry] : (*json)["sprites"].Members()) {
    const auto page = entry["page"].AsNumber<std::size_t>();
    // The JSON gives an index into its own page list, which is translated below to the number from
    // Pages. A bad index skips just this sprite.
    if (page >= pages.size()) {
      Log::Error("{}: the sprite \"{}\" is on no page", name, spriteName);
      continue;
    }
    const auto [x, y, width, height] = ReadNumbers<4>(entry["rect"]);
    const auto size = ReadNumbers<2>(entry["size"]), pivot = ReadNumbers<2>(entry["pivot"]);
    Sprite& sprite = sprites[spriteName];
    sprite.name = spriteName;
    sprite.page = pages[page];
    // Divides both corners by the page size: if that were 1024, x 256 and width 128 would span
    // 0.25 to 0.375.
    sprite.uv = {Vec2{x, y} / Pages::Size, Vec2{x + width, y + height} / Pages::Size};
    sprite.size = {size[0], size[1]};
    sprite.pivot = {pivot[0], pivot[1]};
    sprite.border = ReadNumbers<4>(entry["border"]);
  }
}

}  // namespace kestrune
