#include "server/TestControl.h"

#include <algorithm>

namespace kestrune {
namespace {

constexpr std::size_t keptRequests = 1000;

Fault ReadFault(const Json& json) {
  Fault fault;
  fault.path = json["path"].AsText();
  fault.times = json["times"].AsNumber(1);
  fault.delayMilliseconds = json["delay_ms"].AsNumber(0);
  fault.httpStatus = json["status"].AsNumber(0);
  fault.result = json["result"].AsNumber(0);
  fault.unreadable = json["unreadable"].AsBool();
  if (json["cut"].AsText() == "request") fault.cut = Fault::Cut::Request;
  if (json["cut"].AsText() == "reply") fault.cut = Fault::Cut::Reply;
  return fault;
}

std::string WriteRequests(const std::vector<ServerRequest>& requests) {
  JsonWriter json;
  json.BeginList();
  for (const ServerRequest& request : requests) {
    json.BeginObject().Member("method", request.method).Member("path", request.path).Key("headers").BeginObject();
    for (const auto& [name, value] : request.headers) json.Member(name, value);
    json.EndObject().Member("body", request.body).EndObject();
  }
  return std::move(json.EndList().Text());
}

}  // namespace

void TestControl::Add(Fault fault) {
  const std::lock_guard lock(mutex);
  faults.push_back(std::move(fault));
}

void TestControl::SetClockOffset(std::int64_t seconds) {
  const std::lock_guard lock(mutex);
  clockOffset = seconds;
}

void TestControl::ChangeRemoteConfiguration(Json members) {
  const std::lock_guard lock(mutex);
  remoteChanges = std::move(members);
}

std::vector<ServerRequest> TestControl::TakeRequests() {
  const std::lock_guard lock(mutex);
  std::vector<ServerRequest> taken(std::make_move_iterator(requests.begin()), std::make_move_iterator(requests.end()));
  requests.clear();
  return taken;
}

std::int64_t TestControl::ClockOffset() const {
  const std::lock_guard lock(mutex);
  return clockOffset;
}

void TestControl::ApplyChanges(Json& remoteConfiguration) const {
  const std::lock_guard lock(mutex);
  for (const auto& [key, value] : remoteChanges.Members())
    value.IsNull() ? remoteConfiguration.Remove(key) : void(remoteConfiguration.Set(key, value));
}

void TestControl::Record(const ServerRequest& request) {
  const std::lock_guard lock(mutex);
  requests.push_back(request);
  if (requests.size() > keptRequests) requests.pop_front();
}

std::optional<Fault> TestControl::TakeFault(std::string_view path) {
  const std::lock_guard lock(mutex);
  const auto fault = std::ranges::find_if(faults, [&](const Fault& f) { return path.ends_with(f.path); });
  if (fault == faults.end()) return std::nullopt;
  Fault taken = *fault;
  if (--fault->times == 0) faults.erase(fault);
  return taken;
}

ServerReply TestControl::Handle(const ServerRequest& request) {
  if (request.path == "/control/requests") return {200, WriteRequests(TakeRequests())};
  const auto body = Json::Parse(request.body);
  if (!body) return {400, "Not JSON"};
  if (request.path == "/control/fault") {
    const Fault fault = ReadFault(*body);
    if (fault.httpStatus != 0 && (fault.httpStatus < 200 || fault.httpStatus > 599)) return {400, "No such status"};
    Add(fault);
  } else if (request.path == "/control/clock") {
    SetClockOffset((*body)["offset"].AsNumber<std::int64_t>());
  } else if (request.path == "/control/remote_data") {
    ChangeRemoteConfiguration(*body);
  } else {
    return {404, "No such switch"};
  }
  return {200, "{}"};
}

}  // namespace kestrune
