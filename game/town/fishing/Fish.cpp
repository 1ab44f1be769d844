#include "game/town/fishing/Fish.h"

#include "engine/base/Random.h"
#include "engine/base/TextFormat.h"
#include "engine/scene/Time.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Rect.h"
#include "game/town/fishing/FishingContent.h"

namespace kestrune {

REGISTER(Fish);

void Fish::Init(Ref<FishingContent> newContent) {
  content = newContent;
  if (IsTakeBait) SetToOriginPos();
  pond = object->Parent();
  BaitMove = false;
  waitLeft = 0;
  Play("idle");
  SetRandomWanderTarget();
}

void Fish::Play(std::string_view kind) {
  Get<Skeleton>()->Set(FormatText("{0}_{1}", kind, FishType), true);
}

void Fish::Face(float way) {
  object->SetLocalScale({way >= 0 ? 1.0f : -1.0f, 1, 1});
}

void Fish::SetRandomWanderTarget() {
  targetPosition = {float(Random::Range(-320, 320)), float(Random::Range(-340, 340))};
}

void Fish::OnFrame() {
  if (content && !IsTakeBait) BaitMove ? SwimToBait() : Wander();
}

void Fish::Wander() {
  if (waitLeft > 0) {
    waitLeft -= Time::Delta();
    return;
  }
  Rect& rect = Rect::Of(*object);
  Face(targetPosition.x - rect.AnchoredPosition().x);
  const Vec2 position = MoveTowards(rect.AnchoredPosition(), targetPosition, Speed * 0.5f * Time::Delta());
  rect.SetAnchoredPosition(position);
  if (position != targetPosition) return;
  waitLeft = WaitTime;
  SetRandomWanderTarget();
}

void Fish::SwimToBait() {
  constexpr float BiteDistance = 0.1f;
  Face(TargetBait.x - object->WorldPosition().x);
  object->SetWorldPosition(MoveTowards(object->WorldPosition(), TargetBait, Speed / 100 * Time::Delta()));
  if (Distance(object->WorldPosition(), TargetBait) <= BiteDistance) content->SetTargetFish(this);
}

void Fish::SetTakeBate(bool isHooked) {
  BaitMove = false;
  IsTakeBait = true;
  originPos = Rect::Of(*object).AnchoredPosition();
  Play(isHooked ? "on" : "add");
}

void Fish::SetToOriginPos() {
  IsTakeBait = false;
  object->PlaceUnder(pond.Get());
  object->SetLocalTurn(0);
  Rect::Of(*object).SetAnchoredPosition(originPos);
  Play("idle");
}

}  // namespace kestrune
