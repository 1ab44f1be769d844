/*
 * Opens and closes the windows that belong to the hero, each with its own way of being set up and
 * put away. The stat window serves two callers, who differ only in the Initialize overload they
 * run.
 */
#include "game/growth/dragons/DragonStats.h"
#include "game/growth/hero/ClassTreePopup.h"
#include "game/growth/hero/ClassUpPopup.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/growth/hero/HeroStatPopup.h"
#include "game/ui/ContentUI.h"
#include "game/ui/ContentUIOpening.h"

namespace kestrune {

void ContentUI::ActivateHero() {
  PlayOpeningSound();
  Open(HeroPopup, [](auto& window) { window.Initialize(); });
}
void ContentUI::DeactivateHero() {
  Close(HeroPopup, Container::Hide);
}

void ContentUI::ActivateHeroStat() {
  OpenOnFirstUse(HeroStatPopup, [](auto& window) { window.Initialize(); });
}

void ContentUI::ActivateOtherHeroStat(std::vector<double> stats, const DragonStats& dragon) {
  // The capture copies the stats and the dragon values, so the callback does not depend on the
  // caller's objects still being there when it runs.
  OpenOnFirstUse(HeroStatPopup, [=](auto& window) { window.Initialize(stats, dragon); });
}
void ContentUI::DeactivateHeroStat() {
  Discard(HeroStatPopup, Container::Keep);
}

void ContentUI::ActivateClassUp() {
  Open(ClassUpPopup, [](auto& window) { window.Initialize(); });
}
void ContentUI::DeactivateClassUp() {
  Close(ClassUpPopup, Container::Keep);
}

void ContentUI::ActivateClassTree() {
  OpenWindow<ClassTreePopup>();
}

}  // namespace kestrune
