#pragma once

#include "engine/physics/Physics.h"
#include "game/battle/units/Player.h"

namespace kestrune {

// Whom a hit leaves out. Join several with |.
enum class Skip : unsigned {
  Nobody = 0,
  Dead = 1 << 0,
  Invincible = 1 << 1,
  Followers = 1 << 2,
  OwnSide = 1 << 3,
  Caster = 1 << 4,
  Bosses = 1 << 5,
  Elites = 1 << 6,
  Dragons = 1 << 7,
  // Things, crystals and elites.
  Immovable = 1 << 8,
  IgnoresKnockback = 1 << 9,
  // Units in the Skill state.
  Casting = 1 << 10,
  // All with IsEnemy, whoever casts.
  Enemies = 1 << 11,
  // On a map: enemies that belong to another section than the current one.
  OtherSections = 1 << 12,
  // The same for units of either side.
  OutsideSection = 1 << 13,

  // Skipping the first leaves the opponents that can be pushed; skipping the second, those that can be hurt.
  Unpushable = Dead | Invincible | OwnSide,
  Unhurtable = Unpushable | Followers,
  // What flying and swinging things pass through. They strike a falling unit too, to no effect.
  Untouchable = Followers | Invincible | OwnSide | OtherSections,
};

constexpr Skip operator|(Skip a, Skip b) {
  return Skip(unsigned(a) | unsigned(b));
}

// Without a caster nobody is of the own side.
bool IsSkipped(const Player& unit, const Player* caster, Skip skip);
// For trigger handlers: the unit of the collider. Null when it has none, it is skipped or the owner is gone.
Player* TouchedUnit(const Collider& other, const Ref<Player>& owner, Skip skip);

// The units in a shape, one for each collider. Each is tested when its turn comes, so a hit may kill or return any of
// them. Nothing is allocated:
//
//   for (Player& victim : VictimsInCircle(caster, center, 4, Skip::Unhurtable)) Hit(victim, RollAttack(caster),
//   caster);
class Victims {
 public:
  Victims(Hits hits, const Player* caster, Skip skip) : hits(std::move(hits)), caster(caster), skip(skip) {}

  class Iterator {
   public:
    Player& operator*() const { return *unit; }
    Iterator& operator++();
    bool operator==(std::default_sentinel_t) const { return !unit; }

   private:
    friend class Victims;
    explicit Iterator(const Victims& victims);
    void FindNext();

    const Victims& victims;
    Hits::Iterator at;
    Player* unit = nullptr;
  };
  Iterator begin() const { return Iterator(*this); }
  std::default_sentinel_t end() const { return {}; }

 private:
  Hits hits;
  const Player* caster;
  Skip skip;
};

Victims VictimsInCircle(const Player& caster, Vec2 center, float radius, Skip skip);
Victims VictimsInBox(const Player& caster, Vec2 center, Vec2 size, Skip skip);

}  // namespace kestrune
