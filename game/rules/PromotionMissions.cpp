#include "game/rules/PromotionMissions.h"

#include <algorithm>

#include "game/app/Root.h"
#include "game/data/records/PromotionData.h"
#include "game/state/UserData.h"

namespace kestrune {

bool IsMissionMet(const PromotionData& rank, int mission) {
  if (mission >= rank.Conditions.size() || mission >= rank.ConditionDest.size()) return false;
  const UserData& user = *Root::Instance()->UserData;
  const PromoCondition kind = rank.Conditions[mission];
  const int goal = rank.ConditionDest[mission];
  switch (kind) {
    case PromoCondition::TrainingLevel: return user.TrainingLevel >= goal;
    case PromoCondition::Stage: return user.CurrentStage * 10 + user.CurrentSection >= goal;
    case PromoCondition::BoxLevel: return user.BoxLevel >= goal;
    case PromoCondition::ChaLevel: return user.PlayerLevel >= goal;
    // The level that is saved is the one to be fought next.
    case PromoCondition::DungeonLevel1:
    case PromoCondition::DungeonLevel2:
    case PromoCondition::DungeonLevel3:
    case PromoCondition::DungeonLevel4:
    case PromoCondition::DungeonLevel5:
      return user.DungeonLevel.at(int(kind) - int(PromoCondition::DungeonLevel1)) > goal;
    case PromoCondition::DragonSwordLevel: return user.DragonSwordLevel >= goal;
    case PromoCondition::DragonTrainingLevel:
      return std::ranges::any_of(
          user.DragonList, [goal](int level) { return level >= goal; }, &Dragon::DragonTrainingLevel);
    case PromoCondition::DragonLevel: return user.DragonLevel >= goal;
  }
  return false;
}

}  // namespace kestrune
