#pragma once

#include "game/ui/SubPopup.h"

namespace kestrune {

// A growing plant with its yield and its time, and the two ways to shorten that.
class PlantInfoPopup : public SubPopup {
  CONTENT(PlantInfoPopup);

 public:
  FIELD(Ref<class Image>, CropsBG);
  FIELD(Ref<class Image>, CropsImage);
  FIELD(Ref<class Label>, CropName);
  FIELD(Ref<class Label>, CropCount);
  FIELD(Ref<class Label>, Descr);
  FIELD(Ref<class Label>, Timer);
  FIELD(Ref<class Label>, RewardAdCount);
  FIELD(Ref<class Button>, AccelerateBtn);
  FIELD(Ref<class Button>, AdAccelrateBtn);

  // Opens it.
  void Initialize(Ref<class FarmContent> farm, Ref<class FarmField> plot);
  // Closes it once the plant is ripe.
  void SetTime();

 private:
  void BindButtons() override;
  void OfferAd();

  Ref<FarmContent> content;
  Ref<FarmField> field;
};

}  // namespace kestrune
