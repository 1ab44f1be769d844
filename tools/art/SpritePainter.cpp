#include "tools/art/SpritePainter.h"

#include <fmt/format.h>
#include <librsvg/rsvg.h>

#include <cmath>
#include <stdexcept>

#include "tools/Files.h"

namespace kestrune {

SpritePainter::SpritePainter(std::filesystem::path folder, Words words)
    : folder(std::move(folder)), words(std::move(words)) {}

void SpritePainter::Paint(const Recipe& recipe) {
  if (places.contains(recipe.name)) throw std::runtime_error("the name is taken already");
  PaintedSprite sprite;
  sprite.name = recipe.name;
  for (const RecipeLayer& layer : recipe.layers) {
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
    const double x = canvas.Width() / 2.0 + at[0], y = canvas.Height() / 2.0 + at[1];
    if (layer.Has("fill")) {
      canvas.DrawShape(picture, x - picture.Width() / 2.0, y - picture.Height() / 2.0,
                       layer.ColorAndNumber("fill").first);
    } else {
      canvas.Draw(picture, {.x = x, .y = y, .turn = layer.Number("turn", 0), .flipped = layer.Has("flip")});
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
  if (recipe.layers[0].Has("joint")) {
    const std::vector<double> joint = recipe.layers[0].Numbers("joint", 2);
    const Picture::Area area = sprite.picture.Visible();
    sprite.pivot = {(joint[0] - area.x) / area.width, 1 - (joint[1] - area.y) / area.height};
    sprite.picture = sprite.picture.Cut(area);
  }
  places[sprite.name] = sprites.size();
  sprites.push_back(std::move(sprite));
}

Picture SpritePainter::Load(const RecipeLayer& layer) {
  if (layer.what.ends_with(".svg")) return DrawSvg(layer);
  const auto place = places.find(layer.what);
  Picture picture;
  if (place == places.end()) {
    picture = emoji.Draw(layer.what);
  } else {
    const Picture& earlier = sprites[place->second].picture;
    picture = Picture(earlier.Width(), earlier.Height());
    picture.Copy(earlier, 0, 0);
  }
  const double longer = std::max(picture.Width(), picture.Height());
  const double size = layer.Number("size", longer);
  return size == longer ? std::move(picture) : picture.Scaled(size / longer);
}

Picture SpritePainter::DrawSvg(const RecipeLayer& layer) {
  std::string& file = files[layer.what];
  if (file.empty()) file = ReadFile(folder / layer.what);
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
