#include "game/hud/overlay/PVPSkillSocket.h"

#include "engine/base/Numbers.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "game/app/Root.h"
#include "game/app/loaders/HeroSkillLoader.h"
#include "game/app/places/SceneLoadManager.h"
#include "game/data/GameData.h"
#include "game/data/records/HeroSkillData.h"
#include "game/skills/hero/HeroSkillExecutor.h"
#include "game/skills/hero/Skill.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(PVPSkillSocket);

void PVPSkillSocket::Initialize(Ref<HeroSkillExecutor> skills, int key, int level) {
  const Root& root = *Root::Instance();
  const auto* row = root.GameData->GetTableDataByID<HeroSkillData>(key);
  executor = skills;
  Selected->Hide();
  CoolDownImg->object->Hide();
  SkillImg->object->SetShown(row != nullptr);
  object->SetShown(row != nullptr);
  if (!row) return;
  const Ref<Skill> skill = root.HeroSkillLoader->GetSkill(key);
  cooldown = skill ? skill->GetCoolDown() : row->CoolDown;
  SkillImg->Sprite = Sprite::Find(row->SkillIcon);
  SetLevelText(*Level, level);
}

void PVPSkillSocket::UpdateCoolDown() {
  if (!executor || SlotIdx >= std::ssize(executor->SkillCoolDownList) ||
      Root::Instance()->SceneLoadManager->ActiveScene != "Stage")
    return;
  const float left = executor->SkillCoolDownList[SlotIdx];
  CoolDownImg->object->SetShown(left > 0);
  if (left <= 0) return;
  CoolDownImg->Fill = Share(left, cooldown);
  SetNumber(*CoolDownTime, ToInt(left));
}

}  // namespace kestrune
