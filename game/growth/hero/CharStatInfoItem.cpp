/*
 * Writes a name and an already formatted value into the row's two labels.
 */
#include "game/growth/hero/CharStatInfoItem.h"

#include "engine/ui/Label.h"

namespace kestrune {

REGISTER(CharStatInfoItem);

void CharStatInfoItem::SetStat(std::string_view name, std::string_view stat) {
  Name->SetText(name);
  Stat->SetText(stat);
}

}  // namespace kestrune
