#include "game/app/Root.h"
#include "game/state/documents/JsonForms.h"
#include "game/state/storage/RecordFile.h"

namespace kestrune {
namespace {

constexpr std::string_view FileName = "VersionInfo";

}  // namespace

Routine Root::LoadVersionInfo() {
  RecordFile(FileName).Load([this](const Json& record) { ReadJson(record, VersionInfoDic); });
  VersionInfoInit = true;
  co_return;
}

void Root::SetVersionInfo(VersionInfoType info, std::string value) {
  VersionInfoDic[info] = std::move(value);
}

void Root::SaveVersionData() {
  RecordFile(FileName).Save(ToJsonText(VersionInfoDic));
}

}  // namespace kestrune
