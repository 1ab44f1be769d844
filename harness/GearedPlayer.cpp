#include "harness/GearedPlayer.h"

#include "engine/base/Random.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/DragonSwordRuneData.h"
#include "game/data/records/EquipmentData.h"
#include "game/data/records/JewelData.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "harness/AllWindows.h"
#include "server/seed/Hero.h"

namespace kestrune {

void GearedPlayer::Grow() {
  Root& root = *Root::Instance();
  UserData& user = *root.UserData;
  const GameData& tables = *root.GameData;
  GrowHero(root, 250, 0);
  user.Tutorial = Tutorial::EquipmentSlot;
  user.DragonSwordLevel = 12;
  user.EquipmentDia = user.DragonTear = 50000;
  user.AutoCreateOpt = false;
  for (EquipmentSlotData& slot : user.EquipmentSlotDatas) slot.LV = 20 + 2 * slot.ID;
  while (!root.IsInvenEquipmentFull()) root.AddEquipment(Random::Range(0, tables.TableDataDic<EquipmentData>().size()));
  user.JewelDict.clear();
  user.DragonSwordRuneDict.clear();
  for (int i = 0; i < 300; ++i) {
    root.AddJewel(i % tables.TableDataDic<JewelData>().size());
    root.AddDragonSwordRune(i % tables.TableDataDic<DragonSwordRuneData>().size());
  }
}

const EquipmentData* GearedPlayer::FinePiece() {
  return Root::Instance()->GameData->GetTableDataByID<EquipmentData>(24);
}

void GearedPlayer::SeedNextRoll(int min, int end, int value) {
  std::uint64_t seed = 0;
  do Random::Seed(++seed);
  while (Random::Range(min, end) != value);
  Random::Seed(seed);
}

Routine GearedPlayer::MakeWindows() {
  ContentUI& content = ContentUI::Instance();
  content.CreateMainWindows();
  co_await Until{AllWindows::AreMade};
}

EquipmentFrame& GearedPlayer::OpenEquipment() {
  ContentUI& content = ContentUI::Instance();
  content.object->Show();
  content.ActivateHero();
  PressTab(content.HeroPopup->CategoryBtns, HeroPopup::EquipmentTab);
  return *content.HeroPopup->EquipmentFrame;
}

DragonSwordRuneFrame& GearedPlayer::OpenRunes() {
  ContentUI& content = ContentUI::Instance();
  content.object->Show();
  content.ActivateDragon(DragonPopup::RuneTab);
  return *content.DragonPopup->DragonSwordRuneFrame;
}

}  // namespace kestrune
