#pragma once

#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace kestrune {

// The files that authors make, by path below the content folder: "templates/HUD/MailPopup.json".
class ContentFiles {
 public:
  static const std::filesystem::path& Folder();

  static std::optional<std::string> Read(std::string_view path);
  // For the files that many others build on: each is parsed once and kept. Null, with the reason, when it is missing
  // or no JSON.
  static std::shared_ptr<const class Json> ReadShared(const std::string& path, std::string& problem);
  static bool Exists(std::string_view path);
  // Paths of all files below a folder, sorted.
  static std::vector<std::string> List(std::string_view folder);

  // Puts a text in the place of a file, for tests and for content made while running.
  static void Put(std::string path, std::string text);
  static void RemovePut();
};

}  // namespace kestrune
