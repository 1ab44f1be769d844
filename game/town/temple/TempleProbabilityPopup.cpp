/*
 * Shows the chances of the card grades for one temple level at a time. It opens at the temple's
 * own level, and the two buttons step from currLevel to its neighbours through
 * UpdateGachaProbability.
 */
#include "game/town/temple/TempleProbabilityPopup.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/TempleLevelData.h"
#include "game/gacha/GachaProbabilityItem.h"
#include "game/state/UserData.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(TempleProbabilityPopup);

namespace {

// The names of the grades must follow one another in the text table: grade 0 is 3519, grade 2 is
// 3521.
constexpr int FirstGradeText = 3519;

}  // namespace

void TempleProbabilityPopup::Initialize() {
  Open();
  BindUIEventListener();
  UpdateGachaProbability(Root::Instance()->UserData->TempleLevel);
}

void TempleProbabilityPopup::BindButtons() {
  PrevBtn->OnClick.Add(this, [this] { UpdateGachaProbability(currLevel - 1); });
  NextBtn->OnClick.Add(this, [this] { UpdateGachaProbability(currLevel + 1); });
}

void TempleProbabilityPopup::UpdateGachaProbability(int level) {
  const auto levels = Root::Instance()->GameData->TableDataDic<TempleLevelData>();
  const TempleLevelData* row = levels.Find(level);
  // A level without a row changes nothing, so currLevel keeps matching what is on show.
  if (!row) return;
  currLevel = level;
  SetLevelText(*Level, level);
  const auto weights = row->Weights();
  for (int grade = 0; grade < std::ssize(Items); ++grade)
    Items[grade]->Initialize(LocalizedText(FirstGradeText + grade),
                             GachaProbabilityItem::ChanceText(weights.at(grade)));
  // Levels run from 1 to the number of rows, and the button that would step outside is hidden.
  PrevBtn->object->SetShown(level > 1);
  NextBtn->object->SetShown(level < levels.size());
}

}  // namespace kestrune
