#include "harness/Brawl.h"

#include "engine/base/Random.h"
#include "game/battle/units/Player.h"

namespace kestrune {

namespace {

// Characters that strike, pounce, shoot, cast or explode. The enemies have more kinds of them, and a brute.
constexpr int Allies[] = {10001, 4, 3, 10, 14}, Enemies[] = {1, 4, 3, 5, 9, 29, 6, 14, 8, 26, 19};

}  // namespace

Brawl::Brawl(Sandbox& field, int perSide, Rectangle area)
    : field(field), area(area), fighters(perSide * 2), lives(perSide * 2) {
  Refill();
}

void Brawl::Refill() {
  for (std::size_t i = 0; i < fighters.size(); ++i) {
    Ref<Player>& fighter = fighters[i];
    if (fighter && fighter->object->IsShown() && fighter->SpawnNumber == lives[i]) continue;
    const Vec2 place{Random::Between(area.min.x, area.max.x), Random::Between(area.min.y, area.max.y)};
    const std::size_t turn = i / 2;
    fighter = i % 2 ? field.AddEnemy(Enemies[(turn + came) % std::size(Enemies)], place)
                    : field.AddAlly(Allies[turn % std::size(Allies)], place);
    lives[i] = fighter->SpawnNumber;
    ++came;
  }
}

}  // namespace kestrune
