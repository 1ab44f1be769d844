#pragma once

#include <cstdint>
#include <queue>
#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

struct LogData {
  std::string Type, Value;
  std::int64_t Time = 0;
  std::vector<std::string> Params;
};

// A queue of events for the developer's own log. It is switched off: game logs go to the server.
class LogManager : public Component {
  CONTENT(LogManager);

 public:
  std::queue<LogData> datas;

  void AddLogData(const std::string&, const std::string&, std::int64_t, const std::vector<std::string>&) {}
  void SendLogDatas();
};

}  // namespace kestrune
