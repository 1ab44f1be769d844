#include "game/town/lumberyard/Lumberyard.h"

#include <algorithm>

#include "engine/physics/Collider.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "game/app/CamController.h"
#include "game/app/GameUtilities.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/app/places/UIFader.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/state/SaveManager.h"
#include "game/town/BoostParty.h"
#include "game/town/lumberyard/LumberHaul.h"
#include "game/town/lumberyard/LumberPlayer.h"
#include "game/town/lumberyard/MiningField.h"
#include "game/ui/Messages.h"
#include "game/ui/PopupManager.h"

namespace kestrune {

REGISTER(Lumberyard);

namespace {

constexpr int BeginText = 100029, OnceMoreText = 100050;
constexpr double BoostBonusSeconds = 10.5;
// The timer moves down to make room for the party.
constexpr float TimerHeight = -125, BoostTimerHeight = -235;
constexpr float StickHeight = -235, SecondsToTown = 4;

}  // namespace

void Lumberyard::OnCreate() {
  CloseBtn->OnClick.Add(this, [this] {
    if (!Root::Instance()->IsLoadingStage && phase != Phase::Ended) ActivateExit(false, true);
  });
  ExitGame->OnClick.Add(this, &Lumberyard::Leave);
  RestartGame->OnClick.Add(this, [this] {
    Initialize();
    CancelExitPopup();
  });
  CancelExit->OnClick.Add(this, &Lumberyard::CancelExitPopup);
  BindBoost();
}

void Lumberyard::OnBackButtonPressed() {
  if (!ExitPopup->IsShown()) return CloseBtn->Press();
  CancelExit->object->IsShown() ? CancelExit->Press() : ExitGame->Press();
}

void Lumberyard::BindBoost() {
  // Not in the last second: the run would end before the party has added its time.
  Party->MayStart = [this] { return IsPlaying(); };
  Party->OnBegin.Add(this, [this] { Tween::MoveAnchoredY(TimerObj, BoostTimerHeight, 0.5f); });
  Party->OnDance.Add(this, [this] {
    player->SetToBoostMode();
    AddTime(BoostBonusSeconds);
  });
  Party->OnEnd.Add(this, [this] {
    Tween::MoveAnchoredY(TimerObj, TimerHeight, 0.6f);
    player->OffBoostMode();
  });
}

void Lumberyard::Initialize() {
  PopupManager::Instance()->PushPopup(this);
  const UserData& user = *Root::Instance()->UserData;
  ChangeGold(user.Gold);
  ChangeDia(user.Dia);
  ShowTime(GameTime);
  Party->Initialize(&UserData::LumberyBoostTime);
  StartGame();
}

void Lumberyard::ChangeGold(double gold) {
  GoldText->SetText(GameUtilities::Number::Convert(gold));
}

void Lumberyard::ChangeDia(std::int64_t dia) {
  DiaText->SetText(GameUtilities::Number::Convert(double(dia)));
}

void Lumberyard::ShowTime(double seconds) {
  const int whole = int(std::max(seconds, 0.0));
  Timer->SetText(FormatText("{0:D2} : {1:D2}", whole / 60, whole % 60));
}

bool Lumberyard::IsBoostMode() const {
  return Party->IsBoostMode();
}

void Lumberyard::ClearObjects() {
  Field->SetLayout(this, {});
  Haul->Clear();
}

void Lumberyard::SetMiningObjects() {
  Field->SetLayout(this, FieldLayout::Roll());
}

void Lumberyard::StartGame() {
  ClearObjects();
  SetMiningObjects();
  Clear->object->Hide();
  LumberJoystick->Init(StickHeight);
  StopRoutine(timerRoutine);
  timerRoutine = StartRoutine(TimerRoutine());
}

void Lumberyard::SpawnPlayer() {
  if (!player) player = PoolManager::Instance()->GetObject<LumberPlayer>(PlayerPrefab, PlayerContainer.Get());
  player->object->SetWorldPosition(PlayerSpawnPos->WorldPosition());
  player->Initialize(this);
  CamController& camera = *Root::Instance()->CamController;
  camera.SetFollowTarget(Ref<Object>(player->object));
  camera.SetDeadZone(0, 0);
  camera.SetConfiner(MapCollider);
}

void Lumberyard::OnFrame() {
  if (player) Field->ShowAround(player->object->WorldPosition());
}

Routine Lumberyard::TimerRoutine() {
  phase = Phase::Starting;
  CloseBtn->object->Hide();
  SpawnPlayer();
  Root::Instance()->UIFader->FadeInDiagnol({}, 2);
  co_await Seconds{0.6f};
  StartFx->object->Show();
  StartFx->Set("on");
  co_await Seconds{0.5f};
  Toast(BeginText);
  StartFx->object->Hide();
  CloseBtn->object->Show();
  phase = Phase::Playing;
  for (totalSec = GameTime; totalSec > 0;) {
    ShowTime(--totalSec);
    co_await Seconds{1};
  }
  EndRun();
}

void Lumberyard::EndRun() {
  phase = Phase::Ended;
  player->SetAnim("idle");
  TimerObj->object->Hide();
  JoyStickCanvas->Hide();
  Clear->object->Show();
  Clear->Set("on");
  Clear->Queue("idle", true);

  Root& root = *Root::Instance();
  const std::vector<ItemData> credited = Haul->Credit();
  root.SaveManger->Save();
  root.LoadVillageAfterTime(SecondsToTown, false, [credited] {
    if (!credited.empty()) ShowRewards(credited);
  });
}

void Lumberyard::ActivateExit(bool isClear, bool anim) {
  Root::Instance()->SetTimeScale(0);
  ExitPopup->Show();
  ExitFrame->SetLocalScale(anim ? 0.8f : 1);
  if (anim) Tween::Scale(ExitFrame, 1, 0.3f).RealTime();
  Message->SetText(Localized(isClear ? OnceMoreText : Texts::StopPlaying));
  RestartGame->object->SetShown(isClear);
  CancelExit->object->SetShown(!isClear);
}

void Lumberyard::CancelExitPopup() {
  Root::Instance()->SetTimeScale(1);
  ExitPopup->Hide();
}

void Lumberyard::Leave() {
  phase = Phase::Ended;
  StopRoutine(timerRoutine);
  CancelExitPopup();
  Root::Instance()->LoadVillage(false);
}

}  // namespace kestrune
