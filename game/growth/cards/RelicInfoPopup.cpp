#include "game/growth/cards/RelicInfoPopup.h"

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/GameData.h"
#include "game/data/records/DragonRelicData.h"
#include "game/growth/cards/CardCollection.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(RelicInfoPopup);

void RelicInfoPopup::ShowFacts(int id, int level) {
  const auto* row = Root::Instance()->GameData->GetTableDataByID<DragonRelicData>(id);
  if (!row) return;
  const float stat = row->StatValue + row->StatMOD * float(level - 1);
  RelicName->SetText(LocalizedText(row->NameKey));
  SetLevelText(*RelicLevel, level);
  RelicGrade->SetText(CardGradeName(row->Grade));
  RelicBG->Sprite = CardCollection(CardKind::Relic).Frame(row->Grade);
  RelicIcon->Sprite = Sprite::Find(row->Icon);
  RelicDescr->SetText(Localized(row->DescrKey, stat));
  StatText->SetText(Localized(row->StatKey, stat));
  BonusStatText->SetText(Localized(Texts::HeroBonus, row->PassiveStat + row->PassiveStatMOD * float(level)));
}

}  // namespace kestrune
