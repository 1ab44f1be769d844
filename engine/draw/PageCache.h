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

namespace kestrune {

// The atlas pages on the graphics card: a fixed number of layers in one texture. The pages of the atlases in use are
// read in the background; any other is read when it is first drawn, and takes the layer that has rested longest.
class PageCache {
 public:
  using PageSet = std::bitset<Pages::MostFiles>;

  // Unset, compressed pages are used where the card itself can read them; a driver that only unpacks them gains
  // nothing.
  static inline std::optional<bool> Compression;

  PageCache();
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

 private:
  struct Layer {
    int page = -1;
    std::uint64_t lastUse = 0;
  };

  void Allocate(int count);
  bool IsLoaded(int page) const { return loaded[std::size_t(page)]; }
  void StartReading(int page);
  // -1 when every layer holds one of these.
  int FindLayer(const PageSet& spared) const;
  void Load(int page, int layer);

  const bool isCompressed;
  unsigned texture = 0;
  std::vector<Layer> layers;
  std::array<int, Pages::MostFiles> layerOfPage{};
  PageSet loaded, inUse;
  std::vector<std::string> knownAtlases;
  std::map<int, std::future<std::string>> reading;
  std::uint64_t uses = 0;
};

}  // namespace kestrune
