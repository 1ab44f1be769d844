#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/growth/dragons/DragonAbilityFrame.h"
#include "game/growth/dragons/DragonAbilityInfo.h"
#include "game/growth/dragons/DragonEquipPopup.h"
#include "game/growth/dragons/DragonFrame.h"
#include "game/growth/dragons/DragonInfo.h"
#include "game/growth/dragons/DragonItem.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/dragons/DragonTraining.h"
#include "game/growth/dragons/SpecialDragonEquipPopup.h"
#include "game/growth/hero/CharacterFrame.h"
#include "game/growth/hero/ClassTreePopup.h"
#include "game/growth/hero/ClassUpPopup.h"
#include "game/growth/hero/CustomizePopup.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/growth/hero/HeroStatPopup.h"
#include "game/growth/hero/HeroTraining.h"
#include "game/growth/hero/PromotionInfo.h"
#include "game/growth/hero/PromotionPopup.h"
#include "game/growth/hero/classes/ClassUpItem.h"
#include "game/growth/hero/costumes/CustomEquipPopup.h"
#include "game/growth/hero/costumes/CustomizeItem.h"
#include "game/growth/hero/promotion/PromotionBonusPopup.h"
#include "game/growth/hero/promotion/PromotionCondItem.h"
#include "game/growth/hero/promotion/PromotionUpgradePopup.h"
#include "game/growth/sword/DragonSwordInfo.h"
#include "game/growth/sword/DragonSwordItem.h"
#include "game/growth/sword/SpecialDragonSwordEquipPopup.h"
#include "game/growth/training/TrainingRow.h"
#include "game/hud/HUD.h"
#include "game/rules/TimeManager.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/RewardWindow.h"
#include "harness/AllWindows.h"
#include "harness/RunningGame.h"
#include "server/seed/Hero.h"
#include "tours/Finger.h"
#include "tours/Tour.h"

