#pragma once

#include <string>
#include <vector>

namespace kestrune {

class Month;

// What the days that were played have missed. Goals of a week or of the month count only when all their days were
// played.
std::vector<std::string> MissedGoals(const Month& month);

}  // namespace kestrune
