#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace kestrune {

struct ServerRequest {
  std::string method;
  // Without the query.
  std::string path;
  std::vector<std::pair<std::string, std::string>> headers;
  // Already unpacked when it came as gzip.
  std::string body;

  // Empty when there is no such header; the case of its name does not matter.
  std::string_view Header(std::string_view name) const;
};

struct ServerReply {
  int status = 200;
  std::string body;
};

// The envelope of every reply of the game server; `data` is JSON text.
std::string MakeEnvelope(int result, std::string_view data, std::string_view message = {});

}  // namespace kestrune
