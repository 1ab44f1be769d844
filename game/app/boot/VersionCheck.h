#pragma once

#include <string_view>

namespace kestrune {

class RemoteData;

// -1 when the first is older than the second, 1 when it is newer, 0 when they are equal or one is empty. 1.2 equals
// 1.2.0, and 1.10 is newer than 1.9.
int CompareVersions(std::string_view first, std::string_view second);

enum class VersionVerdict { Current, UpdateOffered, UpdateForced, BetaEnded };

// What the server's configuration says about the build with that package identifier and version.
VersionVerdict JudgeVersion(std::string_view identifier, std::string_view version, const RemoteData& remote);

}  // namespace kestrune
