#pragma once

#include <string>
#include <string_view>

namespace kestrune {

// What belongs to one installation of the game and so to no source file: addresses and keys, read from
// "deployment.json". What the project ships fits the server on the developer's own machine.
class Deployment {
 public:
  // Empty, with an error in the log, when the file has no such value.
  static std::string Get(std::string_view name);
  // Takes the place of what the file says, for the rest of the run.
  static void Set(std::string_view name, std::string value);
  // Takes another server for everything, by an address such as "http://127.0.0.1:8300/api/v1".
  static void UseServer(std::string_view address);
};

}  // namespace kestrune
