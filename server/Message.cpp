#include "server/Message.h"

#include <strings.h>

#include <algorithm>

#include "engine/base/Json.h"

namespace kestrune {

std::string_view ServerRequest::Header(std::string_view name) const {
  const auto found = std::ranges::find_if(headers, [&](const auto& header) {
    return header.first.size() == name.size() && strncasecmp(header.first.data(), name.data(), name.size()) == 0;
  });
  return found == headers.end() ? std::string_view() : found->second;
}

std::string MakeEnvelope(int result, std::string_view data, std::string_view message) {
  JsonWriter envelope;
  envelope.BeginObject().Member("result", result).Key("data").Raw(data.empty() ? "{}" : data);
  if (!message.empty()) envelope.Member("message", message);
  return std::move(envelope.EndObject().Text());
}

}  // namespace kestrune
