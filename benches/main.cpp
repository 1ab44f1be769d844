#include "benches/Bench.h"
#include "engine/device/Device.h"

int main(int argc, char** argv) {
  // As in the game.
  kestrune::Device::GiveBackLargeBlocks();
  return kestrune::Bench::Run(argc > 1 ? argv[1] : "");
}
