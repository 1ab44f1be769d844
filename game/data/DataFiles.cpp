#include "game/data/DataFiles.h"

#include <atomic>

#include "engine/base/Cipher.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/scene/ContentFiles.h"
#include "game/app/Deployment.h"

namespace kestrune {

namespace {

std::atomic<bool> foundDamage = false;

std::string FileKey() {
  return Deployment::Get("FILE_KEY");
}

}  // namespace

std::optional<std::string> DataFiles::Read(std::string_view name) {
  const Files::Path downloaded = Files::DataFolder() / "asset" / (std::string(name) + ".dat");
  if (Files::Exists(downloaded)) {
    if (const auto bytes = Files::Read(downloaded)) {
      std::optional<std::string> text = Cipher::Decrypt(*bytes, FileKey());
      if (text) return text;
      Log::Error("The downloaded {} is damaged", name);
      std::error_code error;
      std::filesystem::rename(downloaded, downloaded.string() + ".damaged", error);
      foundDamage = true;
      return std::nullopt;
    }
  }
  return ContentFiles::Read("Data/ProtoType/" + std::string(name) + ".txt");
}

bool DataFiles::FoundDamage() {
  return foundDamage;
}

std::string DataFiles::Encrypt(std::string_view text) {
  return Cipher::Encrypt(text, FileKey());
}

}  // namespace kestrune
