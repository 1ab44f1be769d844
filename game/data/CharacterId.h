#pragma once

namespace kestrune {

// The characters that rules know by name. All others stand in tables and maps alone.
namespace CharacterId {

inline constexpr int Hero = 0, FirstDragon = 3001;
inline constexpr int Skeleton = 9, DozingBombling = 13, Mimic = 28, Believer = 31, Porter = 32, CrossbowGuard = 33,
                     Thief = 1020, PurseGoblin = 1021, Treasurer = 1022, Drummer = 1032;
// --- Bosses.
inline constexpr int Golem = 2001, GoblinKing = 2002, Warlord = 2003, Reaper = 2004, SpiderQueen = 2005, Troll = 2008,
                     Kraken = 2010, BoneLord = 2011, Dragonewt = 2012, DragonEye = 2014, HangingBoss = 2015,
                     GunnerCaptain = 2016, EggOfEmbers = 2021, SealedArmour = 2022;
// --- What skills call, and what stands in raids.
inline constexpr int ShadowClone = 10001, Scarecrow = 10002, ReapersShadow = 20002, SummoningGate = 20003,
                     Crystal = 30003, SleepingWyrm = 50008, GuildGuardian = 50019;

}  // namespace CharacterId

}  // namespace kestrune
