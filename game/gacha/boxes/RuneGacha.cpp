#include "game/gacha/boxes/RuneGacha.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/gacha/SummonAftermath.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/runes/DragonSwordRuneFrame.h"
#include "game/quests/UIGuideTutorial.h"
#include "game/shop/StorePopup.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(RuneGacha);

void RuneGacha::OnCreate() {
  BoxGacha::OnCreate();
  Root::Instance()->OnChangeDragonTear.Add(this, &RuneGacha::ChangeTear);
}

void RuneGacha::Init() {
  BoxGacha::Init();
  ChangeTear(Root::Instance()->UserData->DragonTear);
}

void RuneGacha::ChangeTear(int tears) {
  Tear->SetText(NumberText(tears));
}

// The second button of a shop cell is reported to analytics in a form of its own.
void RuneGacha::TrackPayment(int box, BoxButton button, bool fromCell) {
  if (!fromCell || button == BoxButton::First) return BoxGacha::TrackPayment(box, button, fromCell);
  SetEventProperties(box, Kind().Offer(box, button).Amount, box == BoxKind::TopBox ? "ruby" : Kind().CurrencyLabel(box),
                     0);
}

void RuneGacha::ShowPrices(int box) {
  const std::string first = NumberText(Kind().Offer(box, BoxButton::First).Amount);
  if (box == BoxKind::TopBox) return TenButtonPrice->SetText(first);
  OneButtonPrice1->SetText(first);
  OneButtonPrice2->SetText(NumberText(Kind().Offer(box, BoxButton::Second).Amount));
}

void RuneGacha::CheckStoreDot() {
  ContentUI::Instance().StorePopup->CheckRuneDot();
}

void RuneGacha::GuideAfterExit() {
  Root::Instance()->TutorialUI->ActivateHands(
      {[] { return ContentUI::Instance().StorePopup->CloseBtn; },
       [] { return ContentUI::Instance().DragonPopup->DragonSwordRuneFrame->EquipAllBtn; }},
      EndGuidedSummon);
}

}  // namespace kestrune
