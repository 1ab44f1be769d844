#include "engine/base/Random.h"
#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/dragons/EquipInfoPopup.h"
#include "game/growth/runes/DragonSwordRuneFrame.h"
#include "game/growth/runes/DragonSwordRuneInfo.h"
#include "game/growth/runes/DragonSwordRuneSlot.h"
#include "game/growth/runes/RuneCards.h"
#include "game/growth/runes/SwordRuneDecompose.h"
#include "game/growth/runes/SwordRuneFusion.h"
#include "game/growth/runes/SwordRuneFusionResult.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "harness/GearedPlayer.h"
#include "harness/RunningGame.h"
#include "tours/Finger.h"
#include "tours/Tour.h"

namespace kestrune {

WALK(DragonsRunesEarly) {
  const Ref<Root> root = RunningGame::Start();
  root->UserData->Tutorial = Tutorial::DragonSwordRune;
  root->UserData->DragonTear = 30;
  for (const int id : {0, 0, 2, 8, 12, 17}) root->AddDragonSwordRune(id);
  co_await GearedPlayer::MakeWindows();
  DragonSwordRuneFrame& tab = GearedPlayer::OpenRunes();
  co_await RealSeconds{0.6f};
  tour.Picture("first runes");
  co_await Finger::Press(tab.SwordRuneView->Items().at(1));
  tour.Picture("card");
  co_await Finger::Press(tab.SwordRuneInfoPopup->EquipBtn);
  tour.Picture("placed");
  co_await Finger::Press(tab.SwordRuneInfoPopup->CloseBtn, 2.5f);
  co_await Finger::Press(tab.Popup->DragonSwordRuneInfo->EquipInfoBtn);
  tour.Picture("overview");
}

WALK(DragonsRunesLate) {
  const Ref<Root> root = RunningGame::Start();
  GearedPlayer::Grow();
  root->UserData->FusionRunes[0].LV = 4;
  root->UserData->FusionRunes[3].LV = 12;
  co_await GearedPlayer::MakeWindows();
  DragonSwordRuneFrame& tab = GearedPlayer::OpenRunes();
  DragonPopup& window = *tab.Popup;
  co_await RealSeconds{0.4f};
  co_await Finger::Press(tab.EquipAllBtn, 2.5f);
  tour.Picture("all slots");
  co_await Finger::Press(window.DragonSwordRuneInfo->EquipInfoBtn);
  tour.Picture("rune overview");
  ContentUI::Instance().EquipInfoPopup->InitializeItems(EquipInfoPopup::RelicPage);
  tour.Picture("relic overview");
  co_await Finger::Press(ContentUI::Instance().EquipInfoPopup->CloseBtn);
  co_await Finger::Press(tab.SwordRuneSlots[0]->SwordRuneBtn);
  tour.Picture("fusion rune card");

  SwordRuneFusion& altar = *window.SwordRuneFusion;
  co_await Finger::Press(tab.FusionRuneInfoPopup->UpgradeBtn);
  for (const int cell : {0, 1}) co_await Finger::Press(altar.RuneScroll->Items().at(cell), 0.8f);
  tour.Picture("altar");
  GearedPlayer::SeedNextRoll(0, 100, 0);
  altar.FusionBtn->Press();
  co_await RealSeconds{0.35f};
  tour.Picture("hammer");
  co_await RealSeconds{3};
  tour.Picture("result");
  co_await Finger::Press(window.FusionResult->Close);
  co_await Finger::Press(altar.CloseBtn);

  co_await Finger::Press(tab.DecomposeBtn);
  for (const int cell : {0, 3, 7}) co_await Finger::Press(window.SwordRuneDecompose->Scroll->Items().at(cell), 0.1f);
  tour.Picture("chosen to break");
}

}  // namespace kestrune
