#pragma once

#include <string>

namespace kestrune {

class Database;
class UserData;

// Loads what the server holds of this account, as the next start would, and compares it with the state. To be called
// only while nothing is marked for a save. Tells the first difference, or nothing.
std::string FindSaveDifference(UserData& state, Database& serverData);

}  // namespace kestrune
