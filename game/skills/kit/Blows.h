#pragma once

#include "game/battle/units/Player.h"

namespace kestrune {

// Between the unit's least and greatest attack power, times the factor.
double RollAttack(const Player& caster, double factor = 1);

// With the caster's critical chance and the caster as instigator; without either when it is gone.
void Hit(Player& victim, double damage, const Ref<Player>& caster);
inline void Hit(Player& victim, double damage, Player& caster) {
  Hit(victim, damage, Ref<Player>(&caster));
}
// Heals that share of the unit's full health, cut to a whole number.
void HealShare(Player& unit, float share, Ref<Player> healer = {});

// Away from a position, or along the fallback for who stands on it. Bosses and the immovable resist.
void PushAway(Player& victim, Vec3 from, float time, float power, Vec3 fallback = {});
// The same, and nobody resists.
void ForceAway(Player& victim, Vec3 from, float time, float power);
// Succeeds for certain, if the unit can be stunned at all.
void Stun(Player& victim, float seconds);

// --- Hit effects. An empty template shows nothing.
// In the world, up to the jitter beside the victim's feet.
void ShowHit(const Ref<Template>& effect, const Player& victim, float jitter = 0.4f);
// On the victim, never mirrored.
void HangHit(const Ref<Template>& effect, Player& victim, float scale = 1, float height = 0);
// Stuns for 2 s, and lets the effect follow the victim as long.
void StunWithEffect(const Ref<Template>& effect, Player& victim);
// Freezes the victim and, unless it is a boss, wraps it in the effect as long.
void FreezeWithEffect(const Ref<Template>& effect, Player& victim, float seconds, double damage, Ref<Player> caster);

}  // namespace kestrune
