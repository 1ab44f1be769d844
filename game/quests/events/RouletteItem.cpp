#include "game/quests/events/RouletteItem.h"

#include <array>

#include "engine/base/TextFormat.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/SFXManager.h"
#include "game/data/records/RouletteData.h"
#include "game/quests/lists/QuestEntry.h"

namespace kestrune {

REGISTER(RouletteItem);

namespace {

// By RouletteItemType: the number in the names of the effects' animations.
constexpr std::array Animations = {3, 4, 5, 6, 1, 2};

}  // namespace

void RouletteItem::Initalize(const RouletteData& data) {
  Icon->Sprite = ItemIcon(data.ItemKey);
  Count->SetText(NumberText(data.CountValue));
  DeactivateAllFx();
  ActivateItem();
}

void RouletteItem::ShowItem(bool shown) {
  Icon->object->SetShown(shown);
  Count->object->SetShown(shown);
}

void RouletteItem::ActivateMoveFx() {
  Effect->object->Show();
  Effect->Set(FormatText("idle_{0}", Animations.at(int(ItemType))), true);
  SFXManager::Instance()->PlaySFX("RouletteMove", 1.5f, true);
}

void RouletteItem::ActivateSelectedFx() {
  SelectEffect->object->Show();
  SelectEffect->Set(FormatText("on_{0}", Animations.at(int(ItemType))), true);
}

void RouletteItem::ActivateBoomFx() {
  Effect->ToRest();
  Effect->Clear();
  Effect->Set("cha");
}

void RouletteItem::DeactivateMoveFx() {
  Effect->object->Hide();
}

void RouletteItem::DeactivateAllFx() {
  DeactivateMoveFx();
  SelectEffect->object->Hide();
}

}  // namespace kestrune
