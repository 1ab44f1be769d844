#include "game/gacha/boxes/RuneGachaStoreItem.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Label.h"

namespace kestrune {

REGISTER(RuneGachaStoreItem);

void RuneGachaStoreItem::ShowPrices() {
  OneBtnPrice->SetText(NumberText(Kind().Offer(idx, BoxButton::First).Amount));
  TenBtnPrice->SetText(NumberText(Kind().Offer(idx, BoxButton::Second).Amount));
}

}  // namespace kestrune
