#include "game/modes/worldboss/overlay/DamageRecord.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace kestrune {

REGISTER(DamageRecord);

void DamageRecord::SetData(Ref<Sprite> icon, double damage) {
  UnitIcon->Sprite = icon;
  Damage->SetText(FormatText("{0:N0}", damage));
}

}  // namespace kestrune
