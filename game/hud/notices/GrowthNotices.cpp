// The dots of summons, dragons and dropped items.
#include "game/app/Root.h"
#include "game/data/ContentOpenLevel.h"
#include "game/growth/dragons/DragonFrame.h"
#include "game/growth/sword/DragonSwordInfo.h"
#include "game/hud/HUD.h"
#include "game/hud/notices/Dots.h"
#include "game/rules/PlayerFacts.h"
#include "game/state/UserData.h"

namespace kestrune {

using namespace PlayerFacts;

namespace {

bool CanRaiseRelic(const Root& root, const UserData& user) {
  return user.PlayerLevel >= ContentOpenLevel::DragonRelic && root.HasUpgradableDragonRelic();
}

bool HasDragonTask(const Root& root, const UserData& user) {
  return (user.Tutorial >= Tutorial::DragonFruitDungeon && DragonFrame::CanFeed()) ||
         (user.Tutorial >= Tutorial::DragonStat && root.HasUpgradableDragonStat()) || CanRaiseRelic(root, user) ||
         (user.Tutorial >= Tutorial::DragonSword && DragonSwordInfo::HasTask()) ||
         (user.Tutorial >= Tutorial::DragonSwordRune && root.HasEmptyRuneSlot() &&
          HasSpare(user.DragonSwordRuneDict, user.DragonSwordRuneList));
}

}  // namespace

void HUD::CheckSummonNotice() {
  Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  ShowDots(*SummonNewDot, IsNew(user, {"SkillSummon", "CoworkerSummon", "RelicSummon"}), *SummonNotice, [&] {
    return (user.Tutorial >= Tutorial::Pet && (user.SkillTicket >= 1 || user.CoworkerTicket >= 1)) ||
           (user.PlayerLevel >= ContentOpenLevel::DragonRelic && user.RelicTicket >= 1);
  });
  // The skill summon counts as new for one check only.
  if (IsNew(user, {"SkillSummon"})) root.SetContentNew("SkillSummon", false);
}

void HUD::CheckDragonNotice() {
  RefreshLater([](HUD& hud) {
    const Root& root = *Root::Instance();
    const UserData& user = *root.UserData;
    ShowDots(*hud.DragonNewDot, IsNew(user, {"DragonStat", "DragonSword", "SwordRune", "DragonRelic"}),
             *hud.DragonNotice, [&] { return HasDragonTask(root, user); });
  });
}

void HUD::CheckDragonRelicNotice() {
  RefreshLater([](HUD& hud) {
    const Root& root = *Root::Instance();
    if (CanRaiseRelic(root, *root.UserData)) hud.DragonNotice->Show();
  });
}

void HUD::CheckFarmingNotice() {
  DeactivateFarmingNotice();
  ActivateFarmingNotice();
}

void HUD::ActivateFarmingNotice() {
  const UserData& user = *Root::Instance()->UserData;
  if (user.Tutorial >= Tutorial::Stat && !user.DroppedItemList.empty()) FarmingNotice->Show();
}

void HUD::DeactivateFarmingNotice() {
  FarmingNotice->Hide();
}

}  // namespace kestrune
