#pragma once

namespace kestrune {

// Values of "result" that the game knows by name; 0 is success.
namespace ServerErrorCode {
inline constexpr int INVALID_PARAM = -4;
inline constexpr int OVERLAPPED_LOGIN = -11;
inline constexpr int TOKEN_EXPIRED = -12;
inline constexpr int MAINTENANCE = -15;
inline constexpr int BLOCKED_USER = -108;
inline constexpr int BLOCKED_WARNING = -109;
inline constexpr int REFUND_WARNING = -110;
inline constexpr int NOT_IN_GUILD = -202;
inline constexpr int UNKNOWN = -9999;

// These say nothing about the request itself, which the server may accept another time.
constexpr bool ConcernsSession(int result) {
  return result == OVERLAPPED_LOGIN || result == MAINTENANCE || result == BLOCKED_USER;
}
}  // namespace ServerErrorCode

}  // namespace kestrune
