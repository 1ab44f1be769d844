#pragma once

#include <vector>

#include "engine/tween/Tween.h"
#include "game/town/TownScreen.h"

namespace kestrune {

class Fish;
struct FishingCatch;
struct FishingData;

// The pond with its fisher. A cast runs: gauge, line, race for the bait, reeling, landing. It is paid at the landing;
// the flights of the icons only show that.
class FishingContent : public TownScreen {
  CONTENT(FishingContent);

 public:
  FIELD(std::vector<Ref<Fish>>, FishList);
  FIELD(Ref<class CustomFisher>, Fisher);
  // All that the zoom on a catch enlarges.
  FIELD(Ref<class Rect>, Scenery);
  FIELD(Ref<class Rect>, FishingPoint);
  FIELD(Ref<class Rect>, FishingPointer);
  FIELD(Ref<class Image>, PowerGauge);
  FIELD(Ref<class FishingGaugeBtn>, GaugeBtn);
  FIELD(Ref<class Label>, SpotLevel);
  FIELD(Ref<class Label>, FishingTicket);
  FIELD(Ref<class Label>, FishingHammer);
  FIELD(Ref<class Label>, FishingTimer);
  FIELD(Ref<class Button>, StructureBtn);
  FIELD(Ref<class Button>, FishInfoBtn);
  FIELD(Ref<Object>, LevelUpNotice);
  FIELD(Ref<class IconLayer>, RewardLayer);
  FIELD(Ref<class Template>, GetEffect);
  FIELD(Ref<class BoostParty>, Party);
  FIELD(Ref<class FishingSpotInfoPopup>, Popup);
  FIELD(Ref<class FishInfoPopup>, FishInfo);

  // The fish that take part in the present cast.
  std::vector<Ref<Fish>> ActiveFishes;
  // 0 to 90, or one step beyond.
  float Power = 0;

  void Initialize() override;
  // From the release of the gauge until the reward window.
  bool IsFishing() const { return fishing; }
  bool IsBoostMode() const;

  // --- A cast.
  // False, with a toast, when no ticket is left.
  bool CheckTicket() const;
  void SetFishingReady();
  // One step of the gauge.
  void UpdateGauge();
  // Spends a ticket and casts.
  void DoFishing();
  // The first fish has reached the bait.
  void SetTargetFish(Ref<Fish> fish);

  // --- The spot. Completes an upgrade that is due, or shows how long it still takes.
  void CheckSpotUpgrade();
  void CheckLevelUpNotice();

  void OnHide() override;

 private:
  void BindButtons() override;
  void OnTick() override;
  void Close() override;

  // Prepares the screen for the next cast.
  void Init();
  void InitFishes();
  void UpdateLevel();
  void UpdateFishingTicket();
  void ChangeFishingHammer(int hammer);
  Vec2 TargetFishingPoint() const { return {0, 100 - 5 * Power}; }

  Routine Cast();
  void AlertFishHasBait();
  void AlertFishWarn();
  Routine PullFishingRod(Ref<Fish> fish);
  void FocusFisher();
  Routine ShowCatch(FishingCatch paid);
  Routine ShowFish(const FishingData* fish, int index, int count);
  Routine FlyIcon(std::string_view sprite, Ref<Object> from, Vec2 hop, float height, float seconds, Ref<Object> to);
  void ShowGetEffect(const Object& over);

  bool isGaugeUp = false, hasBait = false, fishing = false;
  Tween zoom;
};

}  // namespace kestrune
