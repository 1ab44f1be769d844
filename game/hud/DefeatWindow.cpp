#include "game/hud/DefeatWindow.h"

#include <algorithm>

#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/ui/ContentUI.h"
#include "game/ui/PopupManager.h"
#include "game/ui/Shortcuts.h"

namespace kestrune {

REGISTER(DefeatWindow);

void DefeatWindow::OnCreate() {
  CloseBtn->OnClick.Add(this, [this] { object->Hide(); });
  for (int i = 0; i < std::ssize(MoveButtons); ++i)
    MoveButtons[i]->OnClick.Add(this, [this, i] { MoveToHero(std::min<int>(i, HeroPopup::CoworkerTab)); });
}

void DefeatWindow::Initialize() {
  StopAllRoutines();
  StartRoutine(OpenRoutine());
  PopupManager::Instance()->PushPopup(this);
}

void DefeatWindow::OnHide() {
  if (PopupManager* popups = PopupManager::Instance()) popups->RemovePopup(this);
}

void DefeatWindow::OnBackButtonPressed() {
  if (CloseBtn->Interactable) CloseBtn->Press();
}

Routine DefeatWindow::OpenRoutine() {
  const auto unfold = [](Ref<Object> panel, float seconds) {
    Tween::Scale(panel, 1, seconds).Ease(Ease::OutBack).RealTime();
  };
  CloseBtn->Interactable = false;
  for (const Ref<Object>& panel : {Title, Tip, TipText}) {
    Tween::KillOn(panel);
    panel->SetLocalScale({0, 1, 1});
  }
  unfold(Title, 0.3f);
  co_await RealSeconds{0.2f};
  unfold(Tip, 0.3f);
  co_await RealSeconds{0.2f};
  unfold(TipText, 0.2f);
  CloseBtn->Interactable = true;
}

void DefeatWindow::MoveToHero(int tab) {
  object->Hide();
  ContentUI::Instance().DeactivateDungeon();
  OpenHeroTab(tab);
}

}  // namespace kestrune
