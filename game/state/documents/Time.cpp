#include "game/state/documents/KeyDocument.h"
#include "game/state/documents/Topics.h"

namespace kestrune {
namespace {

using enum DocumentKey::Form;

// Every save brings this topic, so an older version of the game soon drops the last eight keys, which it does not know.
const DocumentKey keys[] = {
    KEY(22, LastDate, Time),
    KEY(0, LastPlayTime, Time),
    KEY(1, BoxLevelUpTime, Time),
    KEY(2, SwordLevelUpTime, Time),
    KEY(3, NextDungeonResetTime, Time),
    KEY(23, NextWeeklyResetTime, Time),
    KEY(4, HeroTrainingTime, Time),
    KEY(7, OfflineTime, Time),
    KEY(8, LumberyBoostTime, Time),
    KEY(9, FarmBoostTime, Time),
    KEY(10, FishingBoostTime, Time),
    KEY(11, CookBoostTime, Time),
    KEY(13, AccountInitTime, Time),
    KEY(14, Time_Membership2, Time),
    KEY(15, Time_Membership3, Time),
    KEY(16, Time_FirstBuyChar, Time),
    KEY(18, Time_FirstBuySlot, Time),
    KEY(19, TotalSpendEndDate, Time),
    // Before the assets, which depend on it.
    KEY(24, AreAssetsListed),
    AssetsKey(25),
    KEY(26, SettledClaims),
    KEY(27, PaidGuild),
    KEY(28, PaidMarks),
    KEY(29, PaidDonations),
    KEY(30, SaveCount),
    KEY(31, SavedBy),
};

}  // namespace

void GetSaveTimeDic(UserData& state, JsonWriter& json) {
  WriteKeys(keys, state, json);
}

void SetTimeData(UserData& state, const Json& document) {
  ReadKeys(keys, document, state);
}

}  // namespace kestrune
