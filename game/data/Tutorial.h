#pragma once

#include "engine/scene/Enum.h"

namespace kestrune {

// The steps in the order in which a new player takes them; the negative ones open by player level.
ENUM(Tutorial, DragonTrip = -6, Tower, DragonRelic, Cook, WorldBoss, PVP, Start, FirstFight, FirstFightDone, Stat,
     Transform, TransformDone, EquipmentBox, UpgradeBox, HeroSkill, Pet, DragonFruitDungeon, AutoOpenBox, GoblinDungeon,
     SkillSlot1, Costume, UpgradeClass, DragonStat, PetSlot1, DragonPieDungeon, DragonSword, DragonSkinDungeon,
     SkillSlot2, DragonSwordRune, DragonEyeDungeon, Guild, Lumbery, PetSlot2, Lab, Farm, SkillSlot3, Temple, SkillSlot4,
     EquipmentSlot);

}  // namespace kestrune
