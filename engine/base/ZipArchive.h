#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <utility>
#include <vector>

struct zip;

namespace kestrune {

// A zip archive in memory, read entry by entry.
class ZipArchive {
 public:
  struct Entry {
    // As the archive's author wrote it: check it before joining it to a folder.
    std::string path;
    std::uint64_t size = 0;
    bool IsFolder() const { return path.ends_with('/'); }
  };

  // Nothing when the bytes are no archive.
  static std::optional<ZipArchive> Open(std::string bytes);

  const std::vector<Entry>& Entries() const { return entries; }
  // The content of the entry in that place; nothing when it is damaged or larger than the limit.
  std::optional<std::string> Read(std::size_t index, std::size_t limit = 256 << 20) const;

  // The bytes of a new archive with these files: path and content.
  static std::string Make(std::span<const std::pair<std::string, std::string>> files);

 private:
  struct Close {
    void operator()(zip* archive) const;
  };

  // The archive refers to the bytes, so they never move and are destroyed after it.
  std::unique_ptr<std::string> bytes;
  std::unique_ptr<zip, Close> archive;
  std::vector<Entry> entries;
};

}  // namespace kestrune
