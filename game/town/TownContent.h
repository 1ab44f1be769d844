#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Opens the screens of the town's buildings: `TownContent::Open().ActivateFarm()`.
class TownContent : public Component {
  CONTENT(TownContent);

 public:
  // Shows the town's window.
  static TownContent& Open();

  FIELD(Ref<class FarmContent>, Farm);
  FIELD(Ref<class LabContent>, Lab);
  FIELD(Ref<class TempleContent>, Temple);
  FIELD(Ref<class DragonTripContent>, DragonTrip);
  FIELD(Ref<class FishingContent>, Fishing);
  FIELD(Ref<class CookContent>, Cook);

  void ActivateFarm();
  void ActivateLab();
  void ActivateTemple();
  void ActivateDragonTrip();
  void ActivateFishing();
  void ActivateCook();
  void CloseAllContent();
};

}  // namespace kestrune
