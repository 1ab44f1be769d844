#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace kestrune {

// AES-256 in CBC mode with PKCS#7 padding. The key has 32 bytes, the start vector 16; an empty one means zeros.
// Other lengths throw.
class Cipher {
 public:
  static std::string Encrypt(std::string_view plain, std::string_view key, std::string_view start = {});
  // Nothing when the padding shows that bytes or key are wrong. It does not always show: check a checksum too.
  static std::optional<std::string> Decrypt(std::string_view bytes, std::string_view key, std::string_view start = {});
};

}  // namespace kestrune
