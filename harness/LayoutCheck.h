#pragma once

#include <string>
#include <vector>

namespace kestrune {

// What is wrong with the screen as it stands, a line for each: a text that leaves its box or still has a gap such as
// {0}, a button off the screen or without a listener, a window whose close button cannot be touched. Tours call this
// for every picture.
std::vector<std::string> FindLayoutFaults();

}  // namespace kestrune
