#include "game/gacha/GachaProbabilityItem.h"

#include "engine/base/Numbers.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Texts.h"

namespace kestrune {

REGISTER(GachaProbabilityItem);

void GachaProbabilityItem::Initialize(std::string_view grade, std::string_view probability) {
  Grade->SetText(grade);
  Probability->SetText(probability);
}

std::string GachaProbabilityItem::ChanceText(double weight) {
  return FormatText("{0:0.00}%", float(ToInt(weight)) / 10000 * 100);
}

std::string_view GachaProbabilityItem::GradeName(int grade) {
  return LocalizedText(Texts::ChanceGrades + grade);
}

}  // namespace kestrune
