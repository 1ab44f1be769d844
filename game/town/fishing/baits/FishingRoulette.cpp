/*
 * Fills in a reward's icon and count, and hands the roulette its content, index and fisher while
 * its selection mark is shown.
 */
#include "game/town/fishing/baits/FishingRoulette.h"

#include "engine/base/TextFormat.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace kestrune {

REGISTER(FishingRouletteItem);
REGISTER(FishingRoulette);

void FishingRouletteItem::Initialize(std::string_view img, int count) {
  Icon->Sprite = Sprite::Find(img);
  // Stores the count and displays it in one expression, so ItemCount matches the label.
  Count->SetText(NumberText(itemCount = count));
}

void FishingRoulette::Initialize(Ref<FishingContent> newContent, int selectedIdx, Ref<Fisher> newFisher) {
  content = newContent;
  idx = selectedIdx;
  fisher = newFisher;
  Selected->Show();
}

}  // namespace kestrune
