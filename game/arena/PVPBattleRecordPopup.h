#pragma once

#include "game/arena/ranking/RankRow.h"
#include "game/ui/SubPopup.h"

namespace kestrune {

struct PVPRecord;

// One opponent who was fought.
class PVPBattleRecodeItem : public RankRow {
  CONTENT(PVPBattleRecodeItem);

 public:
  FIELD(Ref<Object>, Win);
  FIELD(Ref<Object>, Lose);

  void Initialize(const PVPRecord& record);
};

// The last battles in the arena, the newest first.
class PVPBattleRecordPopup : public SubPopup {
  CONTENT(PVPBattleRecordPopup);

 public:
  FIELD(Ref<class ScrollView>, scroll);
  FIELD(Ref<Template>, PVPRecordTemplate);
  FIELD(Ref<Object>, NoRecord);
  std::vector<Ref<PVPBattleRecodeItem>> Items;

  void Initialize();
};

}  // namespace kestrune
