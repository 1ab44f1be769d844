/*
 * Shows on the screen what happens to a unit: colours, speech bubbles, marks, pickups and floating
 * texts. Timed changes run as routines that put things back at their end, and flags such as blink
 * and addSpeech tell other code that one is still running. Damage, healing and level-up numbers
 * share ShowText, which places the text and keeps enemy numbers from covering the hero.
 */
#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "engine/base/Random.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/BuffText.h"
#include "game/battle/units/Effects.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/PosUpdater.h"
#include "game/battle/units/Soul.h"
#include "game/battle/units/SpeechBubble.h"
#include "game/battle/units/TextEffect.h"
#include "game/battle/units/Transformation.h"
#include "game/battle/units/VFXManager.h"
#include "game/data/GameData.h"
#include "game/data/records/CharacterResourceData.h"

namespace kestrune {

namespace {

constexpr float PickupFactor = 1.5f;

// A unit need not have every sign.
void SetShown(const Ref<Object>& sign, bool show) {
  if (sign) sign->SetShown(show);
}

// Keeps the hero in sight, however many numbers the enemies show: a number that crosses the hero goes behind the units.
Routine GiveWayToHero(Ref<TextEffect> effect, Ref<Canvas> sheet) {
  // Compares the two areas once a frame and ends at the first overlap. Without a hero the number
  // keeps its layer.
  const Ref<Player> hero = StageManager::Instance()->Hero;
  while (hero && !hero->SkeletonAnim()->Area().Overlaps(effect->Area())) co_await NextFrame{};
  if (hero) sheet->Layer = Layer::Shadows;
}

Routine ShowFor(Ref<Object> sign, float seconds) {
  SetShown(sign, true);
  co_await Seconds{seconds};
  SetShown(sign, false);
}

Routine ShowAfter(Ref<Object> sign, float seconds) {
  co_await Seconds{seconds};
  SetShown(sign, true);
}

// The local scale that keeps a sign on the unit readable, whichever way the unit looks.
Vec3 Readable(const Player& unit, float scale) {
  return {unit.LooksRight() ? scale : -scale, scale, scale};
}

Routine Speak(Player* unit, float time, bool inRealTime) {
  const Ref<Object> bubble = unit->Speech;
  // AddSpeech turns new texts away as long as this is set, for an enemy up to 4 seconds beyond the
  // end of its bubble.
  unit->addSpeech = true;
  bubble->Get<SpeechBubble>()->SetTarget(unit);
  bubble->Show();
  bubble->SetLocalScale(Readable(*unit, unit->CharacterSize * 0.1f));
  // The bubble grows during the first fifth of its time: 0.24 of 1.2 seconds.
  Tween growing = Tween::Scale(bubble, Readable(*unit, 0.8f), time * 0.2f);
  if (inRealTime) {
    // For scenes in which the game stands still, such as the one in ReinforceRoutine; both the
    // growth and the wait must then run on real time.
    growing.RealTime();
    co_await RealSeconds{time};
  } else {
    co_await Seconds{time};
  }
  bubble->Hide();
  // Enemies do not all talk at once, nor without a break.
  if (unit->IsEnemy) co_await Seconds{Random::Between(0.0f, 4.0f)};
  unit->addSpeech = false;
}

Routine ReachFarther(Player* unit, float time) {
  const auto reach = [unit](float factor, float ring) {
    // Starts from the original range, so a second pickup during the first gives 1.5 times again
    // and not 2.25.
    unit->AttackRange = unit->OriginAttackRange * factor;
    if (unit->AttackRangeFx) Tween::Scale(unit->AttackRangeFx, ring, 0.3f);
  };
  reach(PickupFactor, 1.05f);
  co_await Seconds{time};
  reach(1, 0.7f);
}

Routine RunFaster(Player* unit, float time) {
  unit->MoveSpeed = unit->OriginMoveSpeed * PickupFactor;
  // The sign is also the timer: the speed drops back once ShowFor has hidden it.
  co_await ShowFor(unit->SpeedFx, time);
  unit->MoveSpeed = unit->OriginMoveSpeed;
}

}  // namespace

// --- The figure

void Player::SetSkeletonColor(Color color) {
  // A transformed unit is drawn by its Transformation, so the overlay has to go there.
  if (IsTransform)
    Get<Transformation>()->SetSkeletonColor(color);
  else
    NormalAnim->Overlay = color;
}

void Player::SetSkeletonAlpha(Color color) {
  NormalAnim->Color = color;
}

void Player::SetSkeletonEmission(Color color, float power) {
  if (IsTransform)
    Get<Transformation>()->SetSkeletonEmission(color, power);
  else
    NormalAnim->Emission = color.WithAlpha(std::clamp(power, 0.0f, 1.0f));
}

Routine Player::FlashRoutine() {
  // Four flashes of twice 0.08 seconds last 0.64 seconds; hits within that time start no new one.
  constexpr int Flashes = 4;
  constexpr float Half = 0.08f;
  blink = true;
  for (int i = 0; i < Flashes; ++i) {
    SetSkeletonColor(takeDamageColor);
    co_await Seconds{Half};
    // A frozen unit goes back to its freeze colour, or a hit would make it look thawed.
    SetSkeletonColor(IsFreeze ? FreezeCol : NoOverlay);
    co_await Seconds{Half};
  }
  blink = false;
}

void Player::PlayHitSound() {
  if (RData) Root::Instance()->SFXManager->PlaySFX(RData->HitSound, IsHero ? 0.5f : 0.7f);
}

// --- Bubbles and marks

void Player::AddSpeech(std::string_view speechStr, float time, bool setUpdate) {
  if (addSpeech || !Speech) return;
  if (SpeechText) FillBubble(*SpeechText, speechStr);
  // If addSpeech was cleared from outside, an older Speak may still be running; it would hide the
  // new bubble too early.
  StopRoutine(speechRoutine);
  speechRoutine = StartRoutine(Speak(this, time, setUpdate));
}

void Player::ActivateBossSpeech(int id) {
  if (!BossSpeech) return;
  BossSpeech->Show();
  // Grows from nothing in real time, so it also opens while the game stands still.
  BossSpeech->SetLocalScale(0);
  FillBubble(*BossSpeechText, Root::Instance()->GameData->LocalizedText(id));
  Tween::Scale(BossSpeech, Readable(*this, 1), 0.5f).RealTime();
}

void Player::DeactivateBossSpeech() {
  SetShown(BossSpeech, false);
}

void Player::ActivateClearSpeech(std::string_view str) {
  if (!IsHero) return;
  ClearSpeech->Show();
  ClearSpeech->SetLocalScale(Readable(*this, 1));
  FillBubble(*ClearSpeechText, str);
  // Comes after the text is filled in, as the bubble's size can depend on it.
  KeepInSight(Rect::Of(*ClearSpeechText->object->Parent()));
}

void Player::DeactivateClearSpeech() {
  SetShown(ClearSpeech, false);
}

void Player::ActivateExclamationMark() {
  // The speech bubble and the notice mark make room for the exclamation mark.
  SetShown(Speech, false);
  DeacitvateNoticeMark();
  StartRoutine(ShowFor(ExclamationMark, 0.7f));
}

void Player::ActivateNoticeMark() {
  // HasNoticeEnemyMark stays set when the mark is hidden, so further calls show nothing until it
  // is cleared elsewhere.
  if (!std::exchange(HasNoticeEnemyMark, true)) StartRoutine(ShowFor(NoticeEnemyMark, 1));
}

void Player::DeacitvateNoticeMark() {
  SetShown(NoticeEnemyMark, false);
}

void Player::ActivateSpotLight(bool show) {
  SetShown(SpotLight, show);
}

// --- Pickups

void Player::IncreaseRange(float time) {
  // The earlier routine must not reset the range while the new one runs. Times do not add up: with
  // 3 seconds left, a pickup of 5 lasts 5.
  StopRoutine(rangeRoutine);
  rangeRoutine = StartRoutine(ReachFarther(this, time));
}

void Player::IncreaseSpeed(float time) {
  // A stopped routine leaves the speed raised; the new one brings it back at its end.
  StopRoutine(speedRoutine);
  speedRoutine = StartRoutine(RunFaster(this, time));
}

void Player::ActivateRangeFx() {
  StartRoutine(ShowAfter(AttackRangeFx, 1));
}

// --- Texts

Ref<Object> Player::ShowText(Ref<Template> kind, Vec3 offset, std::string_view text, Color color) {
  const Vec3 place = object->WorldPosition() + offset;
  const Ref<Object> shown = ShowEffect(kind, place);
  const Ref<TextEffect> effect = shown->Get<TextEffect>();
  effect->SetText(place, text, color);
  const Ref<Canvas> sheet = shown->GetInChildren<Canvas>();
  // Set each time, since GiveWayToHero moves sheets to another layer and does not move them back.
  sheet->Layer = Layer::Signs;
  // Runs on the number and not on the unit, which may be gone before the number is.
  if (IsEnemy) effect->StartRoutine(GiveWayToHero(effect, sheet));
  return shown;
}

Ref<Object> Player::AddBuffText(std::string_view text, Object* above) {
  const Ref<Object> banner = ShowEffect(StageManager::Instance()->BuffTextPrefab, above->WorldPosition());
  // The banner is given an object to stay with, whereas ShowText works from a fixed place.
  banner->Get<PosUpdater>()->SetTarget(above, {0, Random::Between(2.0f, 3.0f)});
  banner->Get<BuffText>()->SetText(text);
  return banner;
}

void Player::AddHealText(int power) {
  const Vec3 offset{Random::Between(-1.5f, 1.0f), Random::Between(1.0f, 2.0f)};
  // The formatted digits live only until the end of this statement, so the text must be used up
  // within the call.
  ShowText(StageManager::Instance()->TextEffectPrefab, offset, fmt::format_int(power).c_str(), {0, 1, 0, 1});
}

void Player::AddLvUpText() {
  constexpr int LevelUpText = 114005;
  ShowText(StageManager::Instance()->TextEffectPrefab, {0, 2}, LocalizedText(LevelUpText), {1, 1, 1, 1});
}

// The soul bursts out in a random direction, and is drawn to the hero at the same time.
void Player::SpawnSoul(Vec3 dropPos, Action completeAction) {
  const Ref<Player> hero = StageManager::Instance()->Hero;
  // Without a living hero no soul appears, and completeAction is not called.
  if (!hero || hero->IsDead()) return;
  const float angle = Random::Between(0.0f, 360.0f);
  const Vec2 start = dropPos, aim = start + Vec2{std::cos(angle), std::sin(angle)} * 6;
  const Ref<Soul> soul = PlaceEffect(VFXManager::Instance()->AddSoulTrailFx(), start, 1.4f)->Get<Soul>();
  soul->SetAim(aim);
  Tween::Move(soul, aim, 0.4f);
  soul->SetTarget(hero->object, std::move(completeAction));
}

}  // namespace kestrune
