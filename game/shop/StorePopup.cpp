#include "game/shop/StorePopup.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/StoreData.h"
#include "game/gacha/boxes/JewelStore.h"
#include "game/gacha/boxes/RuneStore.h"
#include "game/rules/Opening.h"
#include "game/rules/PlayerFacts.h"
#include "game/shop/costumes/CustomStore.h"
#include "game/shop/costumes/CustomTicketPackList.h"
#include "game/shop/store/EventPackageListPopup.h"
#include "game/shop/store/EventPackageStore.h"
#include "game/shop/store/PackageStore.h"
#include "game/shop/store/RubyItem.h"
#include "game/shop/store/StoreItem.h"
#include "game/shop/store/SummonPackStore.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Countdown.h"
#include "game/ui/Messages.h"
#include "game/ui/PopupManager.h"

namespace kestrune {

REGISTER(StorePopup);

namespace {

constexpr Tutorial JewelStep = Tutorial::EquipmentSlot, RuneStep = Tutorial::DragonSwordRune,
                   CostumeStep = Tutorial::Costume;

const UserData& User() {
  return *Root::Instance()->UserData;
}

// True when the category is open.
bool CheckLock(Tutorial step, Button& lock, Object& unlocked) {
  const bool isOpen = User().Tutorial >= step;
  lock.object->SetShown(!isOpen);
  unlocked.SetShown(isOpen);
  return isOpen;
}

}  // namespace

void StorePopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  EventPackageListPopup->Dismiss();
  Scroll->SetVerticalPosition(1);
  ChangeDia(User().Dia);
  ChangeTear(User().DragonTear);
  ChangeCostumeTicket(User().CostumeTicket);
  BindUIEventListener();
  Select(SummonPacks);
  CheckDots();
}

void StorePopup::CheckDots() {
  CheckJewelDot();
  CheckRuneDot();
  CheckCostumeFreeDot();
  CheckEventPackFreeDot();
  CheckPackFreeDot();
  CheckGachaDot();
}

void StorePopup::BindButtons() {
  for (int tab = 0; tab < std::ssize(CategoryBtn); ++tab)
    CategoryBtn[tab]->OnClick.Add(this, [this, tab] { Select(tab); });
  JewelLockBtn->OnClick.Add(this, [] { Toast(Opening{JewelStep}.Message()); });
  RuneLockBtn->OnClick.Add(this, [] { Toast(Opening{RuneStep}.Message()); });
  CustomLockBtn->OnClick.Add(this, [] { Toast(Opening{CostumeStep}.Message()); });
  Root& root = *Root::Instance();
  root.OnChangeDia.Add(this, &StorePopup::ChangeDia);
  root.OnChangeDragonTear.Add(this, &StorePopup::ChangeTear);
  root.OnChangeCostumeTicket.Add(this, &StorePopup::ChangeCostumeTicket);
  root.OnOpenContent.Add(this, &StorePopup::CheckDots);
}

void StorePopup::PressCategory(int tab) {
  for (const Ref<Button>& lock : {JewelLockBtn, RuneLockBtn, CustomLockBtn})
    if (IsOpen(lock) && lock->object->IsInside(CategoryBtn.at(tab)->object)) return lock->Press();
  PressTab(CategoryBtn, tab);
}

void StorePopup::Select(int tab) {
  DeactivateAllCategory();
  Selected->PlaceUnder(CategoryBtn.at(tab)->object);
  Selected->SetSiblingIndex(0);
  Object& panel = *Category.at(tab);
  panel.Show();
  CustomTicketInfo->SetShown(tab == Costumes);
  DragonTearInfo->SetShown(tab == Runes);
  switch (tab) {
    case SummonPacks: return panel.Get<SummonPackStore>()->Initialize();
    case Costumes: return panel.Get<CustomStore>()->Initialize();
    case Jewels: return panel.Get<JewelStore>()->Initialize();
    case Runes: return panel.Get<RuneStore>()->Initialize();
    case DailyShop: InitializeStoreItems(); return ActivateDailyStoreTimer();
    case RubyPacks: return InitializeRubyItems();
    case Packages: return panel.Get<PackageStore>()->Initialize();
    case EventPackages: return panel.Get<EventPackageStore>()->Initialize();
  }
}

