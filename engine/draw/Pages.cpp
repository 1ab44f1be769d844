#include "engine/draw/Pages.h"

#include <algorithm>
#include <utility>

namespace kestrune {

namespace {

std::vector<std::filesystem::path>& AllFiles() {
  static std::vector<std::filesystem::path> files;
  return files;
}

}  // namespace

std::uint16_t Pages::AddFile(std::filesystem::path png) {
  AllFiles().push_back(std::move(png));
  return std::uint16_t(AllFiles().size() - 1);
}

const std::vector<std::filesystem::path>& Pages::Files() {
  return AllFiles();
}

std::vector<Pages::Painted>& Pages::AllPainted() {
  static std::vector<Painted> pages;
  return pages;
}

std::uint16_t Pages::AddPainted() {
  AllPainted().push_back({std::vector<std::uint32_t>(Size * Size), 0, Size});
  return std::uint16_t(FirstPainted + AllPainted().size() - 1);
}

void Pages::Paint(std::uint16_t page, int x, int y, int width, int height, const std::uint32_t* pixels) {
  Painted& painted = AllPainted().at(page - FirstPainted);
  for (int row = 0; row < height; ++row)
    std::copy_n(pixels + row * width, width, painted.pixels.begin() + (y + row) * Size + x);
  if (painted.firstDirtyRow == painted.endDirtyRow) painted.firstDirtyRow = y, painted.endDirtyRow = y;
  painted.firstDirtyRow = std::min(painted.firstDirtyRow, y);
  painted.endDirtyRow = std::max(painted.endDirtyRow, y + height);
}

}  // namespace kestrune
