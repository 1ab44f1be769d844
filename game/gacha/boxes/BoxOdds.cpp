#include "game/gacha/boxes/BoxOdds.h"

#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/gacha/GachaProbabilityItem.h"
#include "game/gacha/boxes/BoxKind.h"

namespace kestrune {

REGISTER(BoxOdds);

void BoxOdds::OnShow() {
  if (!Root::Instance()) return;
  const GradeWeights weights = BoxKind::Weights(Row);
  for (int grade = 0; grade < SummonGrades; ++grade)
    Chance.at(grade)->SetText(weights[grade] >= 1 ? GachaProbabilityItem::ChanceText(weights[grade]) : "-");
}

}  // namespace kestrune
