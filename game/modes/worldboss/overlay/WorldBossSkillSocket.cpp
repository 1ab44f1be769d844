#include "game/modes/worldboss/overlay/WorldBossSkillSocket.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "game/modes/worldboss/WorldBoss.h"
#include "game/skills/hero/HeroSkillExecutor.h"

namespace kestrune {

REGISTER(WorldBossSkillSocket);

void WorldBossSkillSocket::Initialize(int key) {
  SkillSocket::Initialize(key);
  Effect->object->Hide();
}

void WorldBossSkillSocket::BindUIEventListener() {
  SkillBtn->OnClick.Add(this, [this] {
    if (executor && WorldBoss::Instance()->GameStart()) executor->UseSkill(SlotIdx);
  });
}

}  // namespace kestrune
