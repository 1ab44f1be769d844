#pragma once

#include <cstdint>

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The way into the fight with the world boss.
class WorldBossSettingPopup : public ContentWindow {
  CONTENT(WorldBossSettingPopup);

 public:
  void Initialize(Ref<ContentUI> content);
  void UpdateWorldBossServerDamage(std::int64_t damage);

 private:
  void Close() override;
};

}  // namespace kestrune
