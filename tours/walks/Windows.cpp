/*
 * Opens the game's windows, messages and dialogs over the main screen and pictures them, singly or
 * gathered on sheets. Most walks prepare the HUD directly through one helper, while the walk by
 * finger boots a saved game instead. AddToSheet collects pictures until Sheets is called with a
 * name, so the order of these calls decides which sheet a picture belongs to.
 */
#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/hud/HUD.h"
#include "game/ui/CombatPowerAlert.h"
#include "game/ui/ConnectionLostPopup.h"
#include "game/ui/ContentUI.h"
#include "game/ui/ContentWindow.h"
#include "game/ui/UIPopupWindow.h"
#include "harness/AllWindows.h"
#include "harness/BootedGame.h"
#include "harness/RunningGame.h"
#include "tours/Finger.h"
#include "tours/Tour.h"

namespace kestrune {

namespace {

// Initializes the HUD before turning on its stage content, and returns it so that callers needn't
// look it up again.
Ref<HUD> StartMainScreen(int language = RunningGame::DefaultLanguage) {
  const Ref<HUD> hud = RunningGame::Start(language)->HUD;
  hud->Initialize();
  hud->ActivateStageContent(true);
  return hud;
}

}  // namespace

// The windows are made first and awaited together, then opened one at a time. Both language walks
// share this, so a new case in AllWindows appears in each.
static Routine OpenEveryWindow(Tour& tour, int language) {
  const Ref<ContentUI> content = StartMainScreen(language)->ContentUI;
  AllWindows::Make();
  co_await Until{AllWindows::AreMade};
  for (const WindowCase& each : AllWindows::Cases()) {
    // Shown on every pass, because the pass before ended by closing all content.
    content->object->Show();
    each.open(*content);
    co_await Until{[&each] { return IsOpen(each.Window()); }};
    co_await Seconds{0.5f};
    tour.AddToSheet();
    content->CloseAllContent();
  }
  tour.Sheets("all");
}

WALK(Windows) {
  co_await OpenEveryWindow(tour, RunningGame::DefaultLanguage);
}

WALK(WindowsInKorean) {
  co_await OpenEveryWindow(tour, RunningGame::Korean);
}

// From the start of the game into a window and out again, by the finger alone.
WALK(MainScreen) {
  BootedGame game;
  co_await game.Play("ready-month");
  const Ref<HUD> hud = Root::Instance()->HUD;
  tour.Picture("stage");
  co_await Finger::Tap(hud->HeroButton->object);
  co_await Until{[hud] { return IsOpen(hud->ContentUI->HeroPopup); }};
  co_await RealSeconds{0.5f};
  tour.Picture("hero");
  co_await Finger::Tap(hud->ContentUI->HeroPopup->CloseBtn->object);
  // The walk is finished only when the HUD reports every popup closed, so a tap that failed to
  // close the window would keep it waiting.
  co_await Until{[hud] { return hud->IsAllPopupClosed(); }};
}

WALK(Messages) {
  const Ref<HUD> hud = StartMainScreen();
  const Ref<UIPopupWindow> dialog = hud->UIPopupWindow;
  co_await Seconds{0.5f};
  tour.Picture("main screen");

  hud->ActivateMessage("Not enough rubies.", 200, true);
  hud->ActivateCombatPowerAlert("Attack", "+120");
  hud->ActivateCombatPowerAlert(128400, 131250);
  hud->ActivateCombatPowerAlert(131250, 130900);
  co_await Seconds{0.6f};
  tour.Picture("toast and stats");
  // Gives the toast and alerts time to go before the longer ones are raised.
  co_await Seconds{3};

  hud->ActivateMessage(
      "The ranks are being reset, so the arena, the tower and the raids are closed for a few minutes. Come back soon.",
      200);
  hud->CombatPowerAlert->object->Show();
  hud->CombatPowerAlert->Activate(128400, 131250);
  co_await Seconds{0.6f};
  tour.Picture("long toast and power");
  co_await Seconds{3};

  // The banner appears only in a stage.
  Object::Make("Stage")->Add<StageManager>();
  hud->ActivateContentAlert("ui_main_bottom_icon_13", "Dungeons are open!");
  // The delays add up, so the banner is caught about 0.5, 0.85, 1.1 and 2.1 seconds after the
  // call.
  for (const float seconds : {0.5f, 0.35f, 0.25f, 1.0f}) {
    co_await Seconds{seconds};
    tour.AddToSheet();
  }
  tour.Sheets("banner");
  co_await Seconds{4};

  dialog->object->Show();
  dialog->ShowTwoButtonMsgPop({}, [dialog] { dialog->object->Hide(); }, "Stop playing?");
  co_await Seconds{0.5f};
  tour.AddToSheet();
  // Closes the dialog by the back button, so the callback that hides it isn't the route used here.
  dialog->OnBackButtonPressed();
  // The first pass shows the long text with a button, the second the short text without one.
  for (const bool withoutButton : {false, true}) {
    dialog->object->Show();
    dialog->ShowOneButtonMsgPop({},
                                withoutButton ? "Your account has been opened on another device."
                                              : "The server is being serviced from 14:00 to 16:00.\n\nWe are adding a "
                                                "new chapter, two dragons and the summer festival. Thank you for your "
                                                "patience: a gift will be waiting in your mailbox.",
                                withoutButton);
    co_await Seconds{0.5f};
    tour.AddToSheet();
    dialog->OnBackButtonPressed();
  }
  // Loading isn't switched off again, so the connection window is pictured after it. With the
  // three dialogs, this sheet gets five pictures.
  hud->ActivateLoading(true, 0.7f);
  co_await Seconds{1};
  tour.AddToSheet();
  hud->ConnectionLost->object->Show();
  co_await Seconds{0.5f};
  tour.AddToSheet();
  tour.Sheets("dialogs and veil");
}

}  // namespace kestrune
