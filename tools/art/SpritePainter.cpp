#include "tools/art/SpritePainter.h"

#include <fmt/format.h>
#include <librsvg/rsvg.h>

#include <cmath>
#include <stdexcept>
#include <utility>

#include "tools/Files.h"

namespace kestrune {

SpritePainter::SpritePainter(std::filesystem::path list, Words style, const All& all)
    : list(std::move(list)), words(std::move(style)), all(all) {
  recipes = ReadRecipes(ReadFile(this->list), this->list.filename().string(), words);
  for (const Recipe& recipe : recipes)
    if (!entries.emplace(recipe.name, Entry{.recipe = &recipe}).second)
      throw std::runtime_error(fmt::format("{}: the name {} is taken already", recipe.place, recipe.name));
}

SpritePainter* SpritePainter::OwnerOf(std::string_view sprite) const {
  for (const auto& painter : all)
    if (painter->entries.contains(sprite)) return painter.get();
  return nullptr;
}

std::set<std::filesystem::path> SpritePainter::Inputs() const {
  std::set<std::filesystem::path> inputs;
  for (const Recipe& recipe : recipes) AddInputs(recipe, inputs);
  return inputs;
}

void SpritePainter::AddInputs(const Recipe& recipe, std::set<std::filesystem::path>& inputs) const {
  inputs.insert(list);
  for (const RecipeLayer& layer : recipe.layers) {
    if (layer.what.ends_with(".svg"))
      inputs.insert(list.parent_path() / layer.what);
    else if (const SpritePainter* owner = OwnerOf(layer.what); owner && owner != this)
      owner->AddInputs(*owner->entries.find(layer.what)->second.recipe, inputs);
  }
}

const PaintedSprite& SpritePainter::Paint(std::string_view name) {
  Entry& entry = entries.find(name)->second;
  if (!entry.sprite) {
    if (std::exchange(entry.started, true)) throw std::runtime_error(fmt::format("{} cannot be painted", name));
    entry.sprite = Paint(*entry.recipe);
  }
  return *entry.sprite;
}

PaintedSprite SpritePainter::Paint(const Recipe& recipe) {
  PaintedSprite sprite;
  sprite.name = recipe.name;
  for (const RecipeLayer& layer : recipe.layers) PaintLayer(layer, sprite);

  const RecipeLayer& first = recipe.layers[0];
  if (first.Has("joint")) {
    const std::vector<double> joint = first.Numbers("joint", 2);
    const Picture::Area area = sprite.picture.Visible();
    sprite.pivot = {(joint[0] - area.x) / area.width, 1 - (joint[1] - area.y) / area.height};
    sprite.home = {double(area.x), double(area.y)};
    sprite.picture = sprite.picture.Cut(area);
  }
  if (first.Has("fit")) {
    const double size = first.Number("fit", 0), margin = size / 16;
    const Picture drawn = sprite.picture.Cut(sprite.picture.Visible());
    sprite.picture = Picture(static_cast<int>(size), static_cast<int>(size));
    sprite.picture.Draw(
        drawn, {.x = size / 2, .y = size / 2, .scale = (size - 2 * margin) / std::max(drawn.Width(), drawn.Height())});
  }
  if (first.Has("detail")) {
    const double width = sprite.picture.Width();
    sprite.picture = sprite.picture.Scaled(first.Number("detail", 1));
    sprite.detail = sprite.picture.Width() / width;
  }
  return sprite;
}

void SpritePainter::PaintLayer(const RecipeLayer& layer, PaintedSprite& sprite) {
  Picture picture = Load(layer);
  if (layer.Has("cut")) {
    picture = picture.Cut(picture.Visible());
    picture = picture.Scaled(layer.Number("cut", 0) / std::max(picture.Width(), picture.Height()));
  }
  if (sprite.picture.Width() == 0) {
    if (layer.Has("canvas")) {
      const std::vector<double> size = layer.Numbers("canvas", 2);
      sprite.picture = Picture(static_cast<int>(size[0]), static_cast<int>(size[1]));
    } else {
      sprite.picture = Picture(picture.Width(), picture.Height());
    }
  }
  if (layer.Has("border")) {
    const std::vector<double> border = layer.Numbers("border", 4);
    for (int i = 0; i < 4; ++i) sprite.border[i] = static_cast<int>(border[i]);
  }

  if (layer.Has("gray")) picture = picture.Grayed(layer.Number("gray", 1));
  if (layer.Has("tint")) picture = picture.Tinted(layer.ColorAndNumber("tint").first);

  // On a canvas of the sprite's size, so that outline and shadow have room.
  Picture canvas(sprite.picture.Width(), sprite.picture.Height());
  const std::vector<double> at = layer.Has("at") ? layer.Numbers("at", 2) : std::vector<double>{0, 0};
  Picture::Placement place{.x = canvas.Width() / 2.0 + at[0],
                           .y = canvas.Height() / 2.0 + at[1],
                           .turn = layer.Number("turn", 0),
                           .flipped = layer.Has("flip")};
  if (layer.Has("view")) {
    const std::vector<double> view = layer.Numbers("view", 3);
    const PaintedSprite& part = OwnerOf(layer.what)->Paint(layer.what);
    const double scale = canvas.Width() / view[2];
    place.x += (part.home[0] + part.Width() / 2 - view[0]) * scale;
    place.y += (part.home[1] + part.Height() / 2 - view[1]) * scale;
    place.scale = scale / part.detail;
  }
  if (layer.Has("fill")) {
    canvas.DrawShape(picture, place.x - picture.Width() / 2.0, place.y - picture.Height() / 2.0,
                     layer.ColorAndNumber("fill").first);
  } else {
    canvas.Draw(picture, place);
  }
  if (layer.Has("outline")) {
    const auto [color, width] = layer.ColorAndNumber("outline");
    canvas = canvas.Outlined(color, width);
  }
  if (layer.Has("shadow")) {
    const auto [color, drop] = layer.ColorAndNumber("shadow");
    canvas = canvas.Shadowed(color, drop);
  }
  sprite.picture.Draw(canvas,
                      {.x = canvas.Width() / 2.0, .y = canvas.Height() / 2.0, .alpha = layer.Number("alpha", 1)});
}

Picture SpritePainter::Load(const RecipeLayer& layer) {
  if (layer.what.ends_with(".svg")) return DrawSvg(layer);
  Picture picture;
  if (SpritePainter* owner = OwnerOf(layer.what)) {
    const Picture& other = owner->Paint(layer.what).picture;
    picture = Picture(other.Width(), other.Height());
    picture.Copy(other, 0, 0);
  } else {
    picture = emoji.Draw(layer.what);
  }
  const double longer = std::max(picture.Width(), picture.Height());
  const double size = layer.Number("size", longer);
  return size == longer ? std::move(picture) : picture.Scaled(size / longer);
}

Picture SpritePainter::DrawSvg(const RecipeLayer& layer) {
  std::string& file = files[layer.what];
  if (file.empty()) file = ReadFile(list.parent_path() / layer.what);
  Words values = layer.options;
  values.insert(words.begin(), words.end());
  const std::string svg = MixShades(ReplaceWords(file, values));

  GError* problem = nullptr;
  const std::unique_ptr<RsvgHandle, void (*)(void*)> handle(
      rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &problem), g_object_unref);
  double width = 0, height = 0;
  if (problem || !rsvg_handle_get_intrinsic_size_in_pixels(handle.get(), &width, &height)) {
    const std::string reason = problem ? problem->message : "it needs a width and a height";
    g_clear_error(&problem);
    throw std::runtime_error(fmt::format("{}: {}", layer.what, reason));
  }
  const double longer = std::max(width, height), factor = layer.Number("size", longer) / longer;
  Picture picture(static_cast<int>(std::ceil(width * factor)), static_cast<int>(std::ceil(height * factor)));
  cairo_t* cairo = cairo_create(picture.Surface());
  const RsvgRectangle area{0, 0, width * factor, height * factor};
  const bool drawn = rsvg_handle_render_document(handle.get(), cairo, &area, nullptr);
  cairo_destroy(cairo);
  if (!drawn) throw std::runtime_error(fmt::format("{} cannot be drawn", layer.what));
  return picture;
}

}  // namespace kestrune
