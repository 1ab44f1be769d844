#include "tools/art/Picture.h"

#include <png.h>

#include <cmath>
#include <cstring>
#include <numbers>
#include <stdexcept>
#include <vector>

#include "tools/Files.h"

namespace kestrune {

namespace {

struct Painter {
  cairo_t* cairo;
  explicit Painter(const Picture& picture) : cairo(cairo_create(picture.Surface())) {}
  Painter(const Painter&) = delete;
  Painter& operator=(const Painter&) = delete;
  ~Painter() { cairo_destroy(cairo); }
};

void SetColor(cairo_t* cairo, Color color) {
  cairo_set_source_rgba(cairo, color.r, color.g, color.b, color.a);
}

}  // namespace

Picture::Picture(int width, int height) : surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height)) {
  if (cairo_surface_status(surface.get()) != CAIRO_STATUS_SUCCESS) throw std::runtime_error("a picture is too large");
}

Picture::Picture(int width, int height, const unsigned char* pixels, int pitch) : Picture(width, height) {
  unsigned char* data = cairo_image_surface_get_data(surface.get());
  const int stride = cairo_image_surface_get_stride(surface.get());
  for (int y = 0; y < height; ++y) std::memcpy(data + y * stride, pixels + y * pitch, width * 4);
  cairo_surface_mark_dirty(surface.get());
}

std::string_view Picture::Pixels() const {
  cairo_surface_flush(surface.get());
  return {reinterpret_cast<const char*>(cairo_image_surface_get_data(surface.get())),
          static_cast<std::size_t>(cairo_image_surface_get_stride(surface.get())) * Height()};
}

void Picture::Draw(const Picture& picture, const Placement& placement) {
  const Painter painter(*this);
  cairo_translate(painter.cairo, placement.x, placement.y);
  cairo_rotate(painter.cairo, placement.turn * std::numbers::pi / 180);
  cairo_scale(painter.cairo, placement.flipped ? -placement.scale : placement.scale, placement.scale);
  cairo_set_source_surface(painter.cairo, picture.Surface(), -picture.Width() / 2.0, -picture.Height() / 2.0);
  cairo_pattern_set_filter(cairo_get_source(painter.cairo), CAIRO_FILTER_GOOD);
  cairo_paint_with_alpha(painter.cairo, placement.alpha);
}

void Picture::DrawShape(const Picture& picture, double x, double y, Color color) {
  const Painter painter(*this);
  SetColor(painter.cairo, color);
  cairo_mask_surface(painter.cairo, picture.Surface(), x, y);
}

void Picture::Copy(const Picture& picture, int x, int y) {
  const Painter painter(*this);
  cairo_set_source_surface(painter.cairo, picture.Surface(), x, y);
  cairo_set_operator(painter.cairo, CAIRO_OPERATOR_SOURCE);
  cairo_rectangle(painter.cairo, x, y, picture.Width(), picture.Height());
  cairo_fill(painter.cairo);
}

Picture::Area Picture::Visible() const {
  cairo_surface_flush(surface.get());
  const unsigned char* data = cairo_image_surface_get_data(surface.get());
  const int stride = cairo_image_surface_get_stride(surface.get());
  int left = Width(), right = -1, top = Height(), bottom = -1;
  for (int y = 0; y < Height(); ++y) {
    for (int x = 0; x < Width(); ++x) {
      if (data[y * stride + x * 4 + 3] == 0) continue;
      left = std::min(left, x);
      right = std::max(right, x);
      top = std::min(top, y);
      bottom = y;
    }
  }
  if (right < 0) return {0, 0, 1, 1};
  left = std::max(left - 1, 0);
  top = std::max(top - 1, 0);
  return {left, top, std::min(right + 2, Width()) - left, std::min(bottom + 2, Height()) - top};
}

Picture Picture::Cut(const Area& area) const {
  Picture result(area.width, area.height);
  result.Copy(*this, -area.x, -area.y);
  return result;
}

