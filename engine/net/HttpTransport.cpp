#include "engine/net/HttpTransport.h"

#include <strings.h>

#include <utility>

namespace kestrune {

std::string_view HttpReply::Header(std::string_view name) const {
  for (const HttpHeader& header : headers)
    if (header.name.size() == name.size() && strncasecmp(header.name.data(), name.data(), name.size()) == 0)
      return header.value;
  return {};
}

HttpReply HttpReply::Make(int status, std::string body, std::vector<HttpHeader> headers) {
  HttpReply reply;
  reply.state = status >= 400 ? State::Refused : State::Success;
  reply.status = status;
  reply.headers = std::move(headers);
  reply.body = std::move(body);
  if (status >= 400) reply.error = "status " + std::to_string(status);
  return reply;
}

HttpReply HttpReply::MakeFailed(std::string error) {
  HttpReply reply;
  reply.state = State::Failed;
  reply.error = std::move(error);
  return reply;
}

}  // namespace kestrune
