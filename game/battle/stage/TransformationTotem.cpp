#include "game/battle/stage/TransformationTotem.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/physics/Collider.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "game/app/CamController.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/stage/tutorial/GuidedStep.h"
#include "game/battle/units/Player.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/hud/overlay/TotemIndicator.h"
#include "game/modes/worldboss/WorldBoss.h"
#include "game/modes/worldboss/overlay/BattleUI.h"
#include "game/quests/UIGuideTutorial.h"
#include "game/skills/kit/Geometry.h"
#include "game/state/SaveManager.h"

namespace kestrune {

REGISTER(TransformationTotem);

namespace {

constexpr int TransformGuideText = 100535, CoinCost = 3;
constexpr float Reach = 2.5f, RestSeconds = 10;

bool IsDragonButtonShown() {
  if (const WorldBoss* fight = WorldBoss::Instance()) return fight->Overlay().DragonSkillButton->object->IsShown();
  return Root::Instance()->HUD->DragonSkillButton->object->IsShown();
}

bool IsLoading() {
  return Root::Instance()->IsLoadingStage || Root::Instance()->IsLoadingSplash;
}

// Explains the dragon's button while the game stands still.
Routine TutorialRoutine() {
  Root& root = *Root::Instance();
  HUD& hud = *root.HUD;
  if (IsLoading()) co_return;
  root.SetTimeScale(0);
  hud.ActivateDragonSkillButton();
  co_await Until{[&hud] { return hud.IsAllPopupClosed() || hud.IsUnattended() || IsLoading(); }};
  if (hud.IsUnattended() || IsLoading()) co_return root.SetTimeScale(1);

  root.IsOnTutorial = true;
  ClearScreenForGuide();
  root.TutorialUI->ActivateNPC(Localized(TransformGuideText));
  // Saved only at the tap: a player who closes the game earlier gets this lesson again.
  root.TutorialUI->ActivateHand("animation", hud.DragonSkillButton->object, [] {
    SaveManager::SetValue(Root::Instance()->UserData->Tutorial, Tutorial::TransformDone, UserData::DataType::Quest);
    Root::Instance()->IsOnTutorial = false;
    Root::Instance()->SetTimeScale(1);
  });
}

}  // namespace

void TransformationTotem::OnFrame() {
  if (!StageManager::Instance()) return;
  UpdateVisibility();
  if (IsUsed) return Rest();
  CoolDownGauge->Hide();
  const Ref<Player> hero = StageManager::Instance()->Hero;
  if (!hero || hero->IsDead()) return;
  if (Distance(PositionOf(*hero), object->WorldPosition()) < Reach) DoTrigger(*hero->Get<Collider>());
  UpdateIndicator(*hero);
}

void TransformationTotem::Rest() {
  CoolDownGauge->Show();
  coolDown += Time::Delta();
  CoolDownFill->Fill = coolDown / RestSeconds;
  if (coolDown <= RestSeconds) return;
  IsUsed = false;
  coolDown = 0;
  LightUp();
}

void TransformationTotem::LightUp() {
  Root::Instance()->SFXManager->PlaySFX("TotemSound", 0.7f);
  Anim->Set("on");
  Anim->Queue("idle", true);
}

// --- Being seen

void TransformationTotem::UpdateVisibility() {
  const bool isOnScreen = Root::Instance()->MainCam->Sees(Anim->Area());
  if (std::exchange(visible, isOnScreen) == isOnScreen) return;
  if (visible && !firstSeen) firstSeen = Time::Now();
  if (IsUsed) return;
  if (visible)
    LightUp();
  else
    Anim->Set("off");
}

void TransformationTotem::UpdateIndicator(const Player& hero) {
  // The marker points from the hero, whom the event camera does not show.
  if (!Indicate || !Root::Instance()->CamController->IsOriginPriority() || !Section || visible ||
      Section != StageManager::Instance()->CurrentSection() || Section->HasNoEnemy())
    return ReleaseIndicator();
  const Vec3 way = object->WorldPosition() - PositionOf(hero);
  if (!indicator) indicator = Root::Instance()->HUD->StageUI->GetIndicator(way.x >= 0);
  if (!indicator) return;
  indicator->object->Show();
  indicator->Rotator->object->SetLocalTurn(AngleOf(way));
}

void TransformationTotem::ReleaseIndicator() {
  if (const Ref<TotemIndicator> marker = std::exchange(indicator, nullptr)) marker->object->Hide();
}

// --- A use

void TransformationTotem::DoTrigger(Collider& other) {
  if (!IsUsed && !IsDragonButtonShown() && HeroOf(other)) ActivateSelector();
}

void TransformationTotem::ActivateSelector() {
  if (StageManager::Instance()->Hero->IsTransform || TransformSelectorUI->IsShown() || isAdding) return;
  Root::Instance()->CamController->ShakeCamera(0.8f, 0.24f);
  animationSec.Kill();
  for (const Ref<Object>& coin : Coin) coin->SetLocalScale(0);
  TransformSelectorUI->Show();
  animationSec = Tween::Sequence();
  for (const Ref<Object>& slot : CoinBG) {
    slot->SetLocalScale(0);
    animationSec.Append(Tween::Scale(slot, 1, 0.1f));
  }
  animationSec.OnDone(this, [this] { AddCoin(); });
}

void TransformationTotem::AddCoin() {
  constexpr float Step = 0.15f;
  isAdding = true;
  animationSec = Tween::Sequence().RealTime();
  for (const Ref<Object>& coin : Coin) animationSec.Append(Tween::Scale(coin, 1, Step));
  animationSec.Append(Tween::Scale(CoinBG.at(0), 0, Step));
  for (std::size_t i = 1; i < CoinBG.size(); ++i) animationSec.Join(Tween::Scale(CoinBG[i], 0, Step));
  animationSec.OnDone(this, [this] { FinishUse(); });
}

void TransformationTotem::FinishUse() {
  const Root& root = *Root::Instance();
  StageManager& stage = *StageManager::Instance();
  stage.TransformationCoin = std::max(stage.TransformationCoin - CoinCost, 0);
  root.HUD->StageUI->UpdateTransformationCoinText(stage.TransformationCoin);
  if (WorldBoss* fight = WorldBoss::Instance())
    fight->Overlay().ActivateDragonSkillButton();
  else if (root.UserData->Tutorial == Tutorial::Transform && !root.HUD->IsUnattended())
    root.HUD->StartRoutine(TutorialRoutine());
  else
    root.HUD->ActivateDragonSkillButton();

  isAdding = false;
  IsUsed = true;
  coolDown = 0;
  TransformSelectorUI->Hide();
  Anim->Set("off");
  ReleaseIndicator();
}

void TransformationTotem::DeactivateSelector() {
  if (isAdding) return;
  animationSec.Kill();
  animationSec = Tween::Sequence();
  for (auto slot = CoinBG.rbegin(); slot != CoinBG.rend(); ++slot) animationSec.Append(Tween::Scale(*slot, 0, 0.1f));
  animationSec.OnDone(this, [this] { TransformSelectorUI->Hide(); });
}

}  // namespace kestrune
