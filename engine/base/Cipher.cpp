#include "engine/base/Cipher.h"

#include <openssl/evp.h>

#include <memory>
#include <stdexcept>

namespace kestrune {

namespace {

constexpr int Block = 16;

const unsigned char* Bytes(std::string_view text) {
  return reinterpret_cast<const unsigned char*>(text.data());
}
unsigned char* Bytes(std::string& text) {
  return reinterpret_cast<unsigned char*>(text.data());
}

std::optional<std::string> Run(bool encrypt, std::string_view input, std::string_view key, std::string_view start) {
  static constexpr char zeros[Block] = {};
  if (start.empty()) start = {zeros, Block};
  if (key.size() != 32 || start.size() != Block) throw std::invalid_argument("a cipher key or start of a wrong length");

  const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                                &EVP_CIPHER_CTX_free);
  std::string output(input.size() + Block, '\0');
  int length = 0, rest = 0;
  if (EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, Bytes(key), Bytes(start), encrypt) != 1 ||
      EVP_CipherUpdate(context.get(), Bytes(output), &length, Bytes(input), int(input.size())) != 1 ||
      EVP_CipherFinal_ex(context.get(), Bytes(output) + length, &rest) != 1)
    return std::nullopt;
  output.resize(length + rest);
  return output;
}

}  // namespace

std::string Cipher::Encrypt(std::string_view plain, std::string_view key, std::string_view start) {
  return Run(true, plain, key, start).value();
}

std::optional<std::string> Cipher::Decrypt(std::string_view bytes, std::string_view key, std::string_view start) {
  return Run(false, bytes, key, start);
}

}  // namespace kestrune
