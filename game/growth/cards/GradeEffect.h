#pragma once

namespace kestrune {

class Skeleton;

// Shows the light of a grade around a card: a flash, then its glow.
void FlashGrade(Skeleton& effect, int grade);
// The glow alone.
void GlowGrade(Skeleton& effect, int grade);

}  // namespace kestrune
