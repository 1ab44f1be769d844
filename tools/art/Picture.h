#pragma once

#include <cairo.h>

#include <filesystem>
#include <memory>
#include <string_view>

#include "engine/base/Color.h"

namespace kestrune {

// An image to draw on and to draw with.
class Picture {
 public:
  Picture() = default;
  Picture(int width, int height);
  // Pixels as the emoji font gives them: blue, green, red, alpha, with alpha multiplied in.
  Picture(int width, int height, const unsigned char* pixels, int pitch);

  int Width() const { return surface ? cairo_image_surface_get_width(surface.get()) : 0; }
  int Height() const { return surface ? cairo_image_surface_get_height(surface.get()) : 0; }
  cairo_surface_t* Surface() const { return surface.get(); }
  std::string_view Pixels() const;

  struct Placement {
    double x = 0, y = 0;  // of the centre
    double scale = 1, turn = 0;
    bool flipped = false;
    double alpha = 1;
  };
  void Draw(const Picture& picture, const Placement& placement);
  // Only the shape of the picture, in one colour.
  void DrawShape(const Picture& picture, double x, double y, Color color);
  void Copy(const Picture& picture, int x, int y);

  // Where there is anything to see, with a pixel to spare.
  struct Area {
    int x, y, width, height;
  };
  Area Visible() const;
  Picture Cut(const Area& area) const;

  Picture Scaled(double factor) const;
  // Every pixel multiplied with the colour.
  Picture Tinted(Color color) const;
  // 0 leaves the colours, 1 leaves none.
  Picture Grayed(double amount) const;
  // With a line of that width around its shape. Keeps the size.
  Picture Outlined(Color color, double width) const;
  // With a soft shadow that falls that far down. Keeps the size.
  Picture Shadowed(Color color, double drop) const;

  // Straight alpha.
  void WritePng(const std::filesystem::path& path) const;

 private:
  struct Release {
    void operator()(cairo_surface_t* s) const { cairo_surface_destroy(s); }
  };
  std::unique_ptr<cairo_surface_t, Release> surface;
};

}  // namespace kestrune
