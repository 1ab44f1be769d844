#include "engine/base/Random.h"
#include "engine/navigation/NavAgent.h"
#include "engine/scene/Template.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/tween/Tween.h"
#include "game/app/CamController.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/battle/stage/BossTrigger.h"
#include "game/battle/stage/CurrentBattle.h"
#include "game/battle/stage/CutIn.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Effects.h"
#include "game/battle/units/Player.h"
#include "game/data/CharacterId.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/CharacterResourceData.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/skills/kit/Casting.h"

// The introductions of the bosses of normal stages. Each takes camera, stick and time scale through a CutIn, which
// gives them back and destroys the props at the end.

namespace kestrune {

using namespace CurrentBattle;

namespace {

enum SpeechText {
  NoSpeech = 0,
  GoblinText = 20001,
  GolemText,
  WarlordText,
  ReaperText,
  SpiderText,
  TrollText,
  BoneLordText,
  KrakenText
};
constexpr float CloseZoom = 0.7f, WideZoom = 0.8f, FirstCoolDown = 10;

void ShakeEventCamera(float intensity, float seconds) {
  Root::Instance()->CamController->ShakeCamera(Stage().EventCam, intensity, seconds);
}

void FaceHero(Player& unit) {
  unit.LookAtTargetPos(Stage().Hero->object->WorldPosition());
}

void AllFaceHero() {
  for (const Ref<Player>& enemy : Stage().CurrentSection()->EnemyList) FaceHero(*enemy);
}

// The bosses of the section that the hero has just entered.
const std::vector<Ref<Player>>& SectionBosses() {
  return Stage().CurrentSection()->Boss;
}

// A slot that the boss does not have is passed over.
void SetCoolDown(Player& boss, std::size_t slot, float seconds) {
  if (slot < boss.SkillCoolTimes.size()) boss.SkillCoolTimes[slot] = seconds;
}

// A copy of an effect that plays while the game stands still.
Ref<Skeleton> AddProp(CutIn& cutIn, Ref<Template> kind, Object* parent, Vec3 localPosition, float scale = 1) {
  const Ref<Object> prop = cutIn.Own(kind->Make(parent));
  prop->SetLocalPosition(localPosition);
  prop->SetLocalScale(scale);
  const Ref<Skeleton> figure = prop->GetInChildren<Skeleton>();
  figure->RealTime = true;
  return figure;
}

PlayedAnimation Awaken(CutIn& cutIn, Player& boss) {
  cutIn.KeepMoving(boss.SkeletonAnim());
  const PlayedAnimation rising = boss.SkeletonAnim()->Set("on");
  boss.SkeletonAnim()->Queue("idle", true);
  return rising;
}

// Shows the boss's name and what it says, and then lets the game run again.
Routine Announce(CutIn* cutIn, Ref<Player> boss, int speech) {
  const Root& root = *Root::Instance();
  if (speech != NoSpeech) boss->ActivateBossSpeech(speech);
  root.HUD->StageUI->ActivateBossIntro(Localized(boss->CData->NameKey));
  PlaySound("BossWarning");
  root.SFXManager->StopBGM();
  co_await RealSeconds{1.5f};
  root.HUD->StageUI->DeactivateBossIntro();
  boss->DeactivateBossSpeech();
  co_await cutIn->ZoomOutAndResume();
  co_await Seconds{0.6f};
}

void ShowHealthBar(Ref<Player> boss) {
  StageUI& overlay = *Root::Instance()->HUD->StageUI;
  const StageSection& section = *Stage().CurrentSection();
  if (section.Boss.size() <= 1) return overlay.SetBossHealthUI(boss);
  overlay.SetBossHealthUI(float(section.GetAllBossCurrentHP() / section.GetAllBossFullHP()), boss->RData->Icon,
                          boss->CData->NameKey);
}

}  // namespace

void BossTrigger::Open(CutIn& cutIn, Ref<Object> focus, float zoom) {
  cutIn.LockJoyStick();
  cutIn.TakeCamera(focus);
  UpdateSection();
  cutIn.ZoomIn(zoom);
  // A camera point lies on the ground, so the camera looks above it.
  if (!focus->Get<Player>()) Stage().EventCam->Offset = {0, 3};
  for (const Ref<Player>& boss : SectionBosses()) FaceHero(*boss);
}

void BossTrigger::BeginFight(Ref<Player> boss, Thief thief) {
  object->Destroy();
  for (const Ref<Player>& each : SectionBosses()) each->OnAnimSequence = false;
  // Hero or boss may have fallen in the moments in which the game ran.
  if (Stage().Result != StageManager::Outcome::Open || Stage().CurrentSection()->IsAllBossDead()) return;
  ShowHealthBar(boss);
  Root::Instance()->SFXManager->PlayBGM("BossBgm", true, 0.8f);
  if (thief == Thief::Comes) Stage().CurrentSection()->SpawnThief();
  StartBossStageTimer();
}

// --- Mid bosses

Routine BossTrigger::TriggerMidBossAnim(Ref<Player> boss) {
  CutIn cutIn;
  Open(cutIn, boss->object, CloseZoom);
  cutIn.Protect(boss);
  for (std::size_t slot = 0; slot < boss->SkillCoolTimes.size(); ++slot)
    SetCoolDown(*boss, slot, FirstCoolDown + 5 * float(slot));
  co_await RealSeconds{0.6f};

  cutIn.Freeze();
  const int id = boss->CData->ID;
  co_await Announce(&cutIn, boss,
                    id == CharacterId::Warlord    ? WarlordText
                    : id == CharacterId::BoneLord ? BoneLordText
                                                  : NoSpeech);
  boss->Target = Stage().Hero;
  BeginFight(boss, Thief::Comes);
}

Routine BossTrigger::TriggerGoblinBossAnim(Ref<Player> boss) {
  CutIn cutIn;
  Open(cutIn, boss->object, CloseZoom);
  AllFaceHero();
  cutIn.Protect(boss);
  boss->OnAnimSequence = true;
  boss->SkeletonAnim()->Set("on");
  boss->SkeletonAnim()->Queue("idle", true);
  PlaySound("goblin_on");
  co_await Seconds{0.2f};

  cutIn.Freeze();
  co_await RealSeconds{0.4f};
  cutIn.KeepMoving(boss->SkeletonAnim());
  co_await RealSeconds{2.4f};
  co_await Announce(&cutIn, boss, GoblinText);
  BeginFight(boss, Thief::Comes);
}

Routine BossTrigger::TriggerSpiderBossAnim(Ref<Player> boss) {
  CutIn cutIn;
  Open(cutIn, boss->object, CloseZoom);
  AllFaceHero();
  cutIn.Protect(boss);
  boss->OnAnimSequence = true;
  boss->SkeletonAnim()->Set("off", true);
  cutIn.KeepMoving(boss->SkeletonAnim());
  cutIn.Freeze();
  co_await RealSeconds{1.2f};

  AddProp(cutIn, SpiderMotionEffect, BattleObject(), boss->object->WorldPosition(), 2)->Set("on");
  PlaySound("SpiderAppear");
  Awaken(cutIn, *boss);
  co_await RealSeconds{2.4f};
  co_await Announce(&cutIn, boss, SpiderText);
  BeginFight(boss, Thief::Comes);
}

// --- Stage bosses

Routine BossTrigger::TriggerBossAnim(Ref<Player> boss) {
  CutIn cutIn;
  Open(cutIn, boss->object, CloseZoom);
  cutIn.Protect(boss);
  co_await RealSeconds{0.6f};

  cutIn.Freeze();
  co_await Announce(&cutIn, boss, NoSpeech);
  for (const Ref<Player>& each : SectionBosses()) SetCoolDown(*each, 0, FirstCoolDown);
  BeginFight(boss, Thief::Comes);
}

Routine BossTrigger::TriggerGolemBossAnim(Ref<Player> boss) {
  constexpr float CoolDowns[] = {10, 40, 10, 40};
  CutIn cutIn;
  Open(cutIn, boss->object, CloseZoom);
  cutIn.Protect(boss);
  co_await Seconds{0.6f};

  cutIn.Freeze();
  AddProp(cutIn, TreeBuff, boss->object, {});
  co_await RealSeconds{0.8f};
  Awaken(cutIn, *boss);
  PlaySound("golem_on");
  co_await RealSeconds{1.5f};
  co_await Announce(&cutIn, boss, GolemText);

  for (std::size_t slot = 0; slot < std::size(CoolDowns); ++slot) SetCoolDown(*boss, slot, CoolDowns[slot]);
  boss->Target = Stage().Hero;
  BeginFight(boss, Thief::StaysAway);
}

Routine BossTrigger::TriggerReaperAnim(Ref<Player> boss) {
  CutIn cutIn;
  Open(cutIn, boss->object, CloseZoom);
  const Ref<Skeleton> mist = AddProp(cutIn, ReaperMotion, boss->object, {0, 0.5f});
  mist->Set("off");
  co_await Seconds{0.6f};

  cutIn.Freeze();
  mist->Set("on");
  Awaken(cutIn, *boss);
  PlaySound("ReaperAppear");
  co_await RealSeconds{2.7f};
  co_await Announce(&cutIn, boss, ReaperText);

  SetCoolDown(*boss, 0, FirstCoolDown);
  boss->Target = Stage().Hero;
  BeginFight(boss, Thief::Comes);
}

Routine BossTrigger::TriggerTrollBossAnim(Ref<Player> boss) {
  CutIn cutIn;
  Open(cutIn, EventCamPoint, WideZoom);
  co_await Seconds{0.6f};

  cutIn.Freeze();
  const std::vector<Ref<Player>> trolls = SectionBosses();
  for (const Ref<Player>& troll : trolls) {
    cutIn.KeepMoving(troll->SkeletonAnim());
    cutIn.Protect(troll);
    troll->OnAnimSequence = true;
    troll->SkeletonAnim()->Set("skill_1", true);
  }
  for (std::size_t i = 0; i < trolls.size(); ++i) {
    const Ref<Player> troll = trolls[i];
    Tween::MoveX(troll, EventCamPoint->WorldPosition().x, 1).RealTime().OnDone(troll.Get(), [troll] {
      troll->PlayLoop("idle");
    });
    co_await RealSeconds{0.3f};
    if (i < TrollRock.size()) {
      TrollRock[i]->RealTime = true;
      TrollRock[i]->Set("cave_2_off");
    }
    PlaySound("WallBreak");
    ShakeEventCamera(2, 0.3f);
    co_await RealSeconds{0.1f};
  }
  co_await RealSeconds{0.5f};
  co_await Announce(&cutIn, boss, TrollText);

  for (const Ref<Player>& troll : trolls) {
    SetCoolDown(*troll, 0, Random::Between(10.0f, 15.0f));
    troll->Target = Stage().Hero;
  }
  BeginFight(boss, Thief::StaysAway);
}

Routine BossTrigger::TriggerKrakenBossAnim(Ref<Player> boss) {
  const Vec3 lair = EventCamPoint->WorldPosition(), shallows = lair - Vec3(10, 0);
  CutIn cutIn;
  EventCamPoint->SetWorldPosition(shallows);
  Open(cutIn, EventCamPoint, WideZoom);
  cutIn.Protect(boss);
  boss->OnAnimSequence = true;
  boss->NavMeshAgent->SetEnabled(false);
  boss->SetSkeletonAlpha({0, 0, 0, 0});
  co_await Seconds{0.6f};

  cutIn.Freeze();
  for (const Ref<Template>& kind : {KrakenMotion, KrakenMotionEffect})
    AddProp(cutIn, kind, BattleObject(), shallows)->Set("off");
  PlaySound("KrakenAppear");
  co_await RealSeconds{1.8f};
  Tween::Move(EventCamPoint, lair, 0.6f).RealTime();
  co_await RealSeconds{1};

  Awaken(cutIn, *boss).OnEvent(this, [] { ShakeEventCamera(2.5f, 0.4f); });
  AddProp(cutIn, KrakenMotionEffect, boss->object, {}, 1.5f)->Set("on");
  co_await RealSeconds{0.1f};
  boss->SetSkeletonAlpha({1, 1, 1, 1});
  co_await Announce(&cutIn, boss, KrakenText);

  boss->NavMeshAgent->SetEnabled(true);
  SetCoolDown(*boss, 0, FirstCoolDown);
  boss->Target = Stage().Hero;
  Stage().EventCam->Follow = boss->object;
  BeginFight(boss, Thief::Comes);
}

}  // namespace kestrune
