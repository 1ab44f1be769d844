#pragma once

#include <cstdint>

#include "engine/scene/Component.h"

namespace kestrune {

class GuildData;

// The black screen behind which the battle goes on unseen and unheard.
class UISavingMode : public Component {
  CONTENT(UISavingMode);

 public:
  FIELD(Ref<class Label>, TimeText);
  FIELD(Ref<class Label>, BatteryText);
  FIELD(Ref<class Label>, StageText);
  // The line that says that the hero fights on; hidden in town.
  FIELD(Ref<Object>, FightsOn);
  FIELD(Ref<class Label>, SavingModeTime);
  FIELD(Ref<class Label>, Level);
  FIELD(Ref<class Label>, CombatPower);
  FIELD(Ref<class Label>, GuildName);
  FIELD(Ref<class Image>, GuildSymbol);
  FIELD(Ref<class Image>, GuildFlag);
  FIELD(Ref<class Image>, BatteryFill);
  FIELD(Ref<class Slider>, Slider);

  // Show the object first.
  void Initialize();
  void Leave();
  void UpdatePlayerLevel();
  void UpdateCombatPower();
  // Null for a player without a guild.
  void UpdateGuildProfile(const GuildData* data);
  void UpdateStage(int stage);

  void OnCreate() override;
  void OnFrame() override;

 private:
  // In seconds of the device's clock.
  std::int64_t initTime = 0, shownTime = -1;
};

}  // namespace kestrune