namespace kestrune {

namespace {

// The main screen of a player who has come so far.
Routine StartAt(int progress) {
  const Ref<Root> root = RunningGame::Start();
  if (progress > 0) GrowHero(*root, progress, 0);
  root->HUD->Initialize();
  root->HUD->ActivateStageContent(true);
  AllWindows::Make();
  co_await Until{AllWindows::AreMade};
  ContentUI::Instance().object->Show();
}

Routine LookAfter(Tour& tour, std::string name, float seconds = 0.5f) {
  co_await RealSeconds{seconds};
  tour.Picture(name);
}

Routine TapAndLook(Tour& tour, Ref<Button> button, std::string name) {
  co_await Finger::Tap(button->object);
  co_await LookAfter(tour, name);
}

template <class T>
void Set(T& field, std::type_identity_t<T> value) {
  SaveManager::SetValue(field, value, UserData::DataType::Property);
}

// Gives all points but one for free, and buys the last one.
void CapTraining(TrainingPanel& training, std::span<int> points, UserData::DataType topic) {
  std::ranges::fill(points, training.RowOf(training.CurrentLevel()).MaxLevel);
  SaveManager::SetValue(points[0], points[0] - 1, topic);
  training.Items[0]->LevelUpBtn->Press();
}

}  // namespace

WALK(HeroWindowEarly) {
  co_await StartAt(0);
  Root& root = *Root::Instance();
  root.AddTrainingCoin(30);
  ContentUI& windows = ContentUI::Instance();
  windows.ActivateHero();
  HeroPopup& window = *windows.HeroPopup;
  co_await LookAfter(tour, "first opening");
  co_await TapAndLook(tour, window.CharacterFrame->HeroTraining->Items[0]->LevelUpBtn, "a point of attack");

  Set(root.UserData->Tutorial, Tutorial::UpgradeClass);
  Set(root.UserData->HeroClass, HeroClass::Adventurer);
  Set(root.UserData->PlayerLevel, 30);
  windows.ActivateHero();
  co_await RealSeconds{2};
  co_await TapAndLook(tour, window.CategoryBtns[HeroPopup::PromotionTab], "two classes ahead");
  co_await TapAndLook(tour, window.PromotionInfo->ClassUpBtn, "the choice");
  ClassUpPopup& classUp = *windows.ClassUpPopup;
  co_await TapAndLook(tour, classUp.ClassUpItems[1]->Button, "a wizard");
  co_await TapAndLook(tour, classUp.ClassChangeBtn, "the question");
  co_await Finger::Tap(classUp.ClassChangeNoticeBtn->object);
  co_await LookAfter(tour, "the change", 3.6f);
  co_await LookAfter(tour, "changed", 2);
}

WALK(HeroWindowLate) {
  co_await StartAt(250);
  Root& root = *Root::Instance();
  root.AddTrainingCoin(9'000'000);
  root.AddAccelerateTicket(3);
  ContentUI& windows = ContentUI::Instance();
  windows.ActivateHero();
  HeroPopup& window = *windows.HeroPopup;
  co_await LookAfter(tour, "character");
  co_await Finger::Tap(window.CharacterStatBtn->object);
  co_await Until{[&] { return IsOpen(windows.HeroStatPopup); }};
  co_await LookAfter(tour, "stats");
  windows.HeroStatPopup->CloseBtn->Press();
  CapTraining(*window.CharacterFrame->HeroTraining, root.UserData->TrainingStat, UserData::DataType::Property);
  co_await LookAfter(tour, "the wait", 3);

  CustomizePopup& wardrobe = *window.CustomizeFrame;
  co_await TapAndLook(tour, window.CategoryBtns[HeroPopup::CostumeTab], "costumes");
  co_await Finger::Tap(wardrobe.CategoryBtn[2]->object);
  co_await TapAndLook(tour, wardrobe.CustomizeItems[4]->button, "a haircut");
  co_await TapAndLook(tour, wardrobe.EquipPopup->EquipBtn, "tried on");
  co_await TapAndLook(tour, wardrobe.CategoryBtn[6], "sets");

  PromotionPopup& ranks = *window.PromotionFrame;
  Set(root.UserData->Promotion, 0);
  co_await TapAndLook(tour, window.CategoryBtns[HeroPopup::PromotionTab], "promotion");
  co_await TapAndLook(tour, ranks.StatBonusBtn, "the rank's bonus");
  ranks.BonusPopup->CloseBtn->Press();
  for (const auto& mission : ranks.PromotionCondItems) mission->Button->Press();
  root.HUD->RewardWindow->OnBackButtonPressed();
  co_await LookAfter(tour, "claimed", 2);
  ranks.PromoBtn->Press();
  co_await LookAfter(tour, "promoted");
  Set(root.UserData->Promotion, 9);
  Set(root.UserData->HeroClass, HeroClass::Crusader);
  window.CategoryBtns[HeroPopup::PromotionTab]->Press();
  co_await LookAfter(tour, "at the top");
  window.PromotionInfo->ClassTreeBtn->Press();
  co_await Until{[&] { return IsOpen(windows.object->GetInChildren<ClassTreePopup>()); }};
  co_await LookAfter(tour, "the tree", 0.1f);
  co_await LookAfter(tour, "the tree's end");
}

WALK(DragonsEarly) {
  co_await StartAt(0);
  Root& root = *Root::Instance();
  Set(root.UserData->Tutorial, Tutorial::Pet);
  root.AddDragonFruit(40);
  ContentUI::Instance().ActivateDragon(DragonPopup::DragonTab);
  DragonPopup& window = *ContentUI::Instance().DragonPopup;
  co_await LookAfter(tour, "first opening");
  co_await TapAndLook(tour, window.DragonFrame->LevelUpDirectBtn, "fed");
  co_await RealSeconds{2};
  co_await TapAndLook(tour, window.DragonInfo->DragonItems[1]->Button, "a locked dragon");
  window.DragonEquipPopup->CloseBtn->Press();
  co_await TapAndLook(tour, window.SpecialDragonBtn, "event dragons");
}

WALK(DragonsLate) {
  co_await StartAt(250);
  Root& root = *Root::Instance();
  root.AddDragonPie(9'000'000);
  root.AddDragonSkin(90'000);
  Set(root.UserData->HasEventDragon[0], 1);
  ContentUI::Instance().ActivateDragon(DragonPopup::DragonTab);
  DragonPopup& window = *ContentUI::Instance().DragonPopup;
  co_await LookAfter(tour, "dragons");
  window.DragonInfo->DragonItems[2]->Button->Press();
  co_await LookAfter(tour, "another dragon");
  window.DragonEquipPopup->EquipBtn->Press();
  window.DragonEquipPopup->CloseBtn->Press();
  Set(root.UserData->DragonList[1].DragonTrainingLevel, 6);
  SaveManager::AddChangedDataType(UserData::DataType::Dragon);
  co_await RealSeconds{3};
  co_await TapAndLook(tour, window.CategoryBtns[DragonPopup::AbilityTab], "training");
  CapTraining(*window.DragonAbilityFrame->DragonTraining, root.UserData->DragonList[1].DragonTrainingStat,
              UserData::DataType::Dragon);
  co_await RealSeconds{3};
  co_await TapAndLook(tour, window.DragonAbilityInfo->StatSizeUpBtn, "the wait, and all stats");

  DragonSwordInfo& sword = *window.DragonSwordInfo;
  co_await TapAndLook(tour, window.CategoryBtns[DragonPopup::SwordTab], "sword");
  co_await TapAndLook(tour, sword.StatButtons[1], "a stat");
  sword.ReSetSelect();
  for (const auto& stat : sword.StatButtons) {
    stat->Press();
    sword.StatUpgradeBtn->Press();
  }
  co_await LookAfter(tour, "the sword's wait", 5);
  window.ActivateDragonSwordEquipPopup(1);
  co_await LookAfter(tour, "a sword");
  window.DragonSwordEquipPopup->CloseBtn->Press();

  const auto eventSword =
      Template::Find("Dragon/SpecialDragonSwordEquipPopup")->Make<SpecialDragonSwordEquipPopup>(window.object);
  eventSword->Open();
  eventSword->Initialize(0);
  co_await LookAfter(tour, "an event sword");
}

}  // namespace kestrune
