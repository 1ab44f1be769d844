#pragma once

namespace kestrune {

// The numbers of texts in content/texts that several source files use, for Toast, Localized and LocalizedText.
namespace Texts {

// --- Locks.
inline constexpr int NotOpenYet = 100001, OpensAtStage = 100082, OpensAtLevel = 100097, NoGuild = 102019,
                     NotOwned = 98004, FromSpecialEvent = 8254;
// For labels: "Opens at stage 11", "Opens at level 30", "Opens at Lv.30".
inline constexpr int StageLabel = 38000, LevelLabel = 38037, ShortLevelLabel = 90803;
// --- Prices and limits.
inline constexpr int NotEnough = 100022, NoCoins = 100030, SoldOut = 100005, LimitReached = 100559, Owned = 90921,
                     HighestLevel = 100026, TopFloor = 100088, NoFreeSlot = 100071, GuildFull = 100142,
                     NoMoreAds = 90909, InTheMail = 90923, GoodsInTheMail = 100152, Value = 47022;
// --- Fights and trips.
inline constexpr int LeaveFight = 100530, Forfeit = 100531, TimeIsUp = 100091, NoDragon = 100018, Faster = 100019,
                     BackFromTrip = 80003;
// --- Not now.
inline constexpr int OneMoment = 100021, NotNow = 102024, ComingSoon = 100025, AtTheGuild = 100106;
// --- Names that players choose.
inline constexpr int NameTaken = 100113, BadName = 100114, BadGuildName = 102034;
// --- Failures.
inline constexpr int SomethingWentWrong = 100164, TryAgain = 102015, OnAnotherDevice = 100138, AccountBlocked = 100147;
// --- Others.
inline constexpr int StopPlaying = 100051, HasDrawn = 72001, HeroBonus = 100034;
// --- Stats.
inline constexpr int Attack = 6501, HP = 6502, Defence = 6503, CriticalChance = 6504, CriticalDamage = 6505,
                     Evasion = 6513;
// --- The first of several texts in a row: add the number of the grade, map, dungeon or blessing.
inline constexpr int Grades = 3501, CardGrades = 3528, ChanceGrades = 3537, Maps = 5001, Dungeons = 5501,
                     GuildDungeons = 64001, Blessings = 45001;

}  // namespace Texts

}  // namespace kestrune
