#pragma once

#include <array>

#include "game/skills/kit/Clones.h"

namespace kestrune {

constexpr std::array<Vec3, 4> ClonePosts{{{-4, 3}, {4, 3}, {-4, -3}, {4, -3}}};

// Shadows at the local player's level, in the caster's team; the fight with the world boss has its own kind of unit.
CloneSquad ShadowSquad(const Player& caster, Ref<Template> onStage, Ref<Template> atWorldBoss);

}  // namespace kestrune
