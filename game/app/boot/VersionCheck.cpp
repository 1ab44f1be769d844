#include "game/app/boot/VersionCheck.h"

#include <charconv>

#include "engine/base/Log.h"
#include "game/net/RemoteData.h"

namespace kestrune {

namespace {

constexpr std::string_view BetaIdentifier = "com.Tiskaro.Kestrune.one";

// What is missing or no number counts as 0.
std::int64_t TakeNumber(std::string_view& version) {
  const std::string_view part = version.substr(0, version.find('.'));
  version.remove_prefix(std::min(part.size() + 1, version.size()));
  std::int64_t number = 0;
  std::from_chars(part.data(), part.data() + part.size(), number);
  return number;
}

}  // namespace

int CompareVersions(std::string_view first, std::string_view second) {
  if (first.empty() || second.empty()) {
    Log::Warning("Versions cannot be compared: \"{}\" and \"{}\"", first, second);
    return 0;
  }
  while (!first.empty() || !second.empty()) {
    const std::int64_t one = TakeNumber(first), other = TakeNumber(second);
    if (one != other) return one < other ? -1 : 1;
  }
  return 0;
}

VersionVerdict JudgeVersion(std::string_view identifier, std::string_view version, const RemoteData& remote) {
  if (identifier == BetaIdentifier && !remote.BetaVersion.empty() && CompareVersions(version, remote.BetaVersion) <= 0)
    return VersionVerdict::BetaEnded;
  if (CompareVersions(remote.CurrentVersion_AOS, version) <= 0) return VersionVerdict::Current;
  return remote.ForceUpdate_AOS ? VersionVerdict::UpdateForced : VersionVerdict::UpdateOffered;
}

}  // namespace kestrune
