#pragma once

namespace kestrune {

// The guide's hand leads from a button that has just opened to the first thing to do behind it.
void GuideToTraining();
void GuideToSummon();
void GuideToDragon();
void GuideToBoxes();

}  // namespace kestrune
