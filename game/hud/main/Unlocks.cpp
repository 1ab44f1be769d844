// The content buttons open one by one, by the steps of the tutorial and by the player's level.
#include <optional>

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/TouchLock.h"
#include "game/app/Root.h"
#include "game/app/services/AnalyticsManager.h"
#include "game/battle/stage/tutorial/GuidedStep.h"
#include "game/data/ContentOpenLevel.h"
#include "game/data/GameData.h"
#include "game/data/records/TutorialQuestData.h"
#include "game/hud/HUD.h"
#include "game/hud/main/LevelOpenings.h"
#include "game/hud/main/UnlockGuides.h"
#include "game/net/ContentLocks.h"
#include "game/net/HttpRequest.h"
#include "game/quests/UIGuideTutorial.h"
#include "game/rules/PlayerFacts.h"
#include "game/state/SaveManager.h"
#include "game/ui/Figures.h"

namespace kestrune {

namespace {

constexpr double LongestUnlock = 5;

struct Lockable {
  Ref<Object> lock, unlocked;
  Ref<Skeleton> animation;

  void SetLocked(bool locked) const {
    lock->SetShown(locked);
    unlocked->SetShown(!locked);
  }
};

enum class InputDuring { Free, Held };

// However the animation ends, the button opens and the touches come back.
Routine UnlockRoutine(Lockable button, Action followUp, InputDuring input) {
  std::optional<TouchLock> held;
  if (input == InputDuring::Held) held.emplace();
  button.SetLocked(true);
  const PlayedAnimation play = Restart(*button.animation, "on");
  const double deadline = Time::RealNow() + LongestUnlock;
  co_await Until{
      [&] { return play.IsDone() || !button.animation->object->IsShownInTree() || Time::RealNow() >= deadline; }};
  button.animation->object->Hide();
  button.SetLocked(false);
  held.reset();
  followUp.Run();
}

void Unlock(HUD& hud, Lockable button, bool anim, Action followUp = {}, InputDuring input = InputDuring::Free) {
  if (anim)
    hud.StartRoutine(UnlockRoutine(button, std::move(followUp), input));
  else
    button.SetLocked(false);
}

// The server can keep a content shut.
void UnlockUnless(bool RemoteData::* remoteLock, HUD& hud, Lockable button, bool anim, Action followUp = {}) {
  if (IsLockedByServer(remoteLock)) return button.SetLocked(true);
  Unlock(hud, button, anim, std::move(followUp));
}

}  // namespace

void HUD::CheckTutorial() {
  const Root& root = *Root::Instance();
  UserData& user = *root.UserData;
  for (const TutorialQuestData& row : root.GameData->TableDataDic<TutorialQuestData>()) {
    if (row.Stage > PlayerFacts::StageProgress(user) || user.Tutorial >= row.Tutorial) continue;
    SaveManager::SetValue(user.Tutorial, row.Tutorial, UserData::DataType::Quest);
    // Usually the guide of this step starts the offer. Here the hero has passed the step while the player was away, so
    // there was no guide.
    if (row.Tutorial == Tutorial::Pet) StartCharacterOffer();
  }

  const auto decide = [this](bool open, void (HUD::*unlock)(bool), Lockable button, Ref<Object> dot = {}) {
    if (open) return (this->*unlock)(false);
    button.SetLocked(true);
    if (dot) dot->Hide();
  };
  const Tutorial step = user.Tutorial;
  const int level = user.PlayerLevel;
  decide(step >= Tutorial::Stat, &HUD::UnlockHero, {HeroButtonLock, HeroButtonUnLock, {}}, HeroNotice);
  decide(step >= Tutorial::Stat, &HUD::UnlockFarming, {FarmingButtonLock, FarmingButtonUnLock, {}}, FarmingNotice);
  decide(step >= Tutorial::Pet, &HUD::UnlockSummon, {SummonButtonLock, SummonButtonUnlock, {}});
  decide(step >= Tutorial::Pet, &HUD::UnlockShop, {ShopButtonLock, ShopButtonUnLock, {}}, ShopNotice);
  decide(step >= Tutorial::Transform, &HUD::UnlockDragon, {DragonButtonLock, DragonButtonUnlock, {}}, DragonNotice);
  decide(step >= Tutorial::DragonFruitDungeon, &HUD::UnlockDungeon, {DungeonButtonLock, DungeonButtonUnLock, {}});
  decide(step >= Tutorial::Lumbery, &HUD::UnlockTown, {TownButtonLock, TownButtonUnLock, {}});
  decide(level >= ContentOpenLevel::OfflineReward, &HUD::UnlockOfflineReward,
         {OfflineButtonLock, OfflineButtonUnlock, {}});
  decide(level >= ContentOpenLevel::WorldBoss, &HUD::UnlockWorldBoss, {WorldBossButtonLock, WorldBossButtonUnlock, {}});
  decide(step >= Tutorial::Guild, &HUD::UnlockGuild, {GuildButtonLock, GuildButtonUnLock, {}});
  decide(level >= ContentOpenLevel::PVP, &HUD::UnlockPVP, {PVPButtonLock, PVPButtonUnlock, {}});
  decide(level >= ContentOpenLevel::Tower, &HUD::UnlockTower, {TowerButtonLock, TowerButtonUnlock, {}});
  decide(step >= Tutorial::EquipmentBox, &HUD::UnlockEquipmentBox, {EquipmentBoxLock, EquipmentBoxUnlock, {}});

  CheckUnlockDragonAuto();
  CheckDefaultChannel(false);
}

void HUD::UnlockHero(bool anim) {
  if (anim) {
    Root::Instance()->TutorialUI->DeactivateAllButtons();
    Root::Instance()->TD->TrackEvent("char_growth_tutorial_create");
  }
  Unlock(*this, {HeroButtonLock, HeroButtonUnLock, HeroButtonUnlockAnim}, anim, GuideToTraining);
}

void HUD::UnlockFarming(bool anim) {
  if (anim) CheckFarmingNotice();
  Unlock(*this, {FarmingButtonLock, FarmingButtonUnLock, FarmingButtonUnlockAnim}, anim);
}

void HUD::UnlockShop(bool anim) {
  Unlock(*this, {ShopButtonLock, ShopButtonUnLock, ShopButtonUnlockAnim}, anim);
}

void HUD::UnlockSummon(bool anim) {
  if (anim) Root::Instance()->TutorialUI->DeactivateAllButtons();
  Unlock(*this, {SummonButtonLock, SummonButtonUnlock, SummonButtonUnlockAnim}, anim, GuideToSummon, InputDuring::Held);
}

void HUD::UnlockDragon(bool anim) {
  if (anim) Root::Instance()->TutorialUI->DeactivateAllButtons();
  Unlock(*this, {DragonButtonLock, DragonButtonUnlock, DragonButtonUnlockAnim}, anim, GuideToDragon, InputDuring::Held);
}

void HUD::UnlockDungeon(bool anim) {
  UnlockUnless(&RemoteData::DungeonLock, *this, {DungeonButtonLock, DungeonButtonUnLock, DungeonButtonUnlockAnim}, anim,
               [this] { CheckDungeonNotice(); });
}

void HUD::UnlockTown(bool anim) {
  if (anim) AnnounceTownContents(*this);
  Unlock(*this, {TownButtonLock, TownButtonUnLock, TownButtonUnlockAnim}, anim, [this] { CheckTownNotice(); });
}

void HUD::UnlockOfflineReward(bool anim) {
  Unlock(*this, {OfflineButtonLock, OfflineButtonUnlock, OfflineButtonUnLockAnim}, anim);
}

void HUD::UnlockWorldBoss(bool anim) {
  if (Root::Instance()->HttpRequest->IsDefaultChannel()) return;
  UnlockUnless(&RemoteData::WorldBossLock, *this,
               {WorldBossButtonLock, WorldBossButtonUnlock, WorldBossButtonUnlockAnim}, anim,
               [this] { CheckWorldBossNotice(); });
}

void HUD::UnlockGuild(bool anim) {
  Unlock(*this, {GuildButtonLock, GuildButtonUnLock, GuildButtonUnlockAnim}, anim);
}

void HUD::UnlockPVP(bool anim) {
  if (Root::Instance()->HttpRequest->IsDefaultChannel()) return;
  UnlockUnless(&RemoteData::PVPLock, *this, {PVPButtonLock, PVPButtonUnlock, PVPButtonUnlockAnim}, anim,
               [this] { CheckPVPTimer(); });
}

void HUD::UnlockTower(bool anim) {
  UnlockUnless(&RemoteData::TowerLock, *this, {TowerButtonLock, TowerButtonUnlock, TowerButtonUnlockAnim}, anim,
               [this] { CheckTowerNotice(); });
}

void HUD::UnlockEquipmentBox(bool anim) {
  Unlock(*this, {EquipmentBoxLock, EquipmentBoxUnlock, EquipmentBoxUnlockAnim}, anim, GuideToBoxes);
}

}  // namespace kestrune
