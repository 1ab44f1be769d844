/*
 * Shows what the sword level gives the hero now and at the next level, with the total combat power
 * and the text of the shown sword. Handlers are attached once at creation, while Initialize
 * refreshes the contents. The update methods are separate so that the sword panel can redraw just
 * the part that a training, a level-up or a change of sword has touched.
 */
#include "game/growth/sword/DragonSwordFrame.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/DragonSwordStatData.h"
#include "game/growth/StatItem.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/dragons/DungeonShortcut.h"
#include "game/growth/sword/SwordList.h"
#include "game/rules/Dungeon.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(DragonSwordFrame);

namespace {

constexpr int SwordText = 38016, ChooseInListText = 100015;
constexpr DungeonShortcut ToSkins{Dungeon::Cavern, DragonPopup::SwordTab, Tutorial::DragonFruitDungeon,
                                  Tutorial::DragonSkinDungeon};

}  // namespace

void DragonSwordFrame::OnCreate() {
  // These buttons equip nothing; they only tell the player to choose in the list.
  for (const auto& button : SwordButtons) button->OnClick.Add(this, [] { Toast(ChooseInListText); });
  StatBtn->OnClick.Add(this, [] { ContentUI::Instance().ActivateHeroStat(); });
  ToSkins.Bind(GetSkinBtn, GetSkinDot);
}

void DragonSwordFrame::Initialize(Ref<DragonPopup>) {
  TitleText->SetText(LocalizedText(SwordText));
  PopTitle(Title);
  UpdateStatItem();
  UpdateCombatPower();
  UpdateDescription();
  ToSkins.Show(*GetSkinBtn, *GetSkinDot);
}

void DragonSwordFrame::UpdateStatItem() {
  const Root& root = *Root::Instance();
  const int level = root.UserData->DragonSwordLevel;
  for (int stat = 0; stat < 3; ++stat) {
    const auto* row = root.GameData->GetTableDataByID<DragonSwordStatData>(stat);
    // The list holds six items in two groups of three. At level 4, stat 1 fills item 1 with the
    // bonus at level 4 and item 4 with the bonus at level 5. A stat without a table row shows 0.
    StatItems.at(stat)->SetStat(NumberText(row ? row->BonusAt(level) : 0));
    StatItems.at(stat + 3)->SetStat(NumberText(row ? row->BonusAt(level + 1) : 0));
  }
}

void DragonSwordFrame::UpdateCombatPower() {
  CombatPower->SetText(FormatText("{0:N0}", Root::Instance()->GetAllCombatPower()));
}

void DragonSwordFrame::UpdateDescription() {
  Description->SetText(LocalizedText(ShownSword().DescriptionKey));
}

}  // namespace kestrune
