/*
 * Counts the memory requests of each thread by replacing the global operator new, so that
 * Bench::Allocations can tell those of a piece of work as the difference of two readings.
 */
#include <cstdlib>
#include <new>

#include "benches/Bench.h"

namespace {
thread_local long allocations = 0;
}

// All other forms of new and delete lead to these.
void* operator new(std::size_t size) {
  ++allocations;
  // malloc(0) may return null, which would pass for a failure, so an empty request takes one byte.
  if (void* memory = std::malloc(size ? size : 1)) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept {
  std::free(memory);
}
void operator delete(void* memory, std::size_t) noexcept {
  std::free(memory);
}

double kestrune::Bench::Allocations(const std::function<void()>& work) {
  const long before = allocations;
  work();
  return double(allocations - before);
}
