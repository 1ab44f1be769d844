/*
 * Shows details of a companion or a dragon in one panel, with one of the two parts visible at a
 * time. ActivateDragonInfo fills the dragon part from the transformation data and takes the stats
 * from the character row that this data names. ShowDragon is static, so that the offer window can
 * dress its own figures with it too.
 */
#include "game/shop/offers/OfferInfoPopup.h"

#include "engine/base/TextFormat.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/TransformationData.h"
#include "game/data/records/CharacterData.h"
#include "game/growth/StatItem.h"
#include "game/growth/cards/CoworkerInfo.h"
#include "game/growth/dragons/DragonInfo.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(OfferInfoPopup);

void OfferInfoPopup::OnCreate() {
  InfoCloseBtn->OnClick.Add(this, [this] { object->Hide(); });
}

// An unknown index leaves the figure as it was.
void OfferInfoPopup::ShowDragon(Skeleton& figure, int dragonIdx) {
  const auto* dragon = Root::Instance()->TransformationData->GetData(dragonIdx);
  if (!dragon) return;
  figure.SetData(dragon->SkeletonData);
  figure.Set("idle", true);
}

void OfferInfoPopup::ActivateCoworkerInfo() {
  object->Show();
  DragonInfo->Hide();
  CoworkerInfo->Show();
}

void OfferInfoPopup::ActivateDragonInfo(int dragonIdx, bool withBonus) {
  const auto* dragon = Root::Instance()->TransformationData->GetData(dragonIdx);
  // Checked before anything is shown, so an unknown dragon neither opens the panel nor alters what
  // it holds.
  if (!dragon) return;
  object->Show();
  CoworkerInfo->Hide();
  DragonInfo->Show();
  ShowDragon(*DragonAnim_Info, dragonIdx);
  DragonName->SetText(Localized(dragon->NameKey));
  UpdateDragonStat(dragon->CharacterKey);
  BonusStat->SetShown(withBonus);
  NoStat->SetShown(!withBonus);
  BonusStatName->SetText(Localized(dragon->StatKey));
  BonusStatValue->SetText(NumberText(dragon->StatValue) + "%");
}

void OfferInfoPopup::UpdateDragonStat(int characterKey) {
  const Root& root = *Root::Instance();
  const auto* row = root.GameData->GetTableDataByID<CharacterData>(characterKey);
  if (!row) return;
  int item = 0;
  // A dragon of level n has had n - 1 gains, so the two passes give the present level and the
  // next. With ATK 100, ATKMOD 10 and level 3 the attack reads 120, then 130. Three stats in each
  // pass fill StatItems 0 to 5 in turn, and at() throws if there are fewer than six.
  for (const int gains : {root.UserData->DragonLevel - 1, root.UserData->DragonLevel})
    for (const double stat :
         {row->ATK + row->ATKMOD * gains, row->HP + row->HPMOD * gains, row->DEF + row->DEFMOD * gains})
      StatItems.at(item++)->CurrStat->SetText(NumberText(std::trunc(stat)));
}

}  // namespace kestrune
