#pragma once

#include <array>
#include <bitset>
#include <cstdint>
#include <future>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/draw/Pages.h"
#include "engine/draw/Png.h"

namespace kestrune {

// The atlas pages on the graphics card: a fixed number of layers in one texture. The pages of the atlases in use are
// read in the background; any other is read when it is first drawn, and takes the layer that has rested longest.
class PageCache {
 public:
  using PageSet = std::bitset<Pages::MostFiles>;

  // Unset, compressed pages are used where the card itself can read them; a driver that only unpacks them gains
  // nothing.
  static inline std::optional<bool> Compression;

  // Each layer takes 5.25 MiB when compressed. Their number grows only when a single picture needs more.
  static constexpr int UsualLayers = 14;

  explicit PageCache(int layerCount = UsualLayers);
  ~PageCache();
  PageCache(const PageCache&) = delete;
  PageCache& operator=(const PageCache&) = delete;

  // Once a frame: hands over at most one page that has been read ahead.
  void LoadAhead();
  // Afterwards all of these are on the card.
  void Require(const PageSet& pages);
  // By page, for the shader.
  const std::array<int, Pages::MostFiles>& LayerOfPage() const { return layerOfPage; }
  std::size_t Bytes() const;
  // How often a frame has waited for a page that is not among those in use.
  int Misses() const { return misses; }

 private:
  struct Layer {
    int page = -1;
    std::uint64_t lastUse = 0;
  };

  // A page as the graphics card gets it: the compressed blocks of all levels, or the pixels of each. Empty when it
  // cannot be read.
  struct Content {
    std::string blocks;
    std::vector<Pixels> levels;
  };

  static Content Read(std::filesystem::path png, bool isCompressed);
  void Allocate(int count);
  // The pages of the last two frames, each of which draws the world and then the interface.
  PageSet JustDrawn() const;
  bool IsLoaded(int page) const { return loaded[std::size_t(page)]; }
  void StartReading(int page);
  // -1 when every layer holds a spared page.
  int FindLayer(const PageSet& spared) const;
  void Load(int page, int layer);

  const bool isCompressed;
  const int firstLayerCount;
  unsigned texture = 0;
  std::vector<Layer> layers;
  std::array<int, Pages::MostFiles> layerOfPage{};
  PageSet loaded, inUse;
  std::vector<std::string> knownAtlases;
  std::map<int, std::future<Content>> reading;
  std::uint64_t uses = 0;
  int misses = 0;
};

}  // namespace kestrune
