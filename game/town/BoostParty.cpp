#include "game/town/BoostParty.h"

#include <algorithm>

#include "engine/base/TextFormat.h"
#include "engine/draw/Atlas.h"
#include "engine/scene/Time.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/state/SaveManager.h"
#include "game/state/StoredTime.h"
#include "game/town/TownClock.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(BoostParty);

namespace {

constexpr int NotYetText = 102032;
// The gauge fills in the last six hours of the wait only.
constexpr float GaugeSeconds = 21630;
constexpr float MusicVolume = 0.8f, FadeSeconds = 0.3f;

}  // namespace

void BoostParty::OnCreate() {
  BoostButton->OnClick.Add(this, &BoostParty::Press);
}

void BoostParty::Initialize(std::string UserData::* savedTime) {
  nextStart = savedTime;
  StopAllRoutines();
  SetLook(false);
  BoostAnimObj->Hide();
  UpdateBoostGauge();
}

void BoostParty::OnFrame() {
  if (nextStart && shownAt != TownClock::Now()) UpdateBoostGauge();
}

void BoostParty::OnHide() {
  if (!std::exchange(boostMode, false)) return;
  // Not during a change of place: the next place starts its own music.
  if (const Ref<Root> root = Root::Instance(); root && !root->IsLoadingStage && root->SFXManager)
    root->SFXManager->PlayBGM(MusicAfter, true, MusicVolume);
}

void BoostParty::Press() {
  if (boostMode || !nextStart || (MayStart && !MayStart())) return;
  BoostHandAnim->Hide();
  std::string& saved = *Root::Instance()->UserData.*nextStart;
  if (TownClock::Until(saved) > 0) return Toast(NotYetText);
  SaveManager::SetValue(saved, NumberText(TownClock::Now() + Cooldown), UserData::DataType::Time);
  SetBoostMode();
}

void BoostParty::SetBoostMode() {
  StopAllRoutines();
  boostTime = BoostTime;
  StartRoutine(Party());
}

void BoostParty::SetLook(bool partying) {
  boostMode = partying;
  ButtonBoostFx->SetShown(partying);
  ButtonFill->Sprite = Root::Instance()->UIAtlas->Find(partying ? "ui_dopamine_btn_red" : "ui_dopamine_btn_yellow");
}

void BoostParty::FadeDancers(float alpha) {
  for (const Ref<Skeleton>& dancer : {Char1, Char2}) Tween::Fade(dancer, alpha, FadeSeconds).RealTime();
}

Routine BoostParty::Party() {
  SetLook(true);
  SFXManager::Instance()->PlayBGM("BoostBgm", true, MusicVolume);
  BoostAnimObj->Show();
  Char1->Color.a = Char2->Color.a = 0;
  MirrorBall->Set("on");
  MirrorBall->Queue("idle", true);
  UpdateBoostGauge();
  OnBegin();
  co_await Seconds{0.5f};
  FadeDancers(1);
  Char1->Set("dance", true);
  Char2->Set("dance", true);
  co_await Seconds{FadeSeconds};
  OnDance();

  if (CountsWholeSeconds) co_await Seconds{0.5f};
  while (boostTime > 0 && (!GoesOn || GoesOn())) {
    if (CountsWholeSeconds) {
      co_await Seconds{1};
      boostTime -= 1;
      UpdateBoostGauge();
    } else {
      co_await NextFrame{};
      boostTime -= Time::Delta();
    }
  }

  MirrorBall->Set("off").OnComplete(this, [this] { BoostAnimObj->Hide(); });
  FadeDancers(0);
  SetLook(false);
  SFXManager::Instance()->PlayBGM(MusicAfter, true, MusicVolume);
  UpdateBoostGauge();
  OnEnd();
}

void BoostParty::UpdateBoostGauge() {
  shownAt = TownClock::Now();
  const std::string& saved = *Root::Instance()->UserData.*nextStart;
  const bool isReady = !boostMode && ToSeconds(saved) < shownAt;
  BoostHandAnim->SetShown(isReady);
  if (boostMode || isReady) {
    const float seconds = boostMode ? std::max(boostTime, 0.0f) : BoostTime;
    ButtonFill->Fill = seconds / BoostTime;
    BoostTimer->SetText(FormatText("{0:D2} : {1:D2}", int(seconds) / 60, int(seconds) % 60));
  } else {
    const std::int64_t wait = TownClock::Until(saved);
    ButtonFill->Fill = std::clamp(1 - float(wait) / GaugeSeconds, 0.0f, 1.0f);
    BoostTimer->SetText(TownClock::Spaced(wait));
  }
}

}  // namespace kestrune
