#pragma once

#include <string_view>

#include "engine/base/Json.h"
#include "engine/scene/Component.h"

namespace kestrune {

// The one door through which the game would report what players do. It stays shut: nothing leaves the device.
class AnalyticsManager : public Component {
  CONTENT(AnalyticsManager);

 public:
  // Null before the first scene has made it.
  static AnalyticsManager* Instance();

  void Initialize() {}
  void Login(std::string_view /*accountID*/) {}
  void Logout() {}
  void UserSet(std::string_view /*eventName*/, const Json& /*value*/) {}
  void TrackEvent(std::string_view /*eventName*/, const Json& /*value*/ = {}) {}
  void TrackEventStr(std::string_view /*eventName*/, std::string_view /*value*/) {}
  void TrackAllUserSet() {}

  // The event of an equipment slot; empty when there is no such slot.
  static std::string_view GetEquipmentEvent(int idx);
  // What the hero fights with; null before the player's state is loaded.
  static Json GetCharSpecDic();

  void OnCreate() override;
};

}  // namespace kestrune
