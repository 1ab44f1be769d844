#include "engine/scene/Time.h"
#include "game/app/Root.h"
#include "game/app/services/AnalyticsManager.h"
#include "game/net/HttpRequest.h"
#include "game/net/RemoteData.h"
#include "game/rules/OnScreen.h"
#include "game/rules/TimeManager.h"
#include "game/state/PlayedRoot.h"
#include "game/state/SaveManager.h"

namespace kestrune {
namespace {

// A token is renewed when it has fewer seconds left.
constexpr int TokenMargin = 600;
// A network may drop a connection that has been silent for longer.
constexpr std::int64_t ForgetfulNetwork = 30;

// Sets the clock, and sends what the pause could not.
void CatchUp(Root& root) {
  root.TimeManager->CheckHttpServerTime([&root](bool ok) {
    if (ok) root.SaveManger->Save(false);
  });
}

// Seconds since the game last ran.
std::int64_t SecondsAway(const Root& root) {
  return Time::UptimeSeconds() - root.AppPauseTime;
}

}  // namespace

void Root::StartAutoSave() {
  StopRoutine(autoSaveRoutine);
  autoSaveRoutine = StartRoutine(AutoSaveRoutine());
}

Routine Root::AutoSaveRoutine() {
  const float interval = float(RemoteData->AutoSaveTime);
  SaveManger->ResetSavetime();
  for (;;) {
    co_await RealSeconds{1};
    if (++SaveManger->Time < interval) continue;
    if (!IsLoaded(*this)) co_return;
    SaveManger->Save(false);
  }
}

void Root::OnApplicationPause(bool pause) {
  AppPause = pause;
  // A sleep just before the pause counts as time away, too, so the pause does not start the count anew.
  const std::int64_t secondsAway = SecondsAway(*this);
  if (!pause) AppPauseTime = Time::UptimeSeconds();
  if (!IsLoaded(*this)) return;
  OnScreen::TellStoreOfFocus(!pause);
  if (secondsAway > ForgetfulNetwork) HttpRequest->Transport->Reconnect();
  if (pause) return SaveBeforeLeaving();
  if (secondsAway > ForgetfulNetwork) OnScreen::ReconnectChat();
  // The clock catches up at once, so that nobody pays to speed up what is long finished. The rest waits until the
  // server has told the time.
  TimeManager->NowTime += secondsAway;
  TimeManager->checkingServerTime = true;

  // The token comes first: the server answers no ping that brings an old one. A renewal that is under way ends with a
  // ping of its own.
  if (TimeManager->refreshingToken) return;
  const bool isTokenOld = TimeManager->AccessTokenExpireTime < TimeManager->NowTime + TokenMargin;
  if (!serverData || !isTokenOld) return CatchUp(*this);
  TimeManager->refreshingToken = true;
  HttpRequest->RefreshToken([this](bool ok) {
    TimeManager->refreshingToken = false;
    if (ok) CatchUp(*this);
  });
}

void Root::OnApplicationQuit() {
  if (!IsLoaded(*this)) return;
  // The game may be closed from the background, or right after a sleep.
  if (SecondsAway(*this) > ForgetfulNetwork) HttpRequest->Transport->Reconnect();
  SaveBeforeLeaving();
  if (serverData) OnScreen::DisconnectChat();
}

void Root::SaveBeforeLeaving() {
  if (TD) TD->TrackAllUserSet();
  if (serverData) return SaveManger->Save(true);
  SaveVersionData();
  UserData->SaveAllData();
}

}  // namespace kestrune
