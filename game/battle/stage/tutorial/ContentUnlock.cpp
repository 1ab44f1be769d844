#include "game/battle/stage/tutorial/ContentUnlock.h"

#include "engine/ui/Button.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/growth/StatChange.h"
#include "game/growth/equipment/EquipmentFrame.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/hud/HUD.h"
#include "game/quests/NavigatorHand.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

namespace {

struct Unlock {
  Tutorial step;
  // What is marked as new; empty for nothing.
  std::string_view content;
  std::string_view icon;
  int text;
  // Where the hand flies; null for no hand.
  Ref<Button> HUD::* button;
};

constexpr Unlock Unlocks[] = {
    {Tutorial::DragonFruitDungeon, "Dungeon", "ui_main_bottom_icon_13", 100121, &HUD::DungeonButton},
    {Tutorial::GoblinDungeon, "Dungeon", "ui_main_bottom_icon_13", 100121, &HUD::DungeonButton},
    {Tutorial::SkillSlot1, "SkillSlot", "ui_main_bottom_icon_15", 100107, &HUD::HeroButton},
    {Tutorial::Costume, "Costume", "ui_main_bottom_icon_10", 100109, &HUD::HeroButton},
    {Tutorial::DragonStat, "DragonStat", "ui_main_bottom_icon_16", 100124, &HUD::DragonButton},
    {Tutorial::PetSlot1, "PetSlot", "ui_main_bottom_icon_2", 100108, &HUD::HeroButton},
    {Tutorial::DragonPieDungeon, "Dungeon", "ui_main_bottom_icon_13", 100121, &HUD::DungeonButton},
    {Tutorial::DragonSword, "DragonSword", "icon_main_dragon_sword", 100125, &HUD::DragonButton},
    {Tutorial::DragonSkinDungeon, "Dungeon", "ui_main_bottom_icon_13", 100121, &HUD::DungeonButton},
    {Tutorial::SkillSlot2, "SkillSlot", "ui_main_bottom_icon_15", 100107, nullptr},
    {Tutorial::DragonSwordRune, "SwordRune", "ui_main_bottom_icon_18", 100126, &HUD::DragonButton},
    {Tutorial::DragonEyeDungeon, "Dungeon", "ui_main_bottom_icon_13", 100121, &HUD::DungeonButton},
    {Tutorial::Guild, "Guild", "ui_main_bottom_icon_5", 100131, &HUD::GuildButton},
    {Tutorial::Lumbery, "Lumbery", "ui_main_bottom_icon_14", 100127, &HUD::TownButton},
    {Tutorial::PetSlot2, "PetSlot", "ui_main_bottom_icon_2", 100108, nullptr},
    {Tutorial::Lab, "Lab", "ui_main_bottom_icon_14", 100128, &HUD::TownButton},
    {Tutorial::Farm, "Farm", "ui_main_bottom_icon_14", 100129, &HUD::TownButton},
    {Tutorial::SkillSlot3, "SkillSlot", "ui_main_bottom_icon_15", 100107, nullptr},
    {Tutorial::Temple, "Temple", "ui_main_bottom_icon_14", 100130, &HUD::TownButton},
    {Tutorial::SkillSlot4, "SkillSlot", "ui_main_bottom_icon_15", 100107, nullptr},
    {Tutorial::EquipmentSlot, "", "ui_main_bottom_icon_5", 100132, &HUD::HeroButton},
};

void FlyHand(const Unlock& unlock) {
  HUD& hud = *Root::Instance()->HUD;
  const float seconds = unlock.button == &HUD::DungeonButton ? 1.5f : 1;
  if (!unlock.button || !hud.NavigatorHand->ShowWayTo(*(hud.*unlock.button)->object, seconds)) return;
  if (unlock.step == Tutorial::EquipmentSlot) hud.ContentUI->HeroPopup->EquipmentFrame->IsSlotUpgradeTutorial = true;
}

// The locks, dots and slots of the main screen that the step changes.
void RefreshMainScreen(const Unlock& unlock) {
  const Root& root = *Root::Instance();
  HUD& hud = *root.HUD;
  if (unlock.step == Tutorial::DragonFruitDungeon)
    hud.UnlockDungeon(true);
  else if (unlock.step == Tutorial::Lumbery)
    hud.UnlockTown(true);
  else if (unlock.button == &HUD::DungeonButton)
    hud.CheckDungeonNotice();
  else if (unlock.button == &HUD::TownButton)
    hud.CheckTownNotice();
  else if (unlock.button == &HUD::DragonButton)
    // With the dragon sword the hero is stronger at once.
    RefreshHeroStats();
  else if (unlock.step != Tutorial::Guild)
    hud.CheckHeroNotice();

  if (unlock.step == Tutorial::Guild) {
    hud.UnlockGuild(false);
    hud.CheckGuildNotice();
  }
  if (unlock.content == "SkillSlot") hud.UpdateSkillSocket(root.UserData->HeroSkillList);
  // Some steps open a page of the shop, which has a free draw.
  hud.CheckShopNotice();
  hud.CheckTutorialQuestNotice();
}

}  // namespace

bool AnnounceContent(Tutorial step) {
  const Unlock* unlock = std::ranges::find(Unlocks, step, &Unlock::step);
  if (unlock == std::end(Unlocks)) return false;
  Root& root = *Root::Instance();
  SaveManager::SetValue(root.UserData->Tutorial, step, UserData::DataType::Quest);
  if (!unlock->content.empty()) root.SetContentNew(unlock->content, true);
  root.HUD->ActivateContentAlert(
      std::string(unlock->icon), Localized(unlock->text), [unlock] { FlyHand(*unlock); }, unlock->content);
  RefreshMainScreen(*unlock);
  root.OnOpenContent();
  return true;
}

}  // namespace kestrune
