#include "benches/Bench.h"
#include "engine/scene/World.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/state/UserData.h"
#include "harness/RunningGame.h"
#include "server/seed/Hero.h"

namespace kestrune {
namespace {

BENCH(Grants) {
  World world;
  const Ref<Root> root = RunningGame::Start();
  GrowHero(*root, 250, 0);
  // A full bag with nothing better in it, and nothing else to do: the hero's dot has to look at all of it.
  UserData& user = *root->UserData;
  while (root->GetEquipmentsExceptSlot().size() < 199) root->AddEquipment(0)->ATKStat = -1e9;
  user.Gold = user.TrainingCoin = user.AccelerateTicket = user.ItemBox = user.EquipmentDia = 0;
  user.BoxLevelUpTime = "9999999999";
  user.PromoMissionCleared.assign(3, true);
  user.ContNewDic.clear();
  user.CustomNewDic.clear();
  user.JewelDict.clear();
  for (auto& [id, card] : user.HeroSkillDic) card.Exp = 0;
  for (auto& [id, card] : user.CoworkerDic) card.Exp = 0;
  user.Tutorial = Tutorial::EquipmentSlot;
  root->HUD->Initialize();
  root->HUD->ActivateStageContent(true);

  const auto frameWith = [&](int coins) {
    return [&world, root, coins] {
      for (int i = 0; i < coins; ++i) root->AddGold(10, Contents::GET_FIELD);
      world.Step(1 / 60.0f);
    };
  };
  Bench::Compare("a frame with 100 gold pick-ups, against one with one", {frameWith(100)}, {frameWith(1)}, 4.6);
}

}  // namespace
}  // namespace kestrune
