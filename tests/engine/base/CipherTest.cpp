#include <gtest/gtest.h>

#include "engine/base/Cipher.h"
#include "engine/base/Crc32.h"

namespace kestrune {

namespace {

std::string FromHex(std::string_view hex) {
  std::string bytes;
  for (std::size_t i = 0; i < hex.size(); i += 2) bytes += char(std::stoi(std::string(hex.substr(i, 2)), nullptr, 16));
  return bytes;
}

}  // namespace

TEST(Cipher, AgreesWithThePublishedVectors) {
  const auto key = FromHex("603deb1015ca71be2b73aef0857d77811f352c073b6108d72d9810a30914dff4");
  const auto start = FromHex("000102030405060708090a0b0c0d0e0f"), plain = FromHex("6bc1bee22e409f96e93d7e117393172a");
  const auto bytes = Cipher::Encrypt(plain, key, start);
  EXPECT_EQ(bytes.substr(0, 16), FromHex("f58c4c04d6e5f1ba779eabfb5f7bfbd6"));
  EXPECT_EQ(bytes.size(), 32u);
  EXPECT_EQ(Crc32::Compute("123456789"), 0xCBF43926u);
}

TEST(Cipher, GivesBackTextsOfEveryLengthAndRefusesDamagedOnes) {
  const std::string key(32, '7');
  for (const std::size_t size : {0, 1, 15, 16, 17, 100000}) {
    const std::string text(size, 'x');
    const std::string bytes = Cipher::Encrypt(text, key);
    EXPECT_EQ(Cipher::Decrypt(bytes, key), text);
    EXPECT_FALSE(Cipher::Decrypt(std::string_view(bytes).substr(1), key));
  }
  EXPECT_FALSE(Cipher::Decrypt("", key));
  EXPECT_THROW(Cipher::Encrypt("text", "short key"), std::invalid_argument);
}

}  // namespace kestrune
