#include "game/town/restaurant/CookProbabilityPopup.h"

#include <cmath>

#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/GameData.h"
#include "game/data/records/CookLevelData.h"
#include "game/gacha/GachaProbabilityItem.h"
#include "game/state/UserData.h"
#include "game/town/restaurant/Cooking.h"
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
  SetLevelText(*Level, level);
  for (int grade = 0; const double chance : Cooking::GradeChances(level)) {
    Items.at(grade)->Initialize(LocalizedText(Texts::ChanceGrades + grade),
                                GachaProbabilityItem::ChanceText(std::round(chance)));
    ++grade;
  }
}

}  // namespace kestrune
