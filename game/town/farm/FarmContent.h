#pragma once

#include <vector>

#include "engine/scene/Event.h"
#include "game/town/TownScreen.h"

namespace kestrune {

// The farm: plots, animals and three structures, its level, and the daily party that doubles every harvest.
class FarmContent : public TownScreen {
  CONTENT(FarmContent);

 public:
  FIELD(Ref<class Label>, Level);
  FIELD(Ref<class Label>, Exp);
  FIELD(Ref<class Image>, ExpGauge);
  FIELD(Ref<class Label>, Crops);
  FIELD(Ref<class Label>, Hammers);
  FIELD(Ref<class Label>, FertBasic);
  FIELD(Ref<class Label>, FertPro);
  FIELD(Ref<class Label>, AnimalCoins);
  FIELD(Ref<class Label>, RefillTimer);
  FIELD(Ref<class Button>, GetCoinBtn);
  FIELD(std::vector<Ref<class FarmField>>, FarmFields);
  FIELD(std::vector<Ref<class FarmStructureView>>, Structures);
  FIELD(Ref<class FarmPasture>, Pasture);
  FIELD(Ref<class BoostParty>, Party);
  FIELD(Ref<class SeedPopup>, SeedPopup);
  FIELD(Ref<class FertPopup>, FertPopup);
  FIELD(Ref<class PlantInfoPopup>, PlantInfoPopup);
  FIELD(Ref<class FarmStructureInfoPopup>, StructurePopup);
  // Holds the pooled icons and effects.
  FIELD(Ref<Object>, Effects);
  FIELD(Ref<class Template>, CropPrefab);

  void Initialize() override;
  bool IsBoostMode() const;
  // Animations run twice as fast during a party.
  float Pace() const { return IsBoostMode() ? 2 : 1; }

  // Grants the crops, doubled during a party, and the experience. The action shows a level that was gained.
  Action Harvest(int crops, int exp);
  // At most one level for each call.
  Action AddExp(int count);
  // Icons that fly from a point of the screen to the crops' counter.
  void AddCropAnim(int count, Vec3 position, bool isBoost);
  void RefreshStructures();

 private:
  void BindButtons() override;
  void OnTick() override;
  void Close() override;

  void CheckFarmStructureLevelUp();
  void UpdateExp();
  void UpdateCurrencies();
  void GetCoins();
  Routine FlyCrops(int count, Vec3 position, bool isBoost);
};

}  // namespace kestrune
