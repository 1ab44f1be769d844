/*
 * Finds the text of a table, preferring the encrypted download to the copy built into the game. A
 * download that cannot be opened falls back to the built-in copy, while one that cannot be
 * decrypted yields nothing and is renamed, so that later reads no longer find it.
 */
#include "game/data/DataFiles.h"

#include "engine/base/Cipher.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Tasks.h"
#include "engine/scene/ContentFiles.h"
#include "game/data/Deployment.h"

namespace kestrune {

namespace {

std::string FileKey() {
  return Deployment::Get("FILE_KEY");
}

Files::Path DownloadPath(std::string_view name) {
  return Files::DataFolder() / "asset" / (std::string(name) + ".dat");
}

std::optional<std::string> Decrypt(std::string_view bytes) {
  constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";
  std::optional<std::string> text = Cipher::Decrypt(bytes, FileKey());
  // The mark would otherwise stay in front of the first cell.
  if (text && text->starts_with(byteOrderMark)) text->erase(0, byteOrderMark.size());
  return text;
}

}  // namespace

std::optional<std::string> DataFiles::Read(std::string_view name) {
  if (IsDownloaded(name)) {
    const Files::Path downloaded = DownloadPath(name);
    if (const auto bytes = Files::Read(downloaded)) {
      std::optional<std::string> text = Decrypt(*bytes);
      if (text) return text;
      Log::Error("The downloaded {} is damaged", name);
      std::error_code error;
      // The error code keeps a failed rename from throwing; the call still returns nothing.
      std::filesystem::rename(downloaded, downloaded.string() + ".damaged", error);
      // Read may be on a loader's thread, so the callback is queued, and looked up only when its
      // turn comes.
      Tasks::RunOnMainThread([] {
        if (OnDamage) OnDamage();
      });
      return std::nullopt;
    }
    Log::Warning("The downloaded {} cannot be read", name);
  }
  return ContentFiles::Read("Data/ProtoType/" + std::string(name) + ".txt");
}

bool DataFiles::IsDownloaded(std::string_view name) {
  return Files::Exists(DownloadPath(name));
}

std::string DataFiles::Encrypt(std::string_view text) {
  return Cipher::Encrypt(text, FileKey());
}

}  // namespace kestrune
