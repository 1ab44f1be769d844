#include "engine/base/Log.h"
#include "engine/base/Tasks.h"
#include "game/state/PlayedRoot.h"
#include "game/state/documents/JsonForms.h"
#include "game/state/documents/Topics.h"
#include "game/state/storage/RecordFile.h"

namespace kestrune {
namespace {

using DataType = UserData::DataType;

Files::Path PathOf(DataType type) {
  return Files::DataFolder() / (std::string(NameOf(type)) + ".txt");
}

// Empty for a topic that was never saved.
std::string ReadTopicFile(const Files::Path& path) {
  if (!Files::Exists(path)) return "";
  std::optional<std::string> text = Files::ReadText(path);
  if (!text) throw DocumentError(path.filename().string() + " cannot be read");
  return std::move(*text);
}

}  // namespace

bool UserData::WriteAccountInfo(std::string_view value) {
  return Files::Write(Files::DataFolder() / "accountInfo.txt", value);
}

void UserData::LoadAccountData() {
  const auto read = [this](const Json& record) { SetAccountData(*this, record); };
  AccountFileDamaged = RecordFile(NameOf(DataType::Account)).Load(read) == RecordFile::Found::Damage;
  AccountInfoInit = true;
}

bool UserData::SaveAccountData() {
  return AccountInfoInit && RecordFile(NameOf(DataType::Account)).Save(GetSaveData(DataType::Account));
}

void UserData::LoadUserData() {
  std::vector<std::pair<DataType, Files::Path>> files;
  for (const DataType type : AllTopics)
    if (type != DataType::Account) files.emplace_back(type, PathOf(type));
  const auto reading = Tasks::Run([files] {
    std::vector<std::pair<DataType, Json>> documents;
    for (const auto& [type, path] : files) documents.emplace_back(type, ReadTopicFile(path));
    return documents;
  });
  reading.Then([this, reading] {
    if (!IsPlayed(this)) return;
    LoadAccountData();
    Load([&] {
      for (const auto& [type, document] : reading.Result()) SetSaveData(type, document);
    });
  });
}

bool UserData::SaveLocalData(DataType dataType) {
  return dataType == DataType::Account ? SaveAccountData() : Files::WriteText(PathOf(dataType), GetSaveData(dataType));
}

bool UserData::SaveAllData() {
  bool allWritten = true;
  for (const DataType type : AllTopics) allWritten &= SaveLocalData(type);
  if (!allWritten) Log::Error("The state could not be saved whole");
  return allWritten;
}

}  // namespace kestrune
