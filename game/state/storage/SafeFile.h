#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Files.h"

namespace kestrune {

// Encrypted bytes behind a version, their CRC-32 and their length, so that damage shows before they are decrypted.
class SafeFile {
 public:
  static constexpr char VERSION = 1;

  static bool WriteEncryptedWithCrc(const Files::Path& path, std::string_view encryptedPayload);
  // Nothing for a missing file and, with an error in the log, for a damaged one.
  static std::optional<std::string> TryReadEncryptedWithCrc(const Files::Path& path);
};

}  // namespace kestrune
