#include "game/net/requests/StatData.h"

#include "engine/base/Numbers.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/TransformationData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/DragonRelicData.h"
#include "game/data/records/DragonTrainingData.h"
#include "game/state/UserData.h"

namespace kestrune {

StatData StatData::OfHero() {
  const Root& root = *Root::Instance();
  return {.MaxAtkPower = root.GetHeroAtk(),
          .EntireHP = double(ToInt(root.GetHeroHP())),
          .DEF = root.GetHeroDEF(),
          .CRI = float(root.GetHeroCRI()),
          .CRIDmg = float(root.GetHeroCriDmg()),
          .Accuracy = float(root.GetHeroAccuracy()),
          .Avoidance = float(root.GetHeroAvoidance()),
          .MoveSpeed = float(root.GetHeroMoveSpeed()),
          .SkillDmg = float(root.GetHeroBonusSkillDmg())};
}

StatData StatData::OfDragon(int dragon) {
  const Root& root = *Root::Instance();
  const auto* kind = dragon < 0 ? nullptr : root.TransformationData->GetData(dragon);
  const auto* row = kind ? root.GameData->GetTableDataByID<CharacterData>(kind->CharacterKey) : nullptr;
  if (!row) return {};

  const int levels = root.UserData->DragonLevel - 1;
  // The fight uses the current dragon's training for every dragon.
  const auto trained = [&](DragonTrainingStat stat) { return root.GetTrainedDragonStat(stat, -1); };
  const auto relics = [&](RelicType type) { return root.GetDragonStatPercentFromRelic(type); };
  const auto factor = [&](RelicType type) { return 1 + relics(type) * 0.01f; };
  using Trained = DragonTrainingStat;
  return {.MaxAtkPower = (row->ATK + row->ATKMOD * levels + trained(Trained::ATK)) * factor(RelicType::ATK),
          .EntireHP = (double(ToInt(row->HP + row->HPMOD * levels)) + trained(Trained::HP)) * factor(RelicType::HP),
          .DEF = (row->DEF + row->DEFMOD * levels + trained(Trained::DEF)) * factor(RelicType::DEF),
          .CRI = row->CRI + row->CRIMOD * float(levels) + trained(Trained::CRI) + relics(RelicType::CRI),
          .Accuracy = row->Accuracy + trained(Trained::Accuracy) + relics(RelicType::Accuracy),
          .Avoidance = row->Avoidance + trained(Trained::Evasion) + relics(RelicType::Evasion),
          .MoveSpeed = row->MoveSpeed};
}

}  // namespace kestrune
