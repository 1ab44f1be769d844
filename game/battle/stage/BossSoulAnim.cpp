#include "game/battle/stage/BossSoulAnim.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Label.h"
#include "game/app/RequiredRow.h"
#include "game/app/Root.h"
#include "game/app/loaders/SkeletonLoader.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/SpeechBubble.h"
#include "game/data/records/CharacterResourceData.h"

namespace kestrune {

REGISTER(BossSoulAnim);

void BossSoulAnim::Spawn(int cid) {
  const CharacterResourceData& row = RequiredRow<CharacterResourceData>(cid);
  Animation->object->Show();
  Animation->SetData(Root::Instance()->SkeletonLoader->GetSkeletonData(row.SkeletonID));
  if (!row.CharacterSkin.empty()) Animation->SetSkin(row.CharacterSkin);
  Animation->Set("idle", true);
}

void BossSoulAnim::LookAtTargetPos(Vec3 position) {
  const float side = position.x > object->WorldPosition().x ? 1 : -1;
  object->SetLocalScale({side * ScaleAmount, ScaleAmount, ScaleAmount});
  // The bubble keeps its size and is never mirrored.
  Speech->SetLocalScale(Vec3(side, 1, 1) / ScaleAmount);
}

void BossSoulAnim::ActivateClearSpeech(std::string_view text) {
  Speech->SetLocalPosition({0, (Animation->Area().max.y - object->WorldPosition().y) / ScaleAmount});
  Speech->Show();
  FillBubble(*SpeechText, text);
  KeepInSight(Rect::Of(*SpeechText->object->Parent()));
}

void BossSoulAnim::OnFrame() {
  if (const Ref<Player> hero = StageManager::Instance()->Hero) LookAtTargetPos(hero->object->WorldPosition());
}

}  // namespace kestrune
