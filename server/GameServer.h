#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

namespace kestrune {

class TestControl;

// The game server, content server, chat server and store notices in one, on the loopback address. It runs on a thread
// of its own until it is destroyed and keeps everything in one file.
class GameServer {
 public:
  struct Options {
    // Empty keeps everything in memory.
    std::string dataFile{};
    // Holds the design-table updates as AOS/13/tables.zip.
    std::string archiveFolder{};
    // 0 takes a free one.
    unsigned short port = 0;
    // Unix seconds; the system's clock when unset.
    std::function<std::int64_t()> clock{};
    // Serves the paths below "/control", which show tokens and player ids.
    bool testControl = false;
  };

  explicit GameServer(Options options);
  GameServer(const GameServer&) = delete;
  GameServer& operator=(const GameServer&) = delete;
  ~GameServer();

  // What the client puts its endpoint paths behind: "http://127.0.0.1:8300/api/v1".
  std::string Address() const;
  // The same for table archives.
  std::string ContentAddress() const;
  std::string ChatAddress() const;
  TestControl& Control();

 private:
  struct Parts;
  std::unique_ptr<Parts> parts;
};

}  // namespace kestrune
