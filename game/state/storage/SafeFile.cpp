#include "game/state/storage/SafeFile.h"

#include <cstdint>

#include "engine/base/Crc32.h"
#include "engine/base/Log.h"

namespace kestrune {
namespace {

constexpr std::size_t ChecksumPlace = 1, LengthPlace = 5, HeaderSize = 9;
constexpr std::uint32_t LongestPayload = 0x8000000;

// The lowest byte stands first.
void AddNumber(std::string& bytes, std::uint32_t number) {
  for (int i = 0; i < 4; ++i) bytes += char(number >> 8 * i);
}

std::uint32_t NumberAt(std::string_view bytes, std::size_t place) {
  std::uint32_t number = 0;
  for (int i = 0; i < 4; ++i) number |= std::uint32_t(std::uint8_t(bytes[place + i])) << 8 * i;
  return number;
}

std::nullopt_t Refuse(std::string_view reason) {
  Log::Error("ReadEncryptedWithCrc failed: {}", reason);
  return std::nullopt;
}

}  // namespace

bool SafeFile::WriteEncryptedWithCrc(const Files::Path& path, std::string_view encryptedPayload) {
  std::string bytes(1, VERSION);
  AddNumber(bytes, Crc32::Compute(encryptedPayload));
  AddNumber(bytes, std::uint32_t(encryptedPayload.size()));
  return Files::Write(path, bytes.append(encryptedPayload));
}

std::optional<std::string> SafeFile::TryReadEncryptedWithCrc(const Files::Path& path) {
  const std::optional<std::string> bytes = Files::Read(path);
  if (!bytes) return std::nullopt;
  if (bytes->size() < HeaderSize) return Refuse("Unexpected EOF");
  if (bytes->front() != VERSION) Log::Warning("Unknown save version: {}", int(std::uint8_t(bytes->front())));
  const std::uint32_t stored = NumberAt(*bytes, ChecksumPlace), length = NumberAt(*bytes, LengthPlace);
  if (length > LongestPayload) return Refuse("Invalid payload length");
  if (bytes->size() - HeaderSize < length) return Refuse("Unexpected EOF");
  std::string payload = bytes->substr(HeaderSize, length);
  const std::uint32_t now = Crc32::Compute(payload);
  if (now == stored) return payload;
  Log::Error("CRC mismatch! stored=0x{:08X} now=0x{:08X}", stored, now);
  return std::nullopt;
}

}  // namespace kestrune
