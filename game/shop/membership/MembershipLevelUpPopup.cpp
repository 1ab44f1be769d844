/*
 * Plays the presentation of a new membership level and hides itself at the end. Initialize resets
 * the window, starts its fade and launches the routine, which plays the animation of that level.
 */
#include "game/shop/membership/MembershipLevelUpPopup.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/ProfileData.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(MembershipLevelUpPopup);

namespace {

constexpr int LevelText = 99265;
constexpr float FadeSeconds = 0.5f, StaySeconds = 3.5f;

}  // namespace

void MembershipLevelUpPopup::Initialize(int membershipLevel) {
  const Root& root = *Root::Instance();
  CanvasGroup->Opacity = 0;
  Tween::To(CanvasGroup.Get(), CanvasGroup->Opacity, 1, FadeSeconds).RealTime();
  if (const auto* profile = root.GameData->GetTableDataByID<ProfileData>(root.UserData->ProfileIcon))
    ProfileIcon->Sprite = Sprite::Find(profile->Icon);
  // The text starts transparent and is faded in only when the idle animation begins, after the
  // opening one.
  VIPLevelText->Color = {1, 1, 1, 0};
  VIPLevelText->SetText(Localized(LevelText, membershipLevel));
  MembershipAnim->Clear();
  MembershipAnim->ToRest();
  // An earlier showing may still be waiting, and its Hide would cut the new one short.
  StopRoutine(show);
  show = StartRoutine(DoMembershipAnim(membershipLevel));
}

Routine MembershipLevelUpPopup::DoMembershipAnim(int level) {
  co_await RealSeconds{FadeSeconds};
  MembershipAnim->Set("on_" + std::to_string(level));
  MembershipAnim->Queue("idle_" + std::to_string(level), true).OnStart(this, [this] { FadeInTextAlpha(FadeSeconds); });
  // With the fade before it, the window hides about 4 seconds after Initialize.
  co_await RealSeconds{StaySeconds};
  object->Hide();
}

void MembershipLevelUpPopup::FadeInTextAlpha(float seconds) {
  Tween::To(VIPLevelText.Get(), VIPLevelText->Color.a, 1, seconds).Ease(Ease::Linear);
}

}  // namespace kestrune
