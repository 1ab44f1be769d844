/*
 * Reads and writes PNG files through libpng's simplified interface and prepares pictures for
 * drawing. ReadPng fills Pixels with four bytes a pixel, Premultiply changes them in place, and
 * Halved makes a new, smaller picture. The channel work treats a pixel as one 32-bit number with
 * alpha in the top byte, which matches the memory order on little-endian machines.
 */
#include "engine/draw/Png.h"

#include <png.h>

#include "engine/base/Files.h"
#include "engine/base/Log.h"

namespace kestrune {

Pixels Pixels::Halved() const {
  // An odd last row or column is left out, and a picture one pixel wide or high becomes empty.
  Pixels half{width / 2, height / 2, {}};
  half.colors.resize(std::size_t(half.width) * std::size_t(half.height));
  std::uint32_t* to = half.colors.data();
  for (int y = 0; y < half.height; ++y)
    for (int x = 0; x < half.width; ++x) {
      const std::uint32_t* at = &colors[std::size_t(2 * (y * width + x))];
      // Two channels at once.
      const auto mean = [&](int shift) {
        // The 2 in each half rounds the mean: 1, 2, 2 and 2 give (7 + 2) >> 2 = 2. A half reaches
        // at most 4 * 255 + 2 = 1022, so it cannot spill into the other.
        std::uint32_t sum = 0x00020002;
        for (const std::uint32_t color : {at[0], at[1], at[width], at[width + 1]}) sum += color >> shift & 0x00ff00ff;
        return (sum >> 2 & 0x00ff00ff) << shift;
      };
      *to++ = mean(0) | mean(8);
    }
  return half;
}

void Pixels::Premultiply() {
  for (std::uint32_t& color : colors) {
    const std::uint32_t alpha = color >> 24;
    if (alpha == 255) continue;
    // Adding 127 rounds to the nearest: 200 at alpha 128 gives 25727 / 255 = 100.
    const auto channel = [&](int shift) { return ((color >> shift & 0xff) * alpha + 127) / 255 << shift; };
    color = channel(0) | channel(8) | channel(16) | alpha << 24;
  }
}

Pixels ReadPng(const std::filesystem::path& path) {
  return ReadPng(path, 0);
}

Pixels ReadPng(const std::filesystem::path& path, std::size_t capacity) {
  Pixels pixels;
  pixels.colors.reserve(capacity);
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  if (png_image_begin_read_from_file(&image, path.c_str())) {
    image.format = PNG_FORMAT_RGBA;
    pixels.width = int(image.width);
    pixels.height = int(image.height);
    pixels.colors.resize(std::size_t(image.width) * image.height);
    png_image_finish_read(&image, nullptr, pixels.colors.data(), 0, nullptr);
  }
  // Mere warnings pass; a failure of either step above ends up below.
  if (!PNG_IMAGE_FAILED(image)) return pixels;
  Log::Error("{}: {}", path.string(), image.message);
  png_image_free(&image);
  return {};
}

bool WritePng(const std::filesystem::path& path, const Pixels& pixels) {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  image.width = unsigned(pixels.width);
  image.height = unsigned(pixels.height);
  image.format = PNG_FORMAT_RGBA;
  image.flags = PNG_IMAGE_FLAG_FAST;
  png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
  std::string file(size, '\0');
  // size goes in as the room there is and comes back as the bytes written.
  if (!png_image_write_to_memory(&image, file.data(), &size, 0, pixels.colors.data(), 0, nullptr)) {
    Log::Error("{}: {}", path.string(), image.message);
    return false;
  }
  return Files::Write(path, std::string_view(file.data(), size));
}

}  // namespace kestrune
