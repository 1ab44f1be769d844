#pragma once

#include <optional>
#include <vector>

#include "engine/base/Json.h"
#include "game/town/TownScreen.h"

namespace kestrune {

// The temple: its dragon eats crops, and for each meal draws the hero's blessing cards anew.
class TempleContent : public TownScreen {
  CONTENT(TempleContent);

 public:
  FIELD(Ref<class Label>, Crops);
  FIELD(Ref<class Label>, TempleLevel);
  FIELD(Ref<class Label>, TempleExp);
  FIELD(Ref<class Image>, TempleExpGauge);
  FIELD(Ref<Object>, ExpObj);
  FIELD(Ref<Object>, MaxLevel);
  FIELD(Ref<class Button>, ChangeStatBtn);
  FIELD(Ref<class Button>, GetCropBtn);
  FIELD(Ref<class Button>, ProbabilityBtn);
  FIELD(Ref<class Skeleton>, DragonAnim);
  FIELD(Ref<Object>, CropsEndPos);
  FIELD(std::vector<Ref<class TempleBuffItem>>, Cards);
  FIELD(Ref<class TempleProbabilityPopup>, ProbabilityPopup);

  // The latest change of cards that the server has not been told of.
  std::optional<Json> pendingLog;

  // The blessings of the last meal are not all in sight yet.
  bool AreCardsTurning() const;

  void Initialize() override;
  void OnFrame() override;

 private:
  void BindButtons() override;
  void Close() override;
  void ChangeCrops(int crops);
  void UpdateProperty();
  void Reroll();
  void AddCropToDragon();
  void ChangeUnlockedCards();
  void SendLogWhenDue();

  std::vector<Ref<class CropItem>> CropList;
  // In real seconds since the start.
  double lastLogTime = 0;
};

}  // namespace kestrune
