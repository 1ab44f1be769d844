/*
 * Carries changes of the player's state over to the windows and figures that show them, and skips
 * those that do not exist at the moment. Costumes and weapons go to the hero window's preview, the
 * village player and the hero in battle, while the dragon sword goes to the battle hero alone.
 * Taking off a costume also changes the saved outfit, and then has the look repacked.
 */
#include "engine/skeleton/Skeleton.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/DissolveController.h"
#include "game/battle/units/Player.h"
#include "game/data/DragonSwordData.h"
#include "game/growth/StatChange.h"
#include "game/growth/hero/Costumes.h"
#include "game/growth/hero/CustomizePopup.h"
#include "game/growth/hero/HeroLook.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/hud/HUD.h"
#include "game/rules/OnScreen.h"
#include "game/skills/hero/DragonSwordEffect.h"
#include "game/state/UserData.h"
#include "game/town/Village.h"
#include "game/town/VillagePlayer.h"
#include "game/ui/AcceleratePopup.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

namespace {

// Empty when no stage exists; the stage's own reference may be empty too, so callers test the
// result.
Ref<Player> HeroInBattle() {
  const StageManager* stage = StageManager::Instance();
  return stage ? stage->Hero : Ref<Player>();
}

}  // namespace

void OnScreen::RefreshAccelerateTickets() {
  if (const auto window = ContentUI::Instance().AcceleratePopup; IsOpen(window)) window->UpdateCount();
  if (const auto window = ContentUI::Instance().HeroPopup) window->CheckCharacterNotice();
}

void OnScreen::RefreshHeroStats() {
  // A mail or a batch brings many rewards, and each asks for this: it runs once, at the end of the frame.
  Root::Instance()->HUD->RefreshLater([](HUD&) { kestrune::RefreshHeroStats(); });
}

void OnScreen::Wear(std::string_view slot, Ref<Sprite> sprite) {
  if (const auto window = ContentUI::Instance().HeroPopup) window->UpdateSkeletonAnim(sprite, slot, slot);
  if (const Village* village = Village::Instance(); village && village->player)
    village->player->SetAttachment(sprite, slot);
  const Ref<Player> hero = HeroInBattle();
  if (!hero) return;
  hero->DissolveController->SetAttachment(sprite, slot);
  // Another weapon ends the shine of the dragon sword.
  if (const auto shine = hero->object->GetInChildren<DragonSwordEffect>(); shine && slot == "sword")
    shine->SetAnimation(nullptr);
}

// A negative index looks up no sword, and the shine then stays as it is. The skill is set in
// either case, and from the saved dragon sword, not from swordIdx.
void OnScreen::WearDragonSword(int swordIdx) {
  const Ref<Player> hero = HeroInBattle();
  if (!hero) return;
  const Root& root = *Root::Instance();
  const DragonSwordDataContainer* sword = swordIdx < 0 ? nullptr : root.DragonSwordData->GetData(swordIdx);
  if (const auto shine = hero->object->GetInChildren<DragonSwordEffect>(); shine && sword)
    shine->SetAnimation(sword->SkeletonData);
  hero->SetDragonSwordSkill(root.UserData->DragonSword);
}

void OnScreen::TakeOff(int costume) {
  Root& root = *Root::Instance();
  for (const CustomSetting& piece : ClassCostumes(root.UserData->HeroClass)) {
    const auto worn = root.UserData->CustomizeDic.find(piece.Type);
    // Only a slot that wears exactly this costume falls back to the class's own piece. A slot
    // without a saved entry, or with another costume, keeps what it has.
    if (worn == root.UserData->CustomizeDic.end() || worn->second != costume) continue;
    root.SaveCustomizeAttachment(piece.Type, piece.ID);
    ShowHeroLook();
  }
  // An open wardrobe would put the costume on again when it closes.
  if (const auto window = ContentUI::Instance().HeroPopup; IsOpen(window) && IsOpen(window->CustomizeFrame))
    window->CustomizeFrame->Initialize(window);
}

}  // namespace kestrune
