#include "game/app/Pending.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/rules/OnScreen.h"
#include "game/ui/AcceleratePopup.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

void OnScreen::RefreshAccelerateTickets() {
  if (const auto window = ContentUI::Instance().AcceleratePopup; IsOpen(window)) window->UpdateCount();
  if (const auto window = ContentUI::Instance().HeroPopup) window->CheckCharacterNotice();
}

void OnScreen::Wear(std::string_view slot, Ref<Sprite> sprite) {
  if (const auto window = ContentUI::Instance().HeroPopup) window->UpdateSkeletonAnim(sprite, slot, slot);
  // The hero in the battle and in the town.
  PENDING();
}

void OnScreen::WearDragonSword(int) {
  PENDING();
}

}  // namespace kestrune