void StorePopup::DeactivateAllCategory() {
  DragonTearInfo->Hide();
  CustomTicketInfo->Hide();
  for (const Ref<Object>& panel : Category) panel->Hide();
}

void StorePopup::InitializeStoreItems() {
  for (int id = 0; id < std::ssize(StoreItems); ++id) StoreItems[id]->Initialize(id);
}

void StorePopup::InitializeRubyItems() {
  for (int id = 0; id < std::ssize(RubyItems); ++id) RubyItems[id]->Initialize(id);
}

void StorePopup::ActivateDailyStoreTimer() {
  DailyStoreTimer->Run(Countdown::NextDailyReset, Countdown::Clock);
}

void StorePopup::ActivateEventPackageListPopup(int index) {
  EventPackageListPopup->object->Show();
  EventPackageListPopup->Initialize(index);
  PopupManager::Instance()->PushPopup(EventPackageListPopup);
}

void StorePopup::RefreshAfterReset() {
  CheckDots();
  if (const auto tab = Category.at(Packages)->Get<PackageStore>(); IsOpen(tab)) tab->InitPackageItems();
  if (const auto tab = Category.at(EventPackages)->Get<EventPackageStore>(); IsOpen(tab)) tab->OfferGift();
  if (const auto tab = Category.at(Jewels)->Get<JewelStore>(); IsOpen(tab)) tab->RefreshAfterReset();
  if (const auto tab = Category.at(Runes)->Get<RuneStore>(); IsOpen(tab)) tab->RefreshAfterReset();
  if (const auto tab = Category.at(Costumes)->Get<CustomStore>(); IsOpen(tab)) {
    tab->CheckCostumeFreeDot();
    if (IsOpen(tab->TicketPackList)) tab->TicketPackList->InitPackItems();
  }
}

// The counters rest while the window is hidden: each opening writes them.
void StorePopup::ChangeDia(std::int64_t dia) {
  if (!object->IsShown()) return;
  Dia->SetText(NumberText(dia));
  const auto isAffordable = [this, dia](const StoreData& row) {
    return row.ID < std::ssize(StoreItems) && dia >= row.Price;
  };
  StoreDot->SetShown(std::ranges::any_of(Root::Instance()->GameData->TableDataDic<StoreData>(), isAffordable));
}

void StorePopup::ChangeTear(int tears) {
  if (!object->IsShown()) return;
  DragonTear->SetText(NumberText(tears));
  CheckRuneDot();
}

void StorePopup::ChangeCostumeTicket(int tickets) {
  if (object->IsShown()) CostumeTicket->SetText(NumberText(tickets));
}

void StorePopup::CheckJewelDot() {
  const bool isOpen = CheckLock(JewelStep, *JewelLockBtn, *JewelCategoryUnlocked);
  JewelDot->SetShown(isOpen && PlayerFacts::CanDrawJewel(User()));
}

void StorePopup::CheckRuneDot() {
  const bool isOpen = CheckLock(RuneStep, *RuneLockBtn, *RuneCategoryUnlocked);
  RuneDot->SetShown(isOpen && PlayerFacts::CanDrawRune(User()));
}

void StorePopup::CheckCostumeFreeDot() {
  const bool isOpen = CheckLock(CostumeStep, *CustomLockBtn, *CustomCategoryUnlocked);
  CostumePackFreeDot->SetShown(isOpen && User().CostumeFree < 1);
}

void StorePopup::CheckEventPackFreeDot() {
  EventPackFreeDot->SetShown(User().EventPackFree < 1);
}

void StorePopup::CheckPackFreeDot() {
  PackFreeDot->SetShown(User().PackFree < 1);
}

void StorePopup::CheckGachaDot() {
  GachaDot->Hide();
}

void StorePopup::OnBackButtonPressed() {
  if (Category.at(Jewels)->Get<JewelStore>()->TakeBackKey() || Category.at(Runes)->Get<RuneStore>()->TakeBackKey())
    return;
  CloseBtn->Press();
}

void StorePopup::Close() {
  EventPackageListPopup->Dismiss();
  contentUI->DeactivateStore();
  BackButtonAction.Run();
}

}  // namespace kestrune
