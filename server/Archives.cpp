#include "server/Archives.h"

#include <charconv>
#include <filesystem>
#include <map>
#include <set>

#include "engine/base/Files.h"

namespace kestrune {

Json ListArchives(const std::string& folder) {
  std::map<int, std::set<std::string>> versions;
  std::error_code missing;
  for (const auto& version : std::filesystem::directory_iterator(folder + "/AOS", missing)) {
    const std::string name = version.path().filename();
    int number = 0;
    if (std::from_chars(name.data(), name.data() + name.size(), number).ec != std::errc()) continue;
    for (const auto& file : std::filesystem::directory_iterator(version, missing))
      versions[number].insert(file.path().filename());
  }
  Json list = Json::MakeList();
  for (const auto& [version, names] : versions) {
    Json files = Json::MakeList({names.begin(), names.end()});
    list.Add(Json::MakeObject({{"VER", version}, {"FILES", std::move(files)}}));
  }
  return Json::MakeObject({{"AOS", std::move(list)}, {"IOS", Json::MakeList()}});
}

ServerReply ReadArchive(const std::string& folder, std::string_view path) {
  auto archive = path.find("..") == path.npos && path.starts_with("AOS/") && !folder.empty()
                     ? Files::Read(Files::Path(folder) / path)
                     : std::nullopt;
  return archive ? ServerReply{200, std::move(*archive)} : ServerReply{404, "No such archive"};
}

}  // namespace kestrune
