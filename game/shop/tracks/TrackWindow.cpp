/*
 * Switches between the pages of several tracks. PassList, PassButtons and PassDot run in parallel,
 * so one index names a tab's page, button and dot. Select shows one page and initializes only that
 * one, while CheckDots covers the hidden pages too.
 */
#include "game/shop/tracks/TrackWindow.h"

#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/shop/tracks/RewardTrack.h"
#include "game/shop/tracks/TrackPage.h"
#include "game/ui/ContentUI.h"
#include "game/ui/TabRow.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(TrackWindow);

void TrackWindow::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  CheckDots();
  BindUIEventListener();
  Select(0);
}

void TrackWindow::BindButtons() {
  ShareRowByText(PassButtons);
  for (int tab = 0; tab < std::ssize(PassButtons); ++tab)
    PassButtons[tab]->OnClick.Add(this, [this, tab] { Select(tab); });
}

void TrackWindow::Select(int tab) {
  SelectedPass = tab;
  for (int i = 0; i < std::ssize(PassList); ++i) {
    PassList[i]->object->SetShown(i == tab);
    SetButtonSprite(*PassButtons.at(i), i == tab ? "ui_popup_btn_tap_select" : "ui_popup_btn_tap_unselect");
  }
  RefreshPage();
}

void TrackWindow::RefreshPage() {
  // Runs on each selection, so changes made while the page was hidden show up.
  PassList.at(SelectedPass)->Initialize();
}

void TrackWindow::CheckDots() {
  // CanGetReward points to a method of Root chosen by the page's track, so a dot does not need its
  // page to be initialized.
  for (int i = 0; i < std::ssize(PassList); ++i)
    PassDot.at(i)->SetShown((Root::Instance()->*PassList[i]->Track().CanGetReward)());
}

}  // namespace kestrune
