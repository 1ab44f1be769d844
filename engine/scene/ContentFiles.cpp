/*
 * Reads content from the folder beside the program, with texts put in memory taking precedence
 * over files of the same path. Parsed JSON is kept and shared until its path is put anew or the
 * put texts are removed. One mutex guards both maps.
 */
#include "engine/scene/ContentFiles.h"

#include <algorithm>
#include <iterator>
#include <map>
#include <mutex>

#include "engine/base/Files.h"
#include "engine/base/Json.h"

namespace kestrune {

namespace {

// Like the folder, this is never destroyed: workers may still read while the program ends.
auto& PutFiles() {
  static auto& files = *new std::map<std::string, std::string, std::less<>>;
  return files;
}

auto& SharedFiles() {
  static auto& files = *new std::map<std::string, std::shared_ptr<const Json>>;
  return files;
}

// Workers read files while the main thread puts others.
std::mutex putMutex;

// Returns a copy made under the lock, so the text stays whole if another thread replaces it.
std::optional<std::string> FindPut(std::string_view path) {
  const std::lock_guard lock(putMutex);
  const auto put = PutFiles().find(path);
  return put == PutFiles().end() ? std::nullopt : std::optional(put->second);
}

}  // namespace

// The link names the running program, so the working directory does not matter.
const std::filesystem::path& ContentFiles::Folder() {
  // The build leaves the content beside the program.
  static auto& folder = *new auto(std::filesystem::read_symlink("/proc/self/exe").parent_path() / "content");
  return folder;
}

std::optional<std::string> ContentFiles::Read(std::string_view path) {
  if (auto put = FindPut(path)) return put;
  return Files::Read(Folder() / path);
}

std::shared_ptr<const Json> ContentFiles::ReadShared(const std::string& path, std::string& problem) {
  // The lock ends with this statement. Read takes the same mutex through FindPut and would hang if
  // it were still held here.
  if (const std::lock_guard lock(putMutex); SharedFiles().contains(path)) return SharedFiles()[path];
  const std::optional<std::string> text = Read(path);
  if (!text) problem = "there is no such file";
  std::optional<Json> json = text ? Json::Parse(*text, &problem) : std::nullopt;
  // A failure is not remembered, so the next call tries the file again.
  if (!json) return nullptr;
  const std::lock_guard lock(putMutex);
  return SharedFiles()[path] = std::make_shared<const Json>(std::move(*json));
}

bool ContentFiles::Exists(std::string_view path) {
  return FindPut(path) || std::filesystem::is_regular_file(Folder() / path);
}

std::vector<std::string> ContentFiles::List(std::string_view folder) {
  std::vector<std::string> paths;
  std::error_code error;
  // A missing folder sets the error and yields no entries; texts put under that path are still
  // listed.
  for (const auto& entry : std::filesystem::recursive_directory_iterator(Folder() / folder, error))
    if (entry.is_regular_file()) paths.push_back(entry.path().lexically_relative(Folder()).generic_string());
  const std::lock_guard lock(putMutex);
  // With the slash, the folder "ui" does not take in "uikit/a.json".
  for (const auto& [path, text] : PutFiles())
    if (path.starts_with(std::string(folder) + "/")) paths.push_back(path);
  // A path that is both on disk and put comes up twice; sorting brings the two together for
  // unique.
  std::ranges::sort(paths);
  paths.erase(std::ranges::unique(paths).begin(), paths.end());
  return paths;
}

void ContentFiles::Put(std::string path, std::string text) {
  const std::lock_guard lock(putMutex);
  // Must come before the path is moved away below. Whoever holds the old JSON keeps it through the
  // shared pointer.
  SharedFiles().erase(path);
  PutFiles()[std::move(path)] = std::move(text);
}
void ContentFiles::RemovePut() {
  const std::lock_guard lock(putMutex);
  // Otherwise ReadShared would go on giving out JSON parsed from the removed texts.
  for (const auto& [path, text] : PutFiles()) SharedFiles().erase(path);
  PutFiles().clear();
}

}  // namespace kestrune
