#include "game/town/restaurant/CookIngredientItem.h"

#include "engine/base/TextFormat.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/data/records/CookFarmingData.h"

namespace kestrune {

REGISTER(CookIngredientItem);

void CookIngredientItem::Initialize(const CookFarmingData& data, int count) {
  Icon->Sprite = Sprite::Find(data.Icon);
  Max->SetShown(count >= data.MaxCount);
  Count->SetText(
      FormatText(count < data.UseCount ? "<color=#FF0000>{0}</color> / {1}" : "{0}/{1}", count, data.UseCount));
}

}  // namespace kestrune
