#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/net/HttpTransport.h"
#include "engine/scene/Component.h"

namespace kestrune {

struct DownloadItem {
  int version = 0;
  std::string fileName;

  std::string GetFileNameWithPath() const { return std::to_string(version) + "/" + fileName; }
  bool operator==(const DownloadItem&) const = default;
};

// Fetches the archives of newer design tables from the content server. The data version of the device rises only past
// versions that have arrived complete, so the next start tries the rest again.
class CDNManager : public Component {
  CONTENT(CDNManager);

 public:
  CDNManager();

  std::string baseUrl;
  // In the order in which they build on one another.
  std::vector<DownloadItem> downloadItems;
  // The download has ended, whether or not it succeeded.
  bool isDone = false;
  // From 0 to 1, or beyond it when the server announced too little.
  float TotalProgress = 0;
  std::function<void(float progress, std::int64_t downloaded, std::int64_t total)> onProgressChanged;

  // Where the table loader looks first.
  static Files::Path SavePath();

  // Lists what is newer than the device's data, from the configuration's "CDN".
  void ParseCDNJson(const Json& archives);
  void AddFile(int version, const std::string& fileName);
  void ClearFiles() { downloadItems.clear(); }
  std::string GetCDNUrl(const DownloadItem& item) const;
  void StartDownload();

 private:
  Routine Download();
  void ReportProgress();

  std::int64_t totalBytes = 0, downloadedBytes = 0;
};

}  // namespace kestrune
