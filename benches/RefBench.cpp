#include <vector>

#include "benches/Bench.h"
#include "engine/scene/Component.h"
#include "engine/scene/Object.h"
#include "engine/scene/Ref.h"
#include "engine/scene/World.h"

namespace kestrune {
namespace {

class Unit : public Component {
  CONTENT(Unit);

 public:
  int Health = 3;
};
REGISTER(Unit);

BENCH(References) {
  World world;
  std::vector<Ref<Unit>> refs;
  std::vector<Unit*> pointers;
  for (int i = 0; i < 100; ++i) {
    refs.push_back(Object::Make("unit")->Add<Unit>());
    pointers.push_back(refs.back().Get());
  }
  const auto sum = [](const auto& units) {
    int health = 0;
    for (const auto& unit : units) {
      health += unit->Health;
      // Keeps the loops from being vectorised, which no code that follows single references is.
      benchmark::DoNotOptimize(health);
    }
  };
  Bench::Compare("following a Ref, against a raw pointer", {[&] { sum(refs); }, 100}, {[&] { sum(pointers); }, 100},
                 2.8);
}

}  // namespace
}  // namespace kestrune
