#include "game/modes/WorldBossSettingPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(WorldBossSettingPopup);

void WorldBossSettingPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void WorldBossSettingPopup::UpdateWorldBossServerDamage(std::int64_t) {
  PENDING();
}

void WorldBossSettingPopup::Close() {
  contentUI->DeactivateWorldBoss();
}

}  // namespace kestrune
