#pragma once

#include <string>

namespace kestrune {

class Journal;
class Phone;

// Goes back to the normal stage as a patient player would: by the back key, and by touches only where the game is
// meant to ask for one. Tells what stands in the way for so many seconds; empty when the stage is there, runs and takes
// touches, or when the game has ended itself.
std::string FindDeadEnd(Phone& phone, Journal& journal, float patience = 150);

// On the normal stage, with nobody touching: tells when nobody falls there for so many seconds. A boss may take 180.
std::string FindStalledBattle(Phone& phone, float patience = 200);

}  // namespace kestrune
