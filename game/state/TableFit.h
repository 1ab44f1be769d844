#pragma once

namespace kestrune {

class UserData;

// Each gives one topic what the tables of this build ask for: a record for every row, a counter for every offer. They
// serve a new player and a state that was saved under other tables alike.
void FitProperty(UserData& state);
void FitDragons(UserData& state);
void FitTripDragons(UserData& state);
void FitDragonSword(UserData& state);
void FitUserInfo(UserData& state);
void FitQuests(UserData& state);
void FitDailyQuests(UserData& state);
void FitWeeklyQuests(UserData& state);
void FitRouletteQuests(UserData& state);
void FitStore(UserData& state);
void FitLabs(UserData& state);
void FitCook(UserData& state);

}  // namespace kestrune
