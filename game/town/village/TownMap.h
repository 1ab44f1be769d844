#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

// The town's buildings with their buttons, locks, dots and ticket counters.
class TownMap : public Component {
  CONTENT(TownMap);

 public:
  // Null unless the player is in the town.
  static TownMap* Shown();

  FIELD(std::vector<Ref<class GuildMemberAnimation>>, GuildMemberAnims);
  FIELD(Ref<class Button>, LumberyBtn);
  FIELD(Ref<class Button>, FarmBtn);
  FIELD(Ref<class Button>, TempleBtn);
  FIELD(Ref<class Button>, LabBtn);
  FIELD(Ref<class Button>, GuildBtn);
  FIELD(Ref<class Button>, RestaurantBtn);
  FIELD(Ref<class Button>, DragonTripBtn);
  FIELD(Ref<class Button>, FishingBtn);
  FIELD(Ref<Object>, FarmCrops);
  FIELD(Ref<Object>, Animal);
  FIELD(Ref<class Countdown>, LumberyTimer);
  FIELD(Ref<class Countdown>, FishingTimer);
  FIELD(Ref<class Countdown>, CookTimer);
  FIELD(Ref<class Label>, LumberyTicket);
  FIELD(Ref<class Label>, FishingTicket);
  FIELD(Ref<class Label>, CookTicket);
  FIELD(Ref<Object>, LumberyNotice);
  FIELD(Ref<Object>, TempleNotice);
  FIELD(Ref<Object>, LabNotice);
  FIELD(Ref<Object>, FarmNotice);
  FIELD(Ref<Object>, DragonTripNotice);
  FIELD(Ref<Object>, FishingNotice);
  FIELD(Ref<Object>, CookNotice);
  FIELD(Ref<Object>, LumberBoostNotice);
  FIELD(Ref<Object>, FarmBoostNotice);
  FIELD(Ref<Object>, FishBoostNotice);
  FIELD(Ref<Object>, CookBoostNotice);
  FIELD(Ref<Object>, EntrancePlayerSpawnPos);
  FIELD(Ref<Object>, ExitPlayerSpawnPos);
  FIELD(Ref<Object>, LumberyPlayerSpawnPos);
  FIELD(Ref<Object>, LabPlayerSpawnPos);
  FIELD(Ref<Object>, FarmPlayerSpawnPos);
  FIELD(Ref<Object>, TemplePlayerSpawnPos);
  FIELD(Ref<Object>, DragonTripPlayerSpawnPos);

  // Once for each load of the scene.
  void Initialize();
  // The dots, the ticket counters, and the crops and animals beside the farm.
  void Refresh();
  void CheckLocked();
  void CheckAllNotice();
  void CheckBoostNotices();

 private:
  void BindUIEventListener();
  void ActivateContentTimer();
};

// To be called after a change in the town: refreshes the map, if it is shown, and the town's dot on the main screen.
void RefreshTown();

// Spends a ticket and sets out for the lumberyard, or tells the player that there is none.
bool EnterLumberyard();

}  // namespace kestrune
