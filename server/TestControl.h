#pragma once

#include <cstdint>
#include <deque>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "server/Message.h"

namespace kestrune {

// One way in which the server misbehaves towards the next `times` requests to a path.
struct Fault {
  // Such as "/user/ping"; empty meets every request.
  std::string path{};
  int times = 1;
  int delayMilliseconds = 0;
  // These two stand in for an answer: the request is not carried out.
  int httpStatus = 0;
  int result = 0;
  // The connection ends before the request is carried out, or after it, so that only the reply is lost.
  enum class Cut { None, Request, Reply } cut = Cut::None;
  // Carried out, but the reply is no JSON.
  bool unreadable = false;
  // Stands in for the data of an accepted answer, as JSON text.
  std::string data{};
};

// The switches by which tests steer the server, from their own thread or through the paths below "/control".
class TestControl {
 public:
  void Add(Fault fault);
  void SetClockOffset(std::int64_t seconds);
  // Members to put into the remote configuration; null takes one out.
  void ChangeRemoteConfiguration(Json members);
  // What has come in since the last call, oldest first.
  std::vector<ServerRequest> TakeRequests();

  // For the server.
  std::int64_t ClockOffset() const;
  void ApplyChanges(Json& remoteConfiguration) const;
  void Record(const ServerRequest& request);
  std::optional<Fault> TakeFault(std::string_view path);
  ServerReply Handle(const ServerRequest& request);

 private:
  mutable std::mutex mutex;
  std::vector<Fault> faults;
  std::deque<ServerRequest> requests;
  Json remoteChanges;
  std::int64_t clockOffset = 0;
};

}  // namespace kestrune
