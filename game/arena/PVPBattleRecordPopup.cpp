#include "game/arena/PVPBattleRecordPopup.h"

#include "game/app/Root.h"
#include "game/state/UserData.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(PVPBattleRecodeItem);
REGISTER(PVPBattleRecordPopup);

void PVPBattleRecodeItem::Initialize(const PVPRecord& record) {
  PlayerRankData opponent;
  opponent.AccountID = std::to_string(record.AccID);
  opponent.Nickname = record.Name;
  opponent.CombatPower = record.Power;
  opponent.ProfileIcon = record.ProfileIcon;
  opponent.Rank = record.Rank;
  RankRow::Initialize(opponent);
  Win->SetShown(record.Win == 1);
  Lose->SetShown(record.Win == 0);
}

void PVPBattleRecordPopup::Initialize() {
  Open();
  scroll->SetVerticalPosition(1);
  const std::vector<PVPRecord>& records = Root::Instance()->UserData->PVPRecords;
  NoRecord->SetShown(records.empty());
  Items = ShowEntries<PVPBattleRecodeItem>(*scroll->Content->object, *PVPRecordTemplate, records.size());
  for (std::size_t i = 0; i < records.size(); ++i) Items[i]->Initialize(records[i]);
}

}  // namespace kestrune
