/*
 * Draws one relic or rune slot as locked, empty or filled. Both Initialize methods look up the id
 * and pass the result to ShowState, which switches the objects and tells whether to go on. Only
 * then do ShowItem and ShowStat fill in the details.
 */
#include "game/growth/dragons/EquipItemInfo.h"

#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/GameData.h"
#include "game/data/records/DragonRelicData.h"
#include "game/data/records/DragonSwordRuneData.h"
#include "game/data/records/FusionRuneData.h"
#include "game/growth/cards/CardCollection.h"
#include "game/growth/runes/RuneRules.h"
#include "game/state/UserData.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(EquipItemInfo);

namespace {

constexpr int RoomForRuneText = 100043, RoomForRelicText = 100044, RuneLockedText = 100049;

}  // namespace

void EquipItemInfo::InitializeRelic(int idx, int id) {
  const Root& root = *Root::Instance();
  const int unlockLevel = RelicSlotLevel(idx);
  const auto* row = root.GameData->GetTableDataByID<DragonRelicData>(id);
  const auto owned = root.UserData->DragonRelicDic.find(id);
  // A relic must be both in the table and in the player's collection, or the slot counts as empty.
  // This also guards the uses of row and owned below.
  if (!ShowState(root.UserData->DragonLevel < unlockLevel, Localized(Texts::ShortLevelLabel, unlockLevel),
                 row && owned != root.UserData->DragonRelicDic.end(), RoomForRelicText))
    return;
  const int level = owned->second.LV;
  ShowItem(row->NameKey, row->Icon, level, false);
  // Level 1 has the plain StatValue: with 2 and a StatMOD of 0.5, level 5 gives 2 + 0.5 * 4 = 4.
  ShowStat(row->Grade, row->EquipInfoKey, row->StatValue + row->StatMOD * float(level - 1));
}

void EquipItemInfo::InitializeRune(int idx, int id) {
  const DragonSwordRuneData* sword = FindSwordRune(id);
  const FusionRuneData* fusion = FindFusionRune(id);
  if (!ShowState(IsRuneSlotLocked(idx), Localized(RuneLockedText) + " " + NumberText(RuneSlotUnlockLevel(idx)),
                 sword || fusion, RoomForRuneText))
    return;
  if (sword) {
    // A sword rune has no level, and the 0 hides the level label.
    ShowItem(sword->NameKey, sword->Icon, 0, false);
    return ShowStat(sword->Grade, sword->EquipInfoKey, sword->StatValue);
  }
  // ShowState let only a found rune through, so fusion is not null here.
  const int level = FusionRuneLevel(id);
  ShowItem(fusion->NameKey, fusion->Icon, level, true);
  for (int stat = 0; stat < 2; ++stat) {
    FusionRuneOptionList.at(stat)->SetText(LocalizedText(fusion->StatKey[stat]));
    FusionRuneStatList.at(stat)->SetText(NumberText(fusion->StatAt(stat, level)) + "%");
  }
}

bool EquipItemInfo::ShowState(bool isLocked, const std::string& lockedText, bool isFilled, int equippableText) {
  Locked->SetShown(isLocked);
  LockedText->SetText(lockedText);
  Unlocked->SetShown(!isLocked);
  Equipped->SetShown(isFilled);
  Unequipped->SetShown(!isFilled);
  EquippableText->SetText(LocalizedText(equippableText));
  // A locked slot gives false even when it holds something, so its contents are not filled in.
  return !isLocked && isFilled;
}

void EquipItemInfo::ShowItem(int nameKey, std::string_view icon, int level, bool isFusionRune) {
  Name->SetText(LocalizedText(nameKey));
  Icon->Sprite = Sprite::Find(icon);
  Level->object->SetShown(level > 0);
  SetLevelText(*Level, level);
  // Set both ways, because the same item may show a fusion rune first and a relic later. Fusion
  // runes skip ShowStat, so their background would otherwise keep an old frame in view.
  BG->Color.a = isFusionRune ? 0 : 1;
  NormalStat->SetShown(!isFusionRune);
  FusionRuneStat->SetShown(isFusionRune);
}

void EquipItemInfo::ShowStat(int grade, int statKey, float value) {
  BG->Sprite = RoundFrame(grade);
  Option->SetText(LocalizedText(statKey));
  OptionValue->SetText(NumberText(value) + "%");
}

}  // namespace kestrune
