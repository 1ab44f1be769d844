#include "game/social/account/LinkReward.h"

#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/LinkEventData.h"
#include "game/net/ServerValue.h"
#include "game/net/requests/OpenDeed.h"
#include "game/state/UserData.h"
#include "game/ui/Messages.h"

namespace kestrune {

void PayLinkReward() {
  Root& root = *Root::Instance();
  const auto isLinked = [&root](const Json& link) {
    return ServerText(link["player_id"]) == root.UserData->GetAccountInfo(UserData::AccountInfoType::PlayerID);
  };
  OpenDeed::Link.Resume(isLinked, [&root] {
    const auto* row = root.GameData->GetTableDataByID<LinkEventData>(0);
    if (!row || row->ItemList.empty()) return;
    ShowRewards({root.AddRewardByID(Item(row->ItemList[0]), row->ItemCnt[0], Contents::LINK_ACCOUNT)});
  });
}

}  // namespace kestrune
