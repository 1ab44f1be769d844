#include "game/town/restaurant/CookProbabilityPopup.h"

#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/CookLevelData.h"
#include "game/gacha/GachaProbabilityItem.h"
#include "game/state/UserData.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(CookProbabilityPopup);

void CookProbabilityPopup::Initialize() {
  ShowLevel(Root::Instance()->UserData->CookLevel);
}

int CookProbabilityPopup::LastLevel() const {
  return Root::Instance()->GameData->TableDataDic<CookLevelData>().size();
}

void CookProbabilityPopup::Fill(int level) {
  constexpr int FirstGradeText = 3537;
  SetLevelText(*Level, level);
  const auto* row = Root::Instance()->GameData->GetTableDataByID<CookLevelData>(level);
  if (!row) return;
  for (int grade = 0; const int weight : {row->Common, row->Magic, row->Fine, row->Rare, row->Superior}) {
    Items.at(grade)->Initialize(LocalizedText(FirstGradeText + grade), GachaProbabilityItem::ChanceText(weight));
    ++grade;
  }
}

}  // namespace kestrune
