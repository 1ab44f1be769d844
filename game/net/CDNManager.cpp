#include "game/net/CDNManager.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Tasks.h"
#include "engine/base/ZipArchive.h"
#include "game/app/Root.h"
#include "game/data/Deployment.h"
#include "game/net/HttpRequest.h"
#include "game/net/ServerAddress.h"
#include "game/net/ServerValue.h"

namespace kestrune {

REGISTER(CDNManager);

namespace {

constexpr std::size_t LargestArchive = 256 << 20;

bool IsPlainName(std::string_view name) {
  return !name.empty() && name != "." && name != ".." && name.find_first_of("/\\") == name.npos;
}

HttpCall MakeCall(std::string method, std::string address) {
  HttpCall call;
  call.method = std::move(method);
  call.address = std::move(address);
  call.longestReply = LargestArchive;
  return call;
}

// A path that stays below the folder it is joined to.
bool StaysInside(const Files::Path& path) {
  return path.is_relative() &&
         std::ranges::all_of(path, [](const Files::Path& part) { return IsPlainName(part.string()); });
}

// Unpacks beside the tables first, so that a damaged archive or a full disk changes none of them.
bool Unpack(std::string bytes, const Files::Path& folder) {
  const auto archive = ZipArchive::Open(std::move(bytes));
  if (!archive) return false;
  const Files::Path side = folder.parent_path() / "asset.new";
  std::error_code ignored;
  std::filesystem::remove_all(side, ignored);
  std::vector<Files::Path> files;
  bool complete = true;
  for (std::size_t i = 0; complete && i < archive->Entries().size(); ++i) {
    const ZipArchive::Entry& entry = archive->Entries()[i];
    if (entry.IsFolder() || !StaysInside(entry.path)) continue;
    const auto content = archive->Read(i);
    complete = content && Files::Write(side / entry.path, *content);
    files.push_back(entry.path);
  }
  for (const Files::Path& file : files) {
    if (!complete) break;
    std::error_code error;
    std::filesystem::create_directories((folder / file).parent_path(), error);
    std::filesystem::rename(side / file, folder / file, error);
    complete = !error;
    // Older updates stored the same table as a .csv file.
    if (file.extension() == ".dat") Files::Delete((folder / file).replace_extension(".csv"));
  }
  std::filesystem::remove_all(side, ignored);
  return complete;
}

}  // namespace

CDNManager::CDNManager() : baseUrl(SecureAddress(Deployment::Get("CDN_URL"))) {}

Files::Path CDNManager::SavePath() {
  return Files::DataFolder() / "asset";
}

void CDNManager::ParseCDNJson(const Json& archives) {
  const auto& versions = Root::Instance()->VersionInfoDic;
  const auto stored = versions.find(VersionInfoType::ResVersion);
  const int local = stored == versions.end() ? 0 : ServerNumber<int>(Json(stored->second), 0);
  ClearFiles();
  const Json platforms = ServerJson(archives);
  for (const Json& entry : platforms["AOS"].Items()) {
    const int version = ServerNumber<int>(entry["VER"], 0);
    if (version <= local) continue;
    for (const Json& name : entry["FILES"].Items()) AddFile(version, name.AsText());
  }
}

void CDNManager::AddFile(int version, const std::string& fileName) {
  if (!IsPlainName(fileName)) return Log::Error("not the name of an archive: {}", fileName);
  const DownloadItem item{version, fileName};
  if (std::ranges::find(downloadItems, item) != downloadItems.end()) return;
  downloadItems.insert(std::ranges::upper_bound(downloadItems, version, {}, &DownloadItem::version), item);
}

std::string CDNManager::GetCDNUrl(const DownloadItem& item) const {
  return baseUrl + "/AOS/" + item.GetFileNameWithPath();
}

void CDNManager::StartDownload() {
  isDone = false;
  TotalProgress = 0;
  totalBytes = downloadedBytes = 0;
  StartRoutine(Download());
}

Routine CDNManager::Download() {
  HttpTransport& transport = *Root::Instance()->HttpRequest->Transport;
  const std::vector<DownloadItem> items = downloadItems;
  for (const DownloadItem& item : items) {
    const auto size = transport.Send(MakeCall("HEAD", GetCDNUrl(item)));
    co_await Until{[size] { return size->IsDone(); }};
    if (!size->IsSuccess()) Log::Warning("[CDN] Failed to get size: {}\n{}", GetCDNUrl(item), size->error);
    totalBytes += ServerNumber<std::int64_t>(Json(size->Header("Content-Length")), 0);
  }

  // The last version before the first gap: the next start asks again for all that follow.
  int complete = 0;
  bool hasGap = false;
  for (std::size_t i = 0; i < items.size(); ++i) {
    const std::string address = GetCDNUrl(items[i]);
    auto reply = transport.Send(MakeCall("GET", address));
    const std::int64_t before = downloadedBytes;
    do {
      co_await NextFrame{};
      downloadedBytes = before + std::int64_t(reply->body.size());
      ReportProgress();
    } while (!reply->IsDone());

    bool unpacked = reply->IsSuccess();
    if (unpacked) {
      const auto unpacking =
          Tasks::Run([bytes = reply->body, folder = SavePath()]() mutable { return Unpack(std::move(bytes), folder); });
      co_await unpacking;
      unpacked = !unpacking.HasFailed() && unpacking.Result();
    }
    if (!unpacked) Log::Warning("[CDN] Failed: {}\n{}", address, reply->error);
    hasGap |= !unpacked;
    const bool last = i + 1 == items.size() || items[i + 1].version != items[i].version;
    if (last && !hasGap) complete = items[i].version;
  }
  if (complete) Root::Instance()->SetVersionInfo(VersionInfoType::ResVersion, std::to_string(complete));
  isDone = true;
}

void CDNManager::ReportProgress() {
  TotalProgress = totalBytes > 0 ? float(downloadedBytes) / float(totalBytes) : 0;
  if (onProgressChanged) onProgressChanged(TotalProgress, downloadedBytes, totalBytes);
}

}  // namespace kestrune
