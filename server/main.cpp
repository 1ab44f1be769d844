#include <fmt/core.h>

#include <cerrno>
#include <charconv>
#include <csignal>
#include <exception>
#include <string>
#include <string_view>

#include "engine/base/Files.h"
#include "engine/scene/ContentFiles.h"
#include "server/GameServer.h"

namespace {

// False for anything but the number of a port; 0 takes a free one.
bool ReadPort(std::string_view text, unsigned short& port) {
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), port);
  return error == std::errc() && end == text.data() + text.size();
}

int ShowUsage() {
  fmt::print(stderr, "Usage: kestrune-server [--port NUMBER] [--data FILE] [--archives FOLDER] [--test-control]\n");
  return 2;
}

}  // namespace

int main(int count, char** arguments) try {
  kestrune::GameServer::Options options;
  options.port = 8300;
  options.dataFile = "kestrune-server.db";
  // The tables as they were built last, in the form of an update.
  options.archiveFolder = kestrune::ContentFiles::Folder() / "archives";
  for (int i = 1; i < count; ++i) {
    const std::string name = arguments[i];
    if (name == "--test-control") {
      options.testControl = true;
      continue;
    }
    if (++i == count) return ShowUsage();
    const std::string value = arguments[i];
    if (name == "--port") {
      if (!ReadPort(value, options.port)) return ShowUsage();
    } else if (name == "--data") {
      options.dataFile = value;
    } else if (name == "--archives") {
      options.archiveFolder = value;
    } else {
      return ShowUsage();
    }
  }

  // These signals are blocked before the server's thread starts, so that sigwait below gets them.
  sigset_t endings;
  sigemptyset(&endings);
  sigaddset(&endings, SIGINT);
  sigaddset(&endings, SIGTERM);
  pthread_sigmask(SIG_BLOCK, &endings, nullptr);

  // The tables of the build count, not those that a game on this machine has fetched.
  kestrune::Files::SetDataFolder(kestrune::ContentFiles::Folder());
  const kestrune::GameServer server(options);
  fmt::print("{}\n", server.Address());
  // The program that started this server may have ended before it could read the address.
  if (std::fflush(stdout) && errno == EPIPE) return 0;
  int signal = 0;
  sigwait(&endings, &signal);
  // A computer that shuts down ends all programs at once, and the game still has to save.
  constexpr timespec lastSaves{5, 0};
  if (signal == SIGTERM) sigtimedwait(&endings, nullptr, &lastSaves);
  return 0;
} catch (const std::exception& error) {
  fmt::print(stderr, "kestrune-server: {}\n", error.what());
  return 1;
}
