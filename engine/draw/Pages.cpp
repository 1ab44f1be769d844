#include "engine/draw/Pages.h"

#include <algorithm>
#include <cstring>
#include <stdexcept>
#include <utility>

#include "engine/draw/Png.h"

namespace kestrune {

namespace {

std::vector<std::filesystem::path>& AllFiles() {
  static std::vector<std::filesystem::path> files;
  return files;
}

}  // namespace

std::uint16_t Pages::AddFile(std::filesystem::path png) {
  if (AllFiles().size() >= MostFiles) throw std::runtime_error("The atlases have too many pages");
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

std::vector<Pixels> Pages::ReadLevels(const std::filesystem::path& png) {
  Pixels page = ReadPng(png, Size * Size);
  if (page.width != Size || page.height > Size) return {};
  page.Premultiply();
  page.height = Size;
  page.colors.resize(Size * Size);
  std::vector<Pixels> levels;
  levels.push_back(std::move(page));
  while (levels.size() < Levels) levels.push_back(levels.back().Halved());
  return levels;
}

Pages::Painted& Pages::ColoredPage() {
  static Painted page{.size = ColoredSize, .channels = 4, .bytes = {}};
  return page;
}

bool Pages::HavePaint() {
  const auto isDirty = [](const Painted& page) { return page.firstDirtyRow != page.endDirtyRow; };
  return isDirty(ColoredPage()) || std::ranges::any_of(AllPainted(), isDirty);
}

std::uint16_t Pages::AddPainted() {
  AllPainted().push_back({Size, 1, std::vector<std::uint8_t>(Size * Size), 0, Size});
  return std::uint16_t(FirstPainted + AllPainted().size() - 1);
}

void Pages::Paint(std::uint16_t page, int x, int y, int width, int height, const std::uint32_t* pixels) {
  Painted& painted = page == Colored ? ColoredPage() : AllPainted().at(page - FirstPainted);
  if (painted.bytes.empty()) {
    painted.bytes.resize(std::size_t(painted.size * painted.size * painted.channels));
    painted.endDirtyRow = painted.size;
  }
  for (int row = 0; row < height; ++row, pixels += width) {
    std::uint8_t* const to = &painted.bytes[std::size_t(((y + row) * painted.size + x) * painted.channels)];
    if (painted.channels == 4)
      std::memcpy(to, pixels, std::size_t(width) * 4);
    else
      std::transform(pixels, pixels + width, to, [](std::uint32_t pixel) { return std::uint8_t(pixel >> 24); });
  }
  if (painted.firstDirtyRow == painted.endDirtyRow) painted.firstDirtyRow = y, painted.endDirtyRow = y;
  painted.firstDirtyRow = std::min(painted.firstDirtyRow, y);
  painted.endDirtyRow = std::max(painted.endDirtyRow, y + height);
}

}  // namespace kestrune
