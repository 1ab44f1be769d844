#include "game/modes/worldboss/overlay/BattleUI.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/base/Setting.h"
#include "engine/draw/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/hud/HudWidgets.h"
#include "game/modes/worldboss/WorldBoss.h"
#include "game/modes/worldboss/WorldBossPlayer.h"
#include "game/modes/worldboss/overlay/WorldBossSkillSocket.h"
#include "game/state/UserData.h"
#include "game/ui/Countdown.h"
#include "game/ui/Figures.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(BattleUI);

namespace {

constexpr int FightSeconds = 120, StoolBreaksAt = 45;
constexpr Setting<int> SpeedSetting{"WorldBossTimeScale"};
constexpr float Speeds[] = {1, 1.5f, 2};

int RollPatternWait() {
  return Random::Between(10, 12);
}

}  // namespace

void BattleUI::Initialize() {
  binder.BindUIEventListener();
  InitRankItems();
  Message->object->Hide();
  BossHPEffect->object->Hide();
  SetBossLevel(1);
  Timer->SetText(Countdown::Clock(FightSeconds));
  const int saved = SpeedSetting.Get(1);
  WorldBossTimeScale = saved >= 1 && saved <= std::ssize(Speeds) ? saved : 1;
  ShowSpeed();
  DragonSkillButton->object->Hide();
  StartRoutine(DragonSkillButtonRoutine());
}

void BattleUI::BindButtons() {
  AccelBtn->OnClick.Add(this, &BattleUI::ChangeSpeed);
  ScrollBtn->OnClick.Add(this, &BattleUI::ToggleRanks);
  CloseBtn->OnClick.Add(this, &BattleUI::AskToLeave);
  DragonSkillButton->OnClick.Add(this, &BattleUI::CastDragonSkill);
}

void BattleUI::UpdateSkillSocket() {
  const std::vector<int>& deck = Root::Instance()->UserData->WorldBossSkillList;
  for (std::size_t i = 0; i < std::min(deck.size(), SkillSockets.size()); ++i) SkillSockets[i]->Initialize(deck[i]);
}

void BattleUI::AskToLeave() {
  const Ref<WorldBoss> fight = WorldBoss::Instance();
  if (fight->IsLoading || fight->IsOver()) return;
  const auto leave = [fight] {
    if (fight) fight->Leave();
  };
  Confirm(Localized(Texts::Forfeit), leave, [fight] { return fight && !fight->IsOver(); });
}

void BattleUI::ActivateMessage() {
  sec.Kill();
  sec = FadeInAndOut(Message, Message->object, 0.5f, 1.1f);
}

// --- The clock

void BattleUI::StartTimer() {
  SetTimeScaleForWorldBoss();
  StartRoutine(TimerRoutine());
}

Routine BattleUI::TimerRoutine() {
  WorldBoss& fight = *WorldBoss::Instance();
  int patternWait = RollPatternWait();
  for (int left = FightSeconds - 1;; --left) {
    if (++PatternTime > patternWait) {
      fight.DOBossPattern();
      PatternTime = 0;
      patternWait = RollPatternWait();
    }
    if (left <= StoolBreaksAt && std::exchange(fight.Boss->hasStool, false)) fight.DestroyBossStool();
    Timer->SetText(Countdown::Clock(left));
    if (left == 0) break;
    co_await Seconds{1};
  }
  fight.EndWithResult();
}

void BattleUI::ChangeSpeed() {
  if (WorldBoss::Instance()->IsOver()) return;
  WorldBossTimeScale = WorldBossTimeScale % int(std::size(Speeds)) + 1;
  SpeedSetting.Set(WorldBossTimeScale);
  SetTimeScaleForWorldBoss();
}

void BattleUI::SetTimeScaleForWorldBoss() {
  Root::Instance()->SetTimeScale(Speeds[WorldBossTimeScale - 1]);
  ShowSpeed();
}

void BattleUI::ShowSpeed() {
  AccelMode->Sprite = Sprite::Find("ui_pvp_x" + std::to_string(WorldBossTimeScale));
}

// --- The boss

void BattleUI::UpdateBossHP(double entireHP, double hp) {
  bossFullHP = entireHP;
  bossHP = hp;
  hasBossChanged = true;
}

void BattleUI::SetBossLevel(int level) {
  SetNumber(*BossLevel, level);
}

void BattleUI::ActivateBossHPEffect() {
  PlayOnce(BossHPEffect, "on");
}

void BattleUI::OnLateFrame() {
  if (std::exchange(hasScoreChanged, false)) UpdateRankItems();
  if (!std::exchange(hasBossChanged, false)) return;
  BossHPFill->Fill = Share(bossHP, bossFullHP);
  BossHP->SetText(fmt::format("{}/{}", ToInt64(bossHP), ToInt64(bossFullHP)));
}

}  // namespace kestrune
