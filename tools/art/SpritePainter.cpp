#include "tools/art/SpritePainter.h"

#include <fmt/format.h>
#include <librsvg/rsvg.h>

#include <charconv>
#include <cmath>
#include <stdexcept>

#include "tools/Files.h"

namespace kestrune {

namespace {

// The options of one layer, read by name.
class Options {
 public:
  explicit Options(const SpriteLayer& layer) : layer(layer) {}

  // Throws unless there are exactly `count` numbers.
  std::vector<double> Numbers(std::string_view name, std::size_t count) const {
    std::vector<double> numbers;
    const std::string& text = layer.options.find(name)->second;
    const char *at = text.data(), *const end = at + text.size();
    while (at < end) {
      double number = 0;
      const auto [next, problem] = std::from_chars(at, end, number);
      if (problem != std::errc{}) break;
      numbers.push_back(number);
      at = next + 1;
    }
    if (numbers.size() != count) throw std::runtime_error(fmt::format("{} takes {} numbers", name, count));
    return numbers;
  }
  double Number(std::string_view name, double otherwise) const { return Has(name) ? Numbers(name, 1)[0] : otherwise; }
  bool Has(std::string_view name) const { return layer.options.contains(name); }

  // A colour, or a colour and a number: "#RRGGBB,4".
  std::pair<Color, double> ColorAndNumber(std::string_view name) const {
    const std::string& text = layer.options.find(name)->second;
    const std::size_t comma = std::min(text.find(','), text.size());
    const auto color = Color::Parse(text.substr(0, comma));
    if (!color) throw std::runtime_error(fmt::format("{} takes a colour, not \"{}\"", name, text));
    double number = 0;
    if (comma < text.size()) std::from_chars(text.data() + comma + 1, text.data() + text.size(), number);
    return {*color, number};
  }

 private:
  const SpriteLayer& layer;
};

}  // namespace

SpritePainter::SpritePainter(std::filesystem::path folder, Words words)
    : folder(std::move(folder)), words(std::move(words)) {}

void SpritePainter::Paint(const SpriteRecipe& recipe) {
  if (places.contains(recipe.name)) throw std::runtime_error("the name is taken already");
  PaintedSprite sprite;
  sprite.name = recipe.name;
  for (const SpriteLayer& layer : recipe.layers) {
    const Options options(layer);
    Picture picture = Load(layer);
    if (sprite.picture.Width() == 0) {
      if (options.Has("canvas")) {
        const std::vector<double> size = options.Numbers("canvas", 2);
        sprite.picture = Picture(static_cast<int>(size[0]), static_cast<int>(size[1]));
      } else {
        sprite.picture = Picture(picture.Width(), picture.Height());
      }
    }
    if (options.Has("pivot")) {
      const std::vector<double> pivot = options.Numbers("pivot", 2);
      sprite.pivot = {pivot[0], pivot[1]};
    }
    if (options.Has("border")) {
      const std::vector<double> border = options.Numbers("border", 4);
      for (int i = 0; i < 4; ++i) sprite.border[i] = static_cast<int>(border[i]);
    }

    if (options.Has("gray")) picture = picture.Grayed(options.Number("gray", 1));
    if (options.Has("tint")) picture = picture.Tinted(options.ColorAndNumber("tint").first);

    // On a canvas of the sprite's size, so that outline and shadow have room.
    Picture canvas(sprite.picture.Width(), sprite.picture.Height());
    const std::vector<double> at = options.Has("at") ? options.Numbers("at", 2) : std::vector<double>{0, 0};
    const double x = canvas.Width() / 2.0 + at[0], y = canvas.Height() / 2.0 + at[1];
    if (options.Has("fill")) {
      canvas.DrawShape(picture, x - picture.Width() / 2.0, y - picture.Height() / 2.0,
                       options.ColorAndNumber("fill").first);
    } else {
      canvas.Draw(picture, {.x = x, .y = y, .turn = options.Number("turn", 0), .flipped = options.Has("flip")});
    }
    if (options.Has("outline")) {
      const auto [color, width] = options.ColorAndNumber("outline");
      canvas = canvas.Outlined(color, width);
    }
    if (options.Has("shadow")) {
      const auto [color, drop] = options.ColorAndNumber("shadow");
      canvas = canvas.Shadowed(color, drop);
    }
    sprite.picture.Draw(canvas,
                        {.x = canvas.Width() / 2.0, .y = canvas.Height() / 2.0, .alpha = options.Number("alpha", 1)});
  }
  places[sprite.name] = sprites.size();
  sprites.push_back(std::move(sprite));
}

Picture SpritePainter::Load(const SpriteLayer& layer) {
  if (layer.picture.ends_with(".svg")) return DrawSvg(layer);
  const auto place = places.find(layer.picture);
  Picture picture;
  if (place == places.end()) {
    picture = emoji.Draw(layer.picture);
  } else {
    const Picture& earlier = sprites[place->second].picture;
    picture = Picture(earlier.Width(), earlier.Height());
    picture.Copy(earlier, 0, 0);
  }
  const double longer = std::max(picture.Width(), picture.Height());
  const double size = Options(layer).Number("size", longer);
  return size == longer ? std::move(picture) : picture.Scaled(size / longer);
}

Picture SpritePainter::DrawSvg(const SpriteLayer& layer) {
  std::string& file = files[layer.picture];
  if (file.empty()) file = ReadFile(folder / layer.picture);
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
    throw std::runtime_error(fmt::format("{}: {}", layer.picture, reason));
  }
  const double longer = std::max(width, height), factor = Options(layer).Number("size", longer) / longer;
  Picture picture(static_cast<int>(std::ceil(width * factor)), static_cast<int>(std::ceil(height * factor)));
  cairo_t* cairo = cairo_create(picture.Surface());
  const RsvgRectangle area{0, 0, width * factor, height * factor};
  const bool drawn = rsvg_handle_render_document(handle.get(), cairo, &area, nullptr);
  cairo_destroy(cairo);
  if (!drawn) throw std::runtime_error(fmt::format("{} cannot be drawn", layer.picture));
  return picture;
}

}  // namespace kestrune
