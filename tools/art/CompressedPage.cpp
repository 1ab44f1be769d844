#include "tools/art/CompressedPage.h"

// The shared library has plain C names.
#define ASTCENC_DYNAMIC_LIBRARY
#include <astcenc.h>

#include <memory>
#include <stdexcept>

#include "engine/draw/Pages.h"
#include "engine/draw/Png.h"
#include "tools/Files.h"

namespace kestrune {
namespace {

void Check(astcenc_error error) {
  if (error != ASTCENC_SUCCESS) throw std::runtime_error(astcenc_get_error_string(error));
}

std::string Compress(astcenc_context* context, Pixels& pixels) {
  void* slice = pixels.colors.data();
  astcenc_image image{unsigned(pixels.width), unsigned(pixels.height), 1, ASTCENC_TYPE_U8, &slice};
  const astcenc_swizzle plain{ASTCENC_SWZ_R, ASTCENC_SWZ_G, ASTCENC_SWZ_B, ASTCENC_SWZ_A};
  std::string blocks(pixels.colors.size(), '\0');
  Check(astcenc_compress_image(context, &image, &plain, reinterpret_cast<std::uint8_t*>(blocks.data()), blocks.size(),
                               0));
  Check(astcenc_compress_reset(context));
  return blocks;
}

}  // namespace

void WriteCompressedPage(const std::filesystem::path& png) {
  astcenc_config config;
  Check(astcenc_config_init(ASTCENC_PRF_LDR, 4, 4, 1, ASTCENC_PRE_FAST, 0, &config));
  astcenc_context* made = nullptr;
  Check(astcenc_context_alloc(&config, 1, &made));
  const std::unique_ptr<astcenc_context, decltype(&astcenc_context_free)> context(made, &astcenc_context_free);

  std::string blocks;
  for (Pixels& level : Pages::ReadLevels(png)) blocks += Compress(context.get(), level);
  WriteFile(std::filesystem::path(png).replace_extension(".astc"), blocks);
}

}  // namespace kestrune
