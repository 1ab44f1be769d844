#include "game/growth/StatItem.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Label.h"

namespace kestrune {

REGISTER(StatItem);

void StatItem::SetStat(std::string_view currStat) {
  CurrStat->SetText(FormatText("+{0}", currStat));
}

}  // namespace kestrune
