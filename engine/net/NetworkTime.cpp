#include "engine/net/NetworkTime.h"

#include <netdb.h>
#include <sys/socket.h>
#include <sys/time.h>
#include <unistd.h>

#include <array>
#include <memory>
#include <stdexcept>

namespace kestrune {

namespace {

constexpr std::size_t MessageLength = 48;
// A client that speaks version 3.
constexpr char Question = 0x1B;

struct Socket {
  explicit Socket(const addrinfo& address) : handle(socket(address.ai_family, SOCK_DGRAM | SOCK_CLOEXEC, 0)) {}
  ~Socket() {
    if (handle >= 0) close(handle);
  }
  Socket(const Socket&) = delete;
  Socket& operator=(const Socket&) = delete;
  const int handle;
};

std::int64_t AskNow(const std::string& host, const std::string& port) {
  addrinfo hints{};
  hints.ai_socktype = SOCK_DGRAM;
  addrinfo* found = nullptr;
  if (const int error = getaddrinfo(host.c_str(), port.c_str(), &hints, &found))
    throw std::runtime_error(host + ": " + gai_strerror(error));
  const std::unique_ptr<addrinfo, decltype(&freeaddrinfo)> address(found, &freeaddrinfo);

  const Socket connection(*address);
  const timeval limit{.tv_sec = 3, .tv_usec = 0};
  setsockopt(connection.handle, SOL_SOCKET, SO_RCVTIMEO, &limit, sizeof limit);
  std::array<char, MessageLength> message{Question};
  if (connect(connection.handle, address->ai_addr, address->ai_addrlen) != 0 ||
      send(connection.handle, message.data(), message.size(), 0) != ssize_t(message.size()))
    throw std::runtime_error("cannot reach " + host);
  const ssize_t length = recv(connection.handle, message.data(), message.size(), 0);
  const auto time = NetworkTime::Read({message.data(), length > 0 ? std::size_t(length) : 0});
  if (!time) throw std::runtime_error("no time from " + host);
  return *time;
}

}  // namespace

Task<std::int64_t> NetworkTime::Ask(std::string host, std::string port) {
  return Tasks::Run([host = std::move(host), port = std::move(port)] { return AskNow(host, port); });
}

std::optional<std::int64_t> NetworkTime::Read(std::string_view reply) {
  constexpr int serverMode = 4;
  constexpr std::size_t sentAt = 40;
  constexpr std::int64_t from1900To1970 = 2208988800, era = std::int64_t(1) << 32;
  if (reply.size() < MessageLength || (reply[0] & 7) != serverMode) return std::nullopt;
  std::int64_t seconds = 0;
  for (std::size_t i = sentAt; i < sentAt + 4; ++i) seconds = seconds << 8 | std::uint8_t(reply[i]);
  if (seconds == 0) return std::nullopt;
  // The count of seconds starts anew in 2036.
  return seconds - from1900To1970 + (seconds < era / 2 ? era : 0);
}

}  // namespace kestrune
