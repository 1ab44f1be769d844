#include "game/app/Root.h"
#include "game/state/documents/JsonForms.h"
#include "game/state/storage/RecordFile.h"

namespace kestrune {
namespace {

constexpr std::string_view fileName = "VersionInfo";

}  // namespace

Routine Root::LoadVersionInfo() {
  RecordFile(fileName).Load([this](const Json& record) { ReadJson(record, VersionInfoDic); });
  VersionInfoInit = true;
  co_return;
}

void Root::SetVersionInfo(VersionInfoType info, std::string value) {
  VersionInfoDic[info] = std::move(value);
}

void Root::SaveVersionData() {
  RecordFile(fileName).Save(ToJsonText(VersionInfoDic));
}

}  // namespace kestrune
