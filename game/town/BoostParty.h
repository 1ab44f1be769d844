#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace kestrune {

class UserData;

// The daily party of the farm, the pond, the restaurant and the lumberyard: its button with the gauge, the mirror ball,
// the dancers and the music. What a party gives is up to the owner. Hiding it ends a party without OnEnd.
class BoostParty : public Component {
  CONTENT(BoostParty);

 public:
  FIELD(Ref<class Button>, BoostButton);
  FIELD(Ref<class Image>, ButtonFill);
  FIELD(Ref<class Label>, BoostTimer);
  FIELD(Ref<Object>, ButtonBoostFx);
  FIELD(Ref<Object>, BoostHandAnim);
  FIELD(Ref<Object>, BoostAnimObj);
  FIELD(Ref<class Skeleton>, MirrorBall);
  FIELD(Ref<class Skeleton>, Char1);
  FIELD(Ref<class Skeleton>, Char2);
  // In seconds: the party's length, and the wait from its start to the next one.
  FIELD(float, BoostTime, 30);
  FIELD(int, Cooldown, 86430);
  // Waits half a second after the opening and then counts in whole seconds.
  FIELD(bool, CountsWholeSeconds, false);
  FIELD(std::string, MusicAfter, "TownBgm");

  // Asked first at a press of the button. The party itself shows no message after a refusal.
  std::function<bool()> MayStart;
  // Asked each frame; false ends the party early.
  std::function<bool()> GoesOn;
  // At the press, after the opening of 0.8 s, and at the end.
  Event<> OnBegin, OnDance, OnEnd;

  // `savedTime` is the second from which the next party may start, such as &UserData::FarmBoostTime.
  void Initialize(std::string UserData::* savedTime);
  bool IsBoostMode() const { return boostMode; }
  // Starts a party without the daily check.
  void SetBoostMode();

  void OnCreate() override;
  void OnFrame() override;
  void OnHide() override;

 private:
  void Press();
  Routine Party();
  void SetLook(bool partying);
  void FadeDancers(float alpha);
  void UpdateBoostGauge();

  std::string UserData::* nextStart = nullptr;
  bool boostMode = false;
  float boostTime = 0;
  std::int64_t shownAt = 0;
};

}  // namespace kestrune
