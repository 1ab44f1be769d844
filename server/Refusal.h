#pragma once

#include <string>

namespace kestrune {

// Thrown by an endpoint; the client gets the code as the reply's "result", and nothing is changed.
struct Refusal {
  enum Code {
    InvalidParameter = -4,
    LoggedInElsewhere = -11,
    TokenExpired = -12,
    GuildNameTaken = -20,
    AlreadyInGuild = -201,
    NotInGuild = -202,
    GuildFull = -203,
    MasterCannotLeave = -205,
    NotAllowed = -208,
  };

  Code code;
  std::string message;
};

}  // namespace kestrune
