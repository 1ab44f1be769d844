#pragma once

#include <string>

namespace kestrune {

// The current login.
class UserInfo {
 public:
  // As the server knows it.
  std::string Nickname;
  std::string AccessToken;
  bool LoginDone = false;
};

}  // namespace kestrune
