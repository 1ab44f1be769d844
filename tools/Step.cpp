#include "tools/Step.h"

#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <cstdint>
#include <string_view>

#include "tools/Files.h"

namespace kestrune {

namespace {

std::uint64_t Hash(std::string_view bytes, std::uint64_t hash) {
  for (const unsigned char byte : bytes) hash = (hash ^ byte) * 0x100000001B3;
  return hash;
}

std::uint64_t HashInputs(const std::vector<std::filesystem::path>& inputs) {
  std::vector<std::filesystem::path> files;
  for (const auto& input : inputs) {
    if (!std::filesystem::is_directory(input)) {
      files.push_back(input);
      continue;
    }
    for (const auto& entry : std::filesystem::recursive_directory_iterator(input))
      if (entry.is_regular_file()) files.push_back(entry.path());
  }
  std::ranges::sort(files);
  std::uint64_t hash = 0xCBF29CE484222325;
  for (const auto& file : files) hash = Hash(ReadFile(file), Hash(file.filename().string(), hash));
  return hash;
}

}  // namespace

void RunStep(const std::filesystem::path& target, const std::string& name,
             const std::vector<std::filesystem::path>& inputs, const std::function<void()>& work) {
  const std::filesystem::path stamp = target / "stamps" / name;
  const std::string hash = fmt::format("{:016x}", HashInputs(inputs));
  if (std::filesystem::exists(stamp) && ReadFile(stamp) == hash) return;
  const auto start = std::chrono::steady_clock::now();
  // Interrupted work leaves half a file. With the old stamp, it would count as finished when the inputs are changed
  // back.
  std::filesystem::remove(stamp);
  work();
  WriteFile(stamp, hash);
  fmt::print("{} in {:.1f} s\n", name, std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
}

}  // namespace kestrune
