#include "engine/draw/PageCache.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <utility>

#include "engine/base/Files.h"
#include "engine/base/Log.h"

namespace kestrune {
namespace {

// More at once would double the memory that the game needs.
constexpr std::size_t MostReadings = 2;
// GL_COMPRESSED_RGBA_ASTC_4x4_KHR: a byte for each pixel.
constexpr unsigned CompressedFormat = 0x93b0;

bool DriverSays(unsigned what, std::string_view word) {
  return std::string_view(reinterpret_cast<const char*>(glGetString(what))).find(word) != std::string_view::npos;
}

bool CardReadsCompressedPages() {
  // Mesa offers the format on every desktop card, and unpacks it in software.
  return DriverSays(GL_EXTENSIONS, "GL_KHR_texture_compression_astc_ldr") && !DriverSays(GL_VERSION, "Mesa");
}

constexpr std::size_t PixelsOfLevel(int level) {
  return std::size_t(Pages::Size >> level) * std::size_t(Pages::Size >> level);
}

constexpr std::size_t BytesOfPage(bool isCompressed) {
  std::size_t pixels = 0;
  for (int level = 0; level < Pages::Levels; ++level) pixels += PixelsOfLevel(level);
  return pixels * (isCompressed ? 1 : 4);
}

}  // namespace

PageCache::PageCache(int layerCount)
    : isCompressed(Compression.value_or(CardReadsCompressedPages())), firstLayerCount(layerCount) {}

PageCache::~PageCache() {
  glDeleteTextures(1, &texture);
}

std::size_t PageCache::Bytes() const {
  return layers.size() * BytesOfPage(isCompressed);
}

PageCache::Content PageCache::Read(std::filesystem::path png, bool isCompressed) {
  if (!isCompressed) return {.blocks = {}, .levels = Pages::ReadLevels(png)};
  return {.blocks = Files::Read(png.replace_extension(".astc")).value_or(""), .levels = {}};
}

void PageCache::Allocate(int count) {
  glDeleteTextures(1, &texture);
  glGenTextures(1, &texture);
  glActiveTexture(GL_TEXTURE0);
  glBindTexture(GL_TEXTURE_2D_ARRAY, texture);
  glGetError();
  glTexStorage3D(GL_TEXTURE_2D_ARRAY, Pages::Levels, isCompressed ? CompressedFormat : GL_RGBA8, Pages::Size,
                 Pages::Size, count);
  if (glGetError() != GL_NO_ERROR)
    throw std::runtime_error(fmt::format("The graphics card has no room for the game's pictures ({} MiB)",
                                         std::size_t(count) * BytesOfPage(isCompressed) >> 20));
  glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
  layers.assign(std::size_t(count), {});
  loaded.reset();
}

void PageCache::LoadAhead() {
  if (layers.empty()) Allocate(firstLayerCount);
  if (knownAtlases != Pages::AtlasesInUse) {
    knownAtlases = Pages::AtlasesInUse;
    inUse.reset();
    for (std::size_t page = 0; page < Pages::Files().size(); ++page)
      for (const std::string& atlas : knownAtlases)
        if (Pages::Files()[page].filename().string().starts_with(atlas + "_")) inUse.set(page);
  }
  const int layer = FindLayer(inUse | JustDrawn());
  if (layer < 0) return;
  for (int page = 0; page < Pages::MostFiles && reading.size() < MostReadings; ++page)
    if (inUse[std::size_t(page)] && !IsLoaded(page)) StartReading(page);
  for (const auto& [page, content] : reading)
    if (content.wait_for(std::chrono::seconds(0)) == std::future_status::ready) return Load(page, layer);
}

void PageCache::Require(const PageSet& pages) {
  ++uses;
  if (pages.count() > layers.size()) Allocate(int(pages.count()));
  for (int page = 0; page < Pages::MostFiles; ++page) {
    if (!pages[std::size_t(page)]) continue;
    if (!IsLoaded(page)) {
      misses += !inUse[std::size_t(page)];
      // Pages in use or just drawn are spared, or two would push each other out in turns. If there is no other, the one
      // drawn longest ago goes.
      const int layer = FindLayer(pages | inUse | JustDrawn());
      Load(page, layer >= 0 ? layer : FindLayer(pages));
    }
    layers[std::size_t(layerOfPage[std::size_t(page)])].lastUse = uses;
  }
}

PageCache::PageSet PageCache::JustDrawn() const {
  PageSet pages;
  for (const Layer& layer : layers)
    if (layer.page >= 0 && layer.lastUse + 4 > uses) pages.set(std::size_t(layer.page));
  return pages;
}

void PageCache::StartReading(int page) {
  if (!reading.contains(page))
    reading[page] = std::async(std::launch::async, Read, Pages::Files().at(std::size_t(page)), isCompressed);
}

int PageCache::FindLayer(const PageSet& spared) const {
  int found = -1;
  for (int i = 0; i < int(layers.size()); ++i) {
    const Layer& layer = layers[std::size_t(i)];
    if (layer.page < 0) return i;
    if (!spared[std::size_t(layer.page)] && (found < 0 || layer.lastUse < layers[std::size_t(found)].lastUse))
      found = i;
  }
  return found;
}

void PageCache::Load(int page, int layer) {
  StartReading(page);
  Content content = reading.extract(page).mapped().get();
  if (isCompressed ? content.blocks.size() != BytesOfPage(true) : content.levels.empty()) {
    Log::Error("The page {} cannot be read", Pages::Files()[std::size_t(page)].filename().string());
    content.blocks.assign(BytesOfPage(isCompressed), '\0');
  }
  glActiveTexture(GL_TEXTURE0);
  const char* blocks = content.blocks.data();
  for (int level = 0; level < Pages::Levels; ++level) {
    const int size = Pages::Size >> level, length = int(PixelsOfLevel(level)) * (isCompressed ? 1 : 4);
    const void* const data = content.levels.empty() ? static_cast<const void*>(std::exchange(blocks, blocks + length))
                                                    : content.levels[std::size_t(level)].colors.data();
    if (isCompressed)
      glCompressedTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, 0, 0, layer, size, size, 1, CompressedFormat, length, data);
    else
      glTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, 0, 0, layer, size, size, 1, GL_RGBA, GL_UNSIGNED_BYTE, data);
  }
  Layer& taken = layers[std::size_t(layer)];
  if (taken.page >= 0) loaded.reset(std::size_t(taken.page));
  taken = {page, uses};
  loaded.set(std::size_t(page));
  layerOfPage[std::size_t(page)] = layer;
}

}  // namespace kestrune
