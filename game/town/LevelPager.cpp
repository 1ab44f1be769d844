/*
 * Pages through levels: both buttons go through ShowLevel, which limits the number, hides the
 * button that leads nowhere and has the subclass fill the page.
 */
#include "game/town/LevelPager.h"

#include <algorithm>

#include "engine/ui/Button.h"

namespace kestrune {

REGISTER(LevelPager);

void LevelPager::BindButtons() {
  PrevBtn->OnClick.Add(this, [this] { ShowLevel(currLevel - 1); });
  NextBtn->OnClick.Add(this, [this] { ShowLevel(currLevel + 1); });
}

void LevelPager::ShowLevel(int level) {
  // The lower bound is applied last, so a LastLevel of 0 still gives level 1.
  currLevel = std::max(std::min(level, LastLevel()), 1);
  PrevBtn->object->SetShown(currLevel > 1);
  NextBtn->object->SetShown(currLevel < LastLevel());
  Fill(currLevel);
}

}  // namespace kestrune
