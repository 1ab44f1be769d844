#include "game/net/requests/LogManager.h"

#include "engine/base/Log.h"

namespace kestrune {

REGISTER(LogManager);

void LogManager::SendLogDatas() {
  for (; !datas.empty(); datas.pop()) {
    const LogData& data = datas.front();
    Log::Info("{} {} {}", data.Type, data.Value, data.Time);
    for (const std::string& parameter : data.Params) Log::Info("{}", parameter);
  }
}

}  // namespace kestrune
