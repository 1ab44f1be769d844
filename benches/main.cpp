#include <fmt/core.h>

#include "benches/Bench.h"
#include "engine/device/Device.h"

int main(int argc, char** argv) {
  const std::string_view word = argc > 1 ? argv[1] : "";
  if (argc > 2 || word.starts_with("-")) {
    fmt::print(stderr, "Usage: kestrune-bench [WORD]\n");
    return 2;
  }
  kestrune::Device::WorkUnseen();
  // As in the game.
  kestrune::Device::GiveBackLargeBlocks();
  return kestrune::Bench::Run(word);
}
