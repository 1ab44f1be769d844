#include "game/state/StateTables.h"

#include "game/data/DragonSwordData.h"
#include "game/data/GameData.h"
#include "game/data/TransformationData.h"
#include "game/net/RemoteData.h"
#include "game/state/PlayedRoot.h"

namespace kestrune {

StateTables StateTables::OfRoot() {
  const Root* root = PlayedRoot();
  if (!root) return {};
  StateTables tables{root->GameData};
  if (root->TransformationData) {
    tables.DragonCount = int(root->TransformationData->DataList.size());
    tables.EventDragonCount = root->TransformationData->GetEventDragonCount();
  }
  if (root->DragonSwordData) {
    for (const auto& sword : root->DragonSwordData->DataList) tables.SwordUnlockLevels.push_back(sword.UnlockLevel);
    tables.EventSwordCount = root->DragonSwordData->GetEventSwordCount();
  }
  if (root->RemoteData) {
    tables.DefaultAccTicket = root->RemoteData->DefaultAccTicket;
    tables.ConsumeEvent = root->RemoteData->ConsumeEvent();
  }
  return tables;
}

const GameData& StateTables::Design() const {
  static const int language = 0;
  static const GameData none(language);
  return Data ? *Data : none;
}

}  // namespace kestrune
