#include "benches/Bench.h"

int main(int argc, char** argv) {
  return kestrune::Bench::Run(argc > 1 ? argv[1] : "");
}
