/*
 * Fills one row of the training panel with the icon, name and value of a stat. Which stat it is
 * comes from the current dragon's table at the given level, under this row's idx.
 */
#include "game/growth/dragons/DragonTrainingItem.h"

#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/DragonTrainingData.h"
#include "game/growth/StatTexts.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(DragonTrainingItem);

namespace {

// Both in the order of DragonTrainingStat.
constexpr int FirstStatText = 6530;
// The length of this list is also the limit for valid stats in UpdateStat.
constexpr std::string_view Icons[] = {"icon_cha_stat_atk", "icon_cha_stat_hp",     "icon_cha_stat_def",
                                      "icon_stat_cri",     "icon_stat_cridmg",     "icon_stat_accuracy",
                                      "icon_stat_evasion", "icon_stat_respawntime"};

}  // namespace

void DragonTrainingItem::UpdateStat(int trainingLevel, int points) {
  const Root& root = *Root::Instance();
  const auto* row = root.GameData->DragonTrainingDataDic(root.UserData->CurrDragonIdx).Find(trainingLevel);
  // As an unsigned number a negative stat becomes huge, so one comparison catches both ends of the
  // range.
  if (!row || std::size_t(row->Stats[idx]) >= std::size(Icons)) {
    Icon->Sprite = nullptr;
    Title->SetText("NULL");
    Stat->SetText("0");
    return;
  }
  const DragonTrainingStat kind = row->Stats[idx];
  // A step of 0.5 and 30 points give 15.
  const float value = row->StatMods[idx] * float(points);
  Icon->Sprite = Sprite::Find(Icons[int(kind)]);
  Title->SetText(LocalizedText(FirstStatText + int(kind)));
  // The stats from CRI on are percentages, those before it plain numbers.
  Stat->SetText(kind >= DragonTrainingStat::CRI ? PercentText(value) : NumberText(value));
}

}  // namespace kestrune
