#pragma once

#include "game/app/Localized.h"
#include "game/data/records/CoworkerData.h"
#include "game/ui/information/InformationCard.h"

namespace kestrune {

// Shows a companion at the level that the player's own one has, or at level 1 if there is none.
class CoworkerInformation : public InformationCard {
  CONTENT(CoworkerInformation);

 public:
  FIELD(Ref<class Label>, CoworkerTitle);
  FIELD(Ref<class Label>, CoworkerLevel);
  FIELD(Ref<class Label>, CoworkerGrade);
  FIELD(Ref<class Label>, CoworkerDesc);
  FIELD(Ref<class Label>, CoworkerDamage);
  FIELD(Ref<class Label>, CoworkerAttackDelay);
  FIELD(Ref<class Label>, CoworkerCri);
  FIELD(Ref<class Label>, BuffStat);
  FIELD(Ref<class Label>, BuffValue);
  FIELD(Ref<class Label>, BuffCoolDown);
  FIELD(Ref<class Label>, BuffDuration);
  FIELD(Ref<class Label>, EquipStat);
  FIELD(Ref<class Label>, EquipStatValue);
  FIELD(Ref<class Label>, BonusStatText);
  FIELD(Ref<class Skeleton>, Anim);
  FIELD(Ref<class Image>, GradeBG);

  int coworkerId = 0;

  bool Initialize(int id);
  bool SetInfo(int id);
  // The buff and the equip stat, into any view that has these six labels.
  template <class View>
  static void ShowBonuses(const CoworkerData& row, View& view) {
    view.BuffStat->SetText(Localized(row.BuffKey));
    view.BuffValue->SetText(FormatText(row.BuffValue > 0 ? "+{0}%" : "{0}%", row.BuffValue));
    view.BuffDuration->SetText(FormatText("{0}s", row.BuffDuration));
    view.BuffCoolDown->SetText(CoolDownText(row.BuffCoolDown));
    view.EquipStat->SetText(Localized(row.StatKey));
    view.EquipStatValue->SetText(FormatText("{0}%", row.StatValue));
  }
  // 1m 30s, 2m.
  static std::string CoolDownText(float coolDown);
};

}  // namespace kestrune
