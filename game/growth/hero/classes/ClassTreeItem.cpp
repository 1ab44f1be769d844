#include "game/growth/hero/classes/ClassTreeItem.h"

#include "engine/draw/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/growth/hero/Dresser.h"
#include "game/growth/hero/HeroClasses.h"

namespace kestrune {

REGISTER(ClassTreeItem);

namespace {

void Light(const Object& arrow, bool lit) {
  arrow.ForEachInChildren<Image>([lit](Image& piece) {
    if (piece.Sprite && piece.Sprite->name.find("box") != std::string::npos)
      piece.Sprite = Sprite::Find(lit ? "ui_cha_job_arrow_box" : "ui_cha_job_arrow_box_gray");
    else
      piece.Sprite = Sprite::Find(lit ? "ui_cha_job_arrow" : "ui_cha_job_arrow_gray");
  });
}

}  // namespace

void ClassTreeItem::Initialize() {
  ClassName->SetText(LocalizedText(ClassRow(int(HeroClass)).NameKey));
  ChangeHeroClassCostume();
}

void ClassTreeItem::ActivateArrow(int idx) {
  if (std::size_t(idx) < Arrows.size()) Light(*Arrows[idx], true);
}

void ClassTreeItem::ResetArrows() {
  for (const auto& arrow : Arrows) Light(*arrow, false);
}

void ClassTreeItem::ActivateCurrClassFx(bool shouldActivate) {
  CurrentClassFx->object->SetShown(shouldActivate);
}

void ClassTreeItem::ChangeHeroClassCostume() {
  Dress(CharacterAnim, ClassOutfit(HeroClass));
}

}  // namespace kestrune
