#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace kestrune {

// Whole files at once. Failures are logged and reported, never thrown; every call may come from any thread.
class Files {
 public:
  using Path = std::filesystem::path;

  // Where the player's own files lie from run to run. To be set before other threads read it.
  static const Path& DataFolder();
  static void SetDataFolder(Path folder);

  static bool Exists(const Path& path);
  // Nothing when there is no such file or it cannot be read.
  static std::optional<std::string> Read(const Path& path);
  // Without the byte-order mark, where there is one.
  static std::optional<std::string> ReadText(const Path& path);

  // The file holds either all of the new content or still the old one, whatever happens meanwhile.
  // Missing folders are made.
  static bool Write(const Path& path, std::string_view bytes);
  // With a byte-order mark in front.
  static bool WriteText(const Path& path, std::string_view text);

  // True when the file is gone, also when there was none.
  static bool Delete(const Path& path);
  static bool MakeFolder(const Path& path);
};

}  // namespace kestrune
