#pragma once

namespace kestrune {

// Shows the costumes that Root::SaveCustomizeAttachment has put on: in the hero window, in the battle and in the town.
void ShowHeroLook();

}  // namespace kestrune
