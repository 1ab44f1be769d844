#include "game/state/storage/Checksums.h"

#include <array>

namespace kestrune {
namespace {

template <class Word>
constexpr std::array<Word, 256> MakeTable(int shift, auto step) {
  std::array<Word, 256> table{};
  for (int byte = 0; byte < 256; ++byte) {
    table[byte] = Word(byte << shift);
    for (int bit = 0; bit < 8; ++bit) table[byte] = Word(step(table[byte]));
  }
  return table;
}

std::string_view Range(std::string_view data, int offset, int count) {
  return data.substr(offset, count < 0 ? std::string_view::npos : count);
}

}  // namespace

std::uint16_t Crc16Ccitt::Compute(std::string_view data, int offset, int count, std::uint16_t init) {
  static constexpr auto table = MakeTable<std::uint16_t>(8, [](auto crc) { return crc << 1 ^ (crc >> 15 ? Poly : 0); });
  std::uint16_t crc = init;
  for (const std::uint8_t byte : Range(data, offset, count)) crc = std::uint16_t(table[crc >> 8 ^ byte] ^ crc << 8);
  return crc;
}

std::uint64_t Crc64Ecma::Compute(std::string_view data, int offset, int count, std::uint64_t init) {
  static constexpr auto table = MakeTable<std::uint64_t>(0, [](auto crc) { return crc >> 1 ^ (crc & 1 ? Poly : 0); });
  std::uint64_t crc = init;
  for (const std::uint8_t byte : Range(data, offset, count)) crc = table[(byte ^ crc) & 0xFF] ^ crc >> 8;
  return crc;
}

}  // namespace kestrune
