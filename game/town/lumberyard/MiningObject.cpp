#include "game/town/lumberyard/MiningObject.h"

#include "engine/base/TextFormat.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/skeleton/Skeleton.h"
#include "game/app/CamController.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/town/lumberyard/LumberHaul.h"
#include "game/town/lumberyard/LumberPlayer.h"
#include "game/town/lumberyard/Lumberyard.h"
#include "game/ui/Figures.h"

namespace kestrune {

REGISTER(MiningObject);
REGISTER(MiningTree);
REGISTER(MiningRock);

void MiningObject::Initialize(Ref<Lumberyard> newYard, int newCell) {
  FieldThing::Initialize(newYard, newCell);
  Animation->object->Hide();
  ShowSprite();
}

void MiningObject::ShowSprite() {
  Sprite->Sprite = (IsDead() ? DeadSprite : SpriteList).at(Cell().grade);
}

void MiningObject::OnFrame() {
  if (yard && !IsDead() && IsNearPlayer()) AddDamage();
}

void MiningObject::AddDamage() {
  Cell().isTaken = true;
  ShowSprite();
  // It falls away from the avatar.
  const bool isLeft = object->WorldPosition().x < yard->Player()->object->WorldPosition().x;
  Animation->object->SetLocalScale({isLeft ? -1.0f : 1.0f, 1, 1});
  Animation->SetSkin(NumberText(Cell().grade));
  PlayOnce(Animation, "dead");
  if (!yard->IsPlaying()) return;
  GetResourcesText();
  Root::Instance()->CamController->ShakeCamera(0.6f, 0.2f);
}

void MiningTree::GetResourcesText() {
  const bool isBoosted = yard->IsBoostMode();
  yard->Haul->Gather(Item::Wood, Yield() * (isBoosted ? 2 : 1), Yield(), object->WorldPosition(), isBoosted);
  SFXManager::Instance()->PlaySFX("Hit_Soft", 0.6f);
}

void MiningRock::GetResourcesText() {
  yard->Haul->Gather(Item::Rock, Yield(), Yield(), object->WorldPosition(), yard->IsBoostMode());
  SFXManager::Instance()->PlaySFX("Hit_Hard", 0.6f);
}

}  // namespace kestrune
