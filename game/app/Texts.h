#pragma once

namespace kestrune {

// What several subjects tell the player, by the numbers in content/texts/messages.txt. For Toast, Localized and
// LocalizedText.
namespace Texts {

// --- Locks.
inline constexpr int NotOpenYet = 100001, OpensAtStage = 100082, OpensAtLevel = 100097, NoGuild = 102019,
                     NotOwned = 98004;
// --- Prices and limits.
inline constexpr int NotEnough = 100022, SoldOut = 100005, LimitReached = 100559, Owned = 90921, HighestLevel = 100026,
                     NoFreeSlot = 100071, NoMoreAds = 90909, InTheMail = 90923;
// --- Not now.
inline constexpr int OneMoment = 100021, NotNow = 102024, ComingSoon = 100025, AtTheGuild = 100106;
// --- Failures.
inline constexpr int SomethingWentWrong = 100164, TryAgain = 102015, NameTaken = 100113;

}  // namespace Texts

}  // namespace kestrune
