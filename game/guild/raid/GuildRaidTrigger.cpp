#include "game/guild/raid/GuildRaidTrigger.h"

#include "engine/draw/VirtualCamera.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Rect.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/battle/stage/CurrentBattle.h"
#include "game/battle/stage/CutIn.h"
#include "game/battle/stage/Outcomes.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/data/records/CharacterData.h"
#include "game/guild/GuildBossPopup.h"
#include "game/hud/StageUI.h"
#include "game/skills/hero/Skill.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

using namespace CurrentBattle;

REGISTER(GuildRaidTrigger);
REGISTER(GuildBossTrigger);
REGISTER(GuildDungeonTrigger);

namespace {

constexpr double RaidSeconds = 90;
constexpr int DungeonCount = 6, ChallengeText = 35503;
constexpr std::size_t LaserSkill = 2;

void PlayBossMusic() {
  Root::Instance()->SFXManager->PlayBGM("BossBgm", true, 0.8f);
}

}  // namespace

void GuildRaidTrigger::OnTriggerEnter(Collider& other) {
  const Player* hero = HeroOf(other);
  const bool hasStarted = Stage().GuildBossStart || Stage().GuildDungeonStart;
  if (hero && hero->IsLocalPlayer && hasStarted) DoTriggerEnter();
}

void GuildRaidTrigger::DoTriggerEnter() {
  if (!std::exchange(triggered, true)) Begin();
}

void GuildRaidTrigger::ShowFightBanner() {
  Overlay().ActivateFight({this, [this] {
                             if (Stage().Result != StageManager::Outcome::Open) return;
                             StartGuildDungeonTimer();
                             Overlay().SetBossHealthUI(Stage().Boss.at(0));
                           }});
}

void GuildRaidTrigger::StartGuildDungeonTimer() {
  Rect::Of(*Overlay().StageTimerObj).SetAnchoredPosition({0, 400});
  Overlay().StartStageTimer(RaidSeconds, {this, Outcomes::GuildTimeOut});
  Overlay().ActivateGoldEarning(false);
}

void GuildBossTrigger::Begin() {
  StartRoutine(TriggerGuildBoss());
}

Routine GuildBossTrigger::TriggerGuildBoss() {
  SFXManager& sound = *Root::Instance()->SFXManager;
  const Ref<Player> boss = Stage().Boss.at(0);
  {
    CutIn cutIn;
    cutIn.LockJoyStick();
    cutIn.TakeCamera(boss->object);
    boss->LookAtTargetPos(Stage().Hero->object->WorldPosition());
    cutIn.ZoomIn(0.7f);
    boss->OnAnimSequence = true;
    boss->SkeletonAnim()->Set("on");
    sound.PlaySFX("goblin_on", 0.7f);
    co_await Seconds{0.2f};
    cutIn.Freeze();
    co_await RealSeconds{0.4f};
    cutIn.KeepMoving(boss->SkeletonAnim());
    co_await RealSeconds{2};
    boss->ActivateBossSpeech(ChallengeText);
    co_await RealSeconds{1};
    Overlay().ActivateBossIntro(Localized(boss->CData->NameKey));
    sound.PlaySFX("BossWarning", 0.7f);
    sound.StopBGM();
    co_await RealSeconds{1.5f};
    Overlay().DeactivateBossIntro();
    boss->DeactivateBossSpeech();
    co_await cutIn.ZoomOutAndResume();

    ShowFightBanner();
    boss->OnAnimSequence = false;
    boss->Target = Stage().Hero;
    boss->SkillCoolTimes.at(LaserSkill) = boss->Skill.at(LaserSkill)->CoolDownTime;
    co_await Seconds{0.6f};
  }
  Overlay().SetBossHealthUI(boss);
  PlayBossMusic();
  if (ContentUI::Instance().GuildBossPopup) Overlay().InitGuildBossRankItems();
  Overlay().DragonLaserGaugeObj->Show();
}

void GuildDungeonTrigger::Begin() {
  if (const int index = Root::Instance()->GuildDungeonIdx; index >= 0 && index < DungeonCount) {
    Stage().EventCam->Follow = Stage().Hero->object;
    ShowFightBanner();
  }
  PlayBossMusic();
}

}  // namespace kestrune
