#include "game/gacha/GachaPopup.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Toggle.h"
#include "game/app/Root.h"
#include "game/app/pools/PersistentPool.h"
#include "game/gacha/GachaItem.h"
#include "game/gacha/GachaNewItem.h"
#include "game/gacha/StopButton.h"
#include "game/gacha/SummonCategory.h"
#include "game/gacha/SummonPopup.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(GachaPopup);

void GachaPopup::Initialize(Ref<ContentUI> content, int gacha) {
  contentUI = content;
  const Root& root = *Root::Instance();
  UpdateCategory(gacha);
  ChangeDia(root.UserData->Dia);
  ShowLevel(Shown().Progress());

  // In a tutorial the toggles of this window are off and locked. The saved skip choice stays as it is.
  if (root.IsOnTutorial) {
    isSkipAnim = false;
    SkipAnimToggle->SetOnSilently(false);
    IsBuyCompletely(false);
  }
  SkipAnimToggle->Interactable = BuyCompletelyToggle->Interactable = !root.IsOnTutorial;
  BindUIEventListener();
  LevelUpFx->object->Hide();
}

void GachaPopup::BindButtons() {
  SummonWindow::BindButtons();
  SkipAnimToggle->OnChange.Add(this, [this](bool) { contentUI->SummonPopup->LoadSkipChoice(); });
  BuyCompletelyToggle->OnChange.Add(this, [this](bool on) {
    IsBuyCompletely(on);
    // The press hides the stop button, with the delay that protects what lies below it.
    if (!on && DisableBuyCompleteBtn->object->IsShown()) DisableBuyCompleteBtn->Press();
  });
  DisableBuyCompleteBtn->OnClick.Add(this, [this] {
    IsBuyCompletely(false);
    LetPricesBeRead();
  });
  DisableBuyCompleteBtn->Get<StopButton>()->OnGone.Add(this, [] { LetPricesBeRead(); });
  GachaNewItem->Button->OnClick.Add(this, [] { LetPricesBeRead(); });
}

void GachaPopup::IsBuyCompletely(bool on) {
  isBuyCompletely = on;
  BuyCompletelyToggle->SetOnSilently(on);
  ContentUI::Instance().SummonPopup->BuyCompletelyToggle->SetOnSilently(on);
}

bool& GachaPopup::IsTutorialTicket() {
  if (categoryIdx == SummonCategory::Skill) return IsTutorialSkillTicket;
  return categoryIdx == SummonCategory::Coworker ? IsTutorialCoworkerTicket : IsTutorialRelicTicket;
}

void GachaPopup::ClearItemList() {
  for (const Ref<GachaItem>& cell : std::exchange(itemList, {})) PersistentPool::Instance()->Restore(cell->object);
}

void GachaPopup::OnHide() {
  GachaNewItem->DeactivateAnim();
}

void GachaPopup::Close() {
  contentUI->DeactivateGacha();
  ClearItemList();
}

}  // namespace kestrune
