#include "game/state/storage/RecordFile.h"

#include "engine/base/Cipher.h"
#include "engine/base/Log.h"
#include "game/data/Deployment.h"
#include "game/state/documents/JsonForms.h"
#include "game/state/storage/SafeFile.h"

namespace kestrune {
namespace {

constexpr std::string_view Copies[] = {".dat", ".bak"}, Legacy = ".txt";

std::string EncryptionKey() {
  return Deployment::Get("FILE_KEY");
}

bool Accepts(const RecordFile::Reader& read, const std::optional<std::string>& text) {
  const std::optional<Json> record = text ? Json::Parse(*text) : std::nullopt;
  if (!record || !record->IsObject()) return false;
  try {
    read(*record);
    return true;
  } catch (const DocumentError&) {
    return false;
  }
}

// The latest becomes NAME.damaged; earlier ones, which may hold a former account, get a number.
void SetAside(const Files::Path& path) {
  Log::Error("CRC check failed or corrupted file: {}", path.string());
  const std::string aside = path.string() + ".damaged";
  int number = 1;
  while (Files::Exists(aside + std::to_string(number))) ++number;
  std::error_code error;
  std::filesystem::rename(aside, aside + std::to_string(number), error);
  std::filesystem::rename(path, aside, error);
}

}  // namespace

Files::Path RecordFile::PathOf(std::string_view ending) const {
  return Files::DataFolder() / (name + std::string(ending));
}

RecordFile::Found RecordFile::Load(const Reader& read) const {
  bool hasContainer = false;
  for (const std::string_view copy : Copies) {
    if (!Files::Exists(PathOf(copy))) continue;
    hasContainer = true;
    if (LoadContainer(PathOf(copy), read)) return Found::Record;
    SetAside(PathOf(copy));
  }
  if (hasContainer) return Found::Damage;
  // The disk may have failed only for a moment. Until there is a new record, what was set aside gets another chance.
  for (const std::string_view copy : Copies) {
    const Files::Path aside = PathOf(copy).string() + ".damaged";
    hasContainer |= Files::Exists(aside);
    if (LoadContainer(aside, read)) return Found::Record;
  }
  return hasContainer ? Found::Damage : LoadLegacy(read);
}

bool RecordFile::LoadContainer(const Files::Path& path, const Reader& read) const {
  const std::optional<std::string> payload = SafeFile::TryReadEncryptedWithCrc(path);
  const std::optional<std::string> text = payload ? Cipher::Decrypt(*payload, EncryptionKey()) : std::nullopt;
  if (!Accepts(read, text)) return false;
  // Makes the other copy whole again.
  Save(*text);
  Files::Delete(PathOf(Legacy));
  return true;
}

RecordFile::Found RecordFile::LoadLegacy(const Reader& read) const {
  const Files::Path path = PathOf(Legacy);
  if (!Files::Exists(path)) return Found::Nothing;
  const std::optional<std::string> text = Files::ReadText(path);
  if (Accepts(read, text)) {
    if (Save(*text)) Files::Delete(path);
    return Found::Record;
  }
  if (text == "") {
    Files::Delete(path);
    return Found::Nothing;
  }
  SetAside(path);
  return Found::Damage;
}

bool RecordFile::Save(std::string_view text) const {
  if (text.empty()) {
    Log::Warning("WriteEncryptedLocalData: value is empty for {}", name);
    return false;
  }
  const std::string payload = Cipher::Encrypt(text, EncryptionKey());
  // Writes only what has changed: every save comes here, and waiting for the disk would cost a frame.
  for (const std::string_view copy : Copies)
    if (SafeFile::TryReadEncryptedWithCrc(PathOf(copy)) != payload &&
        !SafeFile::WriteEncryptedWithCrc(PathOf(copy), payload))
      return false;
  return true;
}

void RecordFile::Delete() const {
  for (const std::string_view copy : Copies)
    for (const std::string& path : {PathOf(copy).string(), PathOf(copy).string() + ".damaged"}) Files::Delete(path);
}

}  // namespace kestrune
