#include "game/gacha/SummonPopup.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/ContentOpenLevel.h"
#include "game/gacha/GachaInfoPopup.h"
#include "game/gacha/GachaPopup.h"
#include "game/gacha/SummonCategory.h"
#include "game/shop/StorePopup.h"
#include "game/shop/store/SummonPackStore.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/Shortcuts.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(SummonPopup);

namespace {

bool IsLocked(int category) {
  const UserData& user = *Root::Instance()->UserData;
  if (category == SummonCategory::Relic) return user.PlayerLevel < ContentOpenLevel::DragonRelic;
  return user.Tutorial <= Tutorial::HeroSkill;
}

}  // namespace

void SummonPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  BindUIEventListener();
  CheckCategoryLocked();
  ChangeDia(Root::Instance()->UserData->Dia);
  ChooseCategory(SummonCategory::Coworker);
  DeactivateGachaInfo();
}

void SummonPopup::BindButtons() {
  SummonWindow::BindButtons();
  for (int i = 0; i < SummonCategory::Count; ++i)
    CategoryBtn.at(i)->OnClick.Add(this, [this, i] { ChooseCategory(i); });
  BuyCompletelyToggle->OnChange.Add(this, [this](bool on) { contentUI->GachaPopup->IsBuyCompletely(on); });
  GachaInfo->OnClick.Add(this, [this] { ActivateGachaInfo(categoryIdx); });
  PackageShopBtn->OnClick.Add(this, &SummonPopup::OpenPackageShop);
  Root::Instance()->OnOpenContent.Add(this, &SummonPopup::CheckCategoryLocked);
}

void SummonPopup::CheckCategoryLocked() {
  for (int i = 0; i < SummonCategory::Count; ++i) {
    CategoryLocked.at(i)->SetShown(IsLocked(i));
    ChangeTicket(i, SummonCategory::At(i).Tickets());
  }
}

void SummonPopup::ChangeTicket(int category, int ticket) {
  SummonWindow::ChangeTicket(category, ticket);
  CategoryDot.at(category)->SetShown(ticket >= Price1 && !IsLocked(category));
}

void SummonPopup::ChooseCategory(int category) {
  if (IsLocked(category))
    return Toast(category == SummonCategory::Relic ? Localized(Texts::OpensAtLevel, ContentOpenLevel::DragonRelic)
                                                   : Localized(Texts::NotOpenYet));
  for (int i = 0; i < SummonCategory::Count; ++i)
    CategoryBtn.at(i)->Image()->Sprite = Sprite::Find(i == category ? "ui_cha_blue_btn" : "ui_cha_gray_btn");
  UpdateCategory(category);
  ShowCategoryAnim();
  SetExp();
}

void SummonPopup::ShowCategoryAnim() {
  Skeleton& figure = *SkeletonGraphics.at(categoryIdx);
  figure.Clear();
  figure.ToRest();
  figure.Set(FormatText("on{0}", categoryIdx + 1));
  figure.Queue(FormatText("idle{0}", categoryIdx + 1), true);
}

void SummonPopup::SetExp() {
  const SummonProgress progress = Shown().Progress();
  SetLevelText(*Level, progress.Level);
  Shown().ShowExp(progress, *Exp, *ExpGauge, "Max");
}

void SummonPopup::ActivateGachaInfo(int idx) {
  GachaInfoPopup->object->Show();
  GachaInfoPopup->Initialize(this, idx);
}

void SummonPopup::DeactivateGachaInfo() {
  GachaInfoPopup->object->Hide();
}

void SummonPopup::OpenPackageShop() {
  Close();
  ShownContentUI().ActivateStore({});
  contentUI->StorePopup->object->GetInChildren<SummonPackStore>()->ScrollTo(categoryIdx);
}

void SummonPopup::Close() {
  contentUI->DeactivateSummonPopup();
}

}  // namespace kestrune
