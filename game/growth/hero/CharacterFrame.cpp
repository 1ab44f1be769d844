/*
 * Fills the character tab from the saved data and the tables. Initialize stores the popup and
 * refreshes every section once, and each Update method can also run alone after its own part has
 * changed. Runes and relics are drawn the same way: -1 in the worn list marks an empty slot, and
 * another number is looked up as a table row. OnCreate binds the slot buttons, which only explain
 * an empty slot.
 */
#include "game/growth/hero/CharacterFrame.h"

#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/GameData.h"
#include "game/data/records/DragonRelicData.h"
#include "game/data/records/DragonSwordRuneData.h"
#include "game/data/records/FusionRuneData.h"
#include "game/data/records/HeroClassSkillData.h"
#include "game/growth/StatTexts.h"
#include "game/growth/hero/CharStatInfoItem.h"
#include "game/growth/hero/ClassSkillItem.h"
#include "game/growth/hero/HeroClasses.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/growth/hero/HeroTraining.h"
#include "game/growth/runes/RuneRules.h"
#include "game/state/UserData.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(CharacterFrame);

namespace {

constexpr int CharacterText = 100055, NoRuneText = 44001, NoRelicText = 44002;

void ShowEmpty(Button& slot, Image& icon) {
  icon.object->Hide();
  SetButtonSprite(slot, "ui_artifact_box");
}

void ShowFilled(Button& slot, Image& icon, std::string_view sprite, int grade) {
  icon.object->Show();
  icon.Sprite = Sprite::Find(sprite);
  // The frame follows the grade: grade 4 uses "ui_artifact_box_4".
  SetButtonSprite(slot, FormatText("ui_artifact_box_{0}", grade));
}

}  // namespace

void CharacterFrame::OnCreate() {
  // The list is passed as a member pointer and read at each click, so the answer follows what is
  // worn at that moment.
  const auto bind = [this](const auto& buttons, std::vector<int> UserData::* worn, int emptyText) {
    for (std::size_t slot = 0; slot < buttons.size(); ++slot)
      buttons[slot]->OnClick.Add(this, [=] {
        if ((*Root::Instance()->UserData.*worn).at(slot) == -1) Toast(emptyText);
      });
  };
  bind(runeButtons, &UserData::DragonSwordRuneList, NoRuneText);
  bind(relicButtons, &UserData::DragonRelicList, NoRelicText);
}

void CharacterFrame::Initialize(Ref<HeroPopup> popup) {
  heroPopup = popup;
  TitleText->SetText(LocalizedText(CharacterText));
  PopTitle(Title);
  CheckClassUpLimit();
  UpdateClassSkillItems();
  UpdateCharacterStat();
  UpdateRune();
  UpdateRelic();
  HeroTraining->Initialize(this);
}

void CharacterFrame::CheckClassUpLimit() {
  ClassText->SetText(LocalizedText(CurrentClassRow().NameKey));
}

void CharacterFrame::UpdateClassSkillItems() {
  const HeroClassData& row = CurrentClassRow();
  const auto skills = Root::Instance()->GameData->TableDataDic<HeroClassSkillData>();
  // Item 0 takes the normal skill and item i the passive skill i - 1. With two passive skills,
  // items 1 and 2 show them and item 3 gets null, which shows a lock.
  for (int i = 0; i < int(ClassSkillItems.size()); ++i)
    ClassSkillItems[i]->Initialize(i == 0                          ? skills.Find(row.NormalSkillIdx)
                                   : i <= row.PassiveSkills.size() ? skills.Find(row.PassiveSkills[i - 1])
                                                                   : nullptr);
}

void CharacterFrame::UpdateCharacterStat() {
  const Root& root = *Root::Instance();
  const double attack = root.GetHeroAtk();
  // Attack is shown as a range from 80 percent to the full value, so 1000 reads as about 800 to
  // 1000. The order of these lines decides which item shows which stat.
  const std::pair<int, std::string> lines[] = {
      {Texts::Attack, RoundedText(attack * 0.8f) + " - " + RoundedText(attack)},
      {Texts::HP, RoundedText(root.GetHeroHP())},
      {Texts::Defence, RoundedText(root.GetHeroDEF())},
      {Texts::CriticalChance, FixedPercentText(root.GetHeroCRI())},
      {Texts::CriticalDamage, FixedPercentText(root.GetHeroCriDmg())},
      {Texts::Evasion, FixedPercentText(root.GetHeroAvoidance())}};
  // The at() throws if the tab has fewer items than there are lines.
  for (std::size_t i = 0; i < std::size(lines); ++i)
    StatItems.at(i)->SetStat(LocalizedText(lines[i].first), lines[i].second);
}

void CharacterFrame::UpdateRune() {
  const Root& root = *Root::Instance();
  const std::vector<int>& worn = root.UserData->DragonSwordRuneList;
  // The list and the buttons may differ in length; just the slots that both have are drawn.
  for (std::size_t slot = 0; slot < std::min(worn.size(), runeButtons.size()); ++slot) {
    if (worn[slot] == -1) {
      ShowEmpty(*runeButtons[slot], *runeImg.at(slot));
    } else if (worn[slot] >= FirstFusionRune) {
      if (const auto* row = root.GameData->GetTableDataByID<FusionRuneData>(worn[slot]))
        ShowFilled(*runeButtons[slot], *runeImg.at(slot), row->Icon, HighestRuneGrade);
    } else if (const auto* row = root.GameData->GetTableDataByID<DragonSwordRuneData>(worn[slot])) {
      ShowFilled(*runeButtons[slot], *runeImg.at(slot), row->Icon, row->Grade);
    }
  }
}

void CharacterFrame::UpdateRelic() {
  const Root& root = *Root::Instance();
  const std::vector<int>& worn = root.UserData->DragonRelicList;
  for (std::size_t slot = 0; slot < std::min(worn.size(), relicButtons.size()); ++slot) {
    if (worn[slot] == -1)
      ShowEmpty(*relicButtons[slot], *relicImg.at(slot));
    else if (const auto* row = root.GameData->GetTableDataByID<DragonRelicData>(worn[slot]))
      ShowFilled(*relicButtons[slot], *relicImg.at(slot), row->Icon, row->Grade);
  }
}

}  // namespace kestrune
