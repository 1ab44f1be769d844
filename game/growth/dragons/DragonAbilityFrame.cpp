#include "game/growth/dragons/DragonAbilityFrame.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/dragons/DragonTraining.h"
#include "game/growth/dragons/DungeonShortcut.h"
#include "game/rules/Dungeon.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(DragonAbilityFrame);

namespace {

constexpr int TrainingText = 38012;
constexpr DungeonShortcut ToPies{Dungeon::Bakery, DragonPopup::AbilityTab, Tutorial::DragonPieDungeon,
                                 Tutorial::DragonPieDungeon};

}  // namespace

void DragonAbilityFrame::OnCreate() {
  ToPies.Bind(GetPieBtn, GetPieDot);
}

void DragonAbilityFrame::Initialize(Ref<DragonPopup> popup) {
  dragonPopup = popup;
  TitleText->SetText(LocalizedText(TrainingText));
  PopTitle(Title);
  DragonTraining->Initialize(this);
  ToPies.Show(*GetPieBtn, *GetPieDot);
}

}  // namespace kestrune
