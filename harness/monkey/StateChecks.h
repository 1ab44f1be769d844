#pragma once

#include <string>

namespace kestrune {

class Database;
class UserData;

// Each tells the first thing that is wrong, and is empty when all is well.

// Currencies, tickets, stocks, spare cards and the adverts that are left.
std::string FindNegativeBalance(const UserData& state);
// Loads what the server holds of this account, as the next start would, and compares it with the state. For a moment
// at which nothing is marked for a save.
std::string FindSaveDifference(UserData& state, Database& serverData);

}  // namespace kestrune