Picture Picture::Scaled(double factor) const {
  Picture result(std::max(1, static_cast<int>(std::lround(Width() * factor))),
                 std::max(1, static_cast<int>(std::lround(Height() * factor))));
  result.Draw(*this, {.x = result.Width() / 2.0, .y = result.Height() / 2.0, .scale = factor});
  return result;
}

Picture Picture::Tinted(Color color) const {
  Picture result(Width(), Height());
  result.Copy(*this, 0, 0);
  const Painter painter(result);
  cairo_set_operator(painter.cairo, CAIRO_OPERATOR_MULTIPLY);
  SetColor(painter.cairo, color);
  cairo_mask_surface(painter.cairo, Surface(), 0, 0);
  return result;
}

Picture Picture::Grayed(double amount) const {
  Picture result(Width(), Height());
  result.Copy(*this, 0, 0);
  // By hand: cairo's saturation operator leaves blue in clear pixels, which shows on what lies below.
  cairo_surface_t* surface = result.Surface();
  cairo_surface_flush(surface);
  for (int y = 0; y < Height(); ++y) {
    unsigned char* pixel = cairo_image_surface_get_data(surface) + y * cairo_image_surface_get_stride(surface);
    for (int x = 0; x < Width(); ++x, pixel += 4) {
      const double gray = 0.11 * pixel[0] + 0.59 * pixel[1] + 0.3 * pixel[2];
      for (int channel = 0; channel < 3; ++channel)
        pixel[channel] = static_cast<unsigned char>(std::lerp(double(pixel[channel]), gray, amount));
    }
  }
  cairo_surface_mark_dirty(surface);
  return result;
}

Picture Picture::Outlined(Color color, double width) const {
  constexpr int Steps = 24;
  Picture result(Width(), Height());
  for (int i = 0; i < Steps; ++i) {
    const double angle = i * 2 * std::numbers::pi / Steps;
    result.DrawShape(*this, std::cos(angle) * width, std::sin(angle) * width, color);
  }
  result.Draw(*this, {.x = Width() / 2.0, .y = Height() / 2.0});
  return result;
}

Picture Picture::Shadowed(Color color, double drop) const {
  constexpr int Steps = 12;
  Picture result(Width(), Height());
  const Color faint = color.WithAlpha(color.a / 6);
  for (int i = 0; i < Steps; ++i) {
    const double angle = i * 2 * std::numbers::pi / Steps, radius = drop * (i % 2 ? 0.7 : 0.35);
    result.DrawShape(*this, std::cos(angle) * radius, drop + std::sin(angle) * radius, faint);
  }
  result.Draw(*this, {.x = Width() / 2.0, .y = Height() / 2.0});
  return result;
}

void Picture::WritePng(const std::filesystem::path& path) const {
  cairo_surface_flush(surface.get());
  const unsigned char* data = cairo_image_surface_get_data(surface.get());
  const int stride = cairo_image_surface_get_stride(surface.get());
  const int width = Width(), height = Height();
  std::vector<unsigned char> pixels(static_cast<std::size_t>(width) * height * 4);
  unsigned char* out = pixels.data();
  for (int y = 0; y < height; ++y) {
    for (const unsigned char* in = data + y * stride, *end = in + width * 4; in != end; in += 4, out += 4) {
      const unsigned alpha = in[3];
      if (alpha == 0) continue;
      for (int c = 0; c < 3; ++c)
        out[c] = static_cast<unsigned char>(std::min(255u, (in[2 - c] * 255u + alpha / 2) / alpha));
      out[3] = static_cast<unsigned char>(alpha);
    }
  }
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  image.width = width;
  image.height = height;
  image.format = PNG_FORMAT_RGBA;
  image.flags = PNG_IMAGE_FLAG_FAST;
  png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
  std::string bytes(size, '\0');
  if (!png_image_write_to_memory(&image, bytes.data(), &size, 0, pixels.data(), 0, nullptr))
    throw std::runtime_error(image.message);
  WriteFile(path, std::string_view(bytes).substr(0, size));
}

}  // namespace kestrune
