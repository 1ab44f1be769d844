// The dots of the shop and its offers, and the buttons of events, which come and go.
#include "engine/ui/Button.h"
#include "game/app/Texts.h"
#include "game/data/records/EventQuestData.h"
#include "game/data/records/RouletteQuestData.h"
#include "game/hud/HUD.h"
#include "game/hud/notices/QuestRewards.h"
#include "game/net/HttpRequest.h"
#include "game/quests/events/ConsumeEventPopup.h"
#include "game/quests/events/RoulettePopup.h"
#include "game/rules/EventRollovers.h"
#include "game/rules/PlayerFacts.h"
#include "game/rules/TimeManager.h"
#include "game/shop/membership/MembershipPopup.h"
#include "game/shop/offers/TotalSpendPopup.h"
#include "game/shop/tracks/FundContentPopup.h"
#include "game/shop/tracks/PassContentPopup.h"
#include "game/state/StoredTime.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"

namespace kestrune {

namespace {

constexpr int CharacterOffer = 53;

// Shows the button while the event runs; when it does not, its window is closed.
bool ShowEvent(Button& button, bool runs, bool windowIsOpen, void (ContentUI::*close)()) {
  button.object->SetShown(runs);
  if (!runs && windowIsOpen) {
    Toast(Texts::NotNow);
    (ContentUI::Instance().*close)();
  }
  return runs;
}

bool HasShopGift(const UserData& user) {
  return user.PackFree < 1 || user.EventPackFree < 1 || (user.Tutorial >= Tutorial::Costume && user.CostumeFree < 1) ||
         (user.Tutorial >= Tutorial::EquipmentSlot && PlayerFacts::CanDrawJewel(user)) ||
         (user.Tutorial >= Tutorial::DragonSwordRune && PlayerFacts::CanDrawRune(user));
}

}  // namespace

void HUD::CheckShopNotice() {
  RefreshLater([](HUD& hud) {
    const UserData& user = *Root::Instance()->UserData;
    hud.ShopNotice->SetShown(user.Tutorial >= Tutorial::Pet && HasShopGift(user));
  });
}

void HUD::CheckPassNotice() {
  RefreshLater([](HUD& hud) {
    const Root& root = *Root::Instance();
    hud.PassNotice->SetShown(root.CanGetStagePassReward() || root.CanGetLevelPassReward() ||
                             root.CanGetBoxPassReward() || root.CanGetSkillPassReward() ||
                             root.CanGetCoworkerPassReward());
    if (IsOpen(hud.ContentUI) && hud.ContentUI->PassContentPopup) hud.ContentUI->PassContentPopup->CheckPassNotice();
  });
}

void HUD::CheckFundNotice() {
  RefreshLater([](HUD& hud) {
    const Root& root = *Root::Instance();
    hud.FundNotice->SetShown(root.CanGetRubyFundReward() || root.CanGetBoxFundReward() ||
                             root.CangetDragonFruitFundReward());
    if (IsOpen(hud.ContentUI) && hud.ContentUI->FundContentPopup) hud.ContentUI->FundContentPopup->CheckFundNotice();
  });
}

void HUD::CheckMembershipNotice() {
  RefreshLater([](HUD& hud) {
    const Root& root = *Root::Instance();
    hud.MembershipNotice->SetShown(root.CanGetMemVipReward() || root.CanGetDailyMemberShipReward());
    if (IsOpen(hud.ContentUI) && hud.ContentUI->MembershipPopup)
      hud.ContentUI->MembershipPopup->CheckMemberShipRewardDot();
  });
}

void HUD::CheckEquipmentStepUpNotice() {
  EquipmentStepupDot->Hide();
  EquipmentStepupBtn->object->Hide();
}

void HUD::CheckTotalSpendNotice() {
  const Root& root = *Root::Instance();
  if (!ShowEvent(*TotalSpendBtn, root.CanAttendTotalSpend(), IsOpen(ContentUI->TotalSpendPopup),
                 &ContentUI::DeactivateTotalSpend))
    return;
  TotalSpendNotice->SetShown(root.UserData->TotalSpendFree < 1 || root.CanGetTotalSpendReward());
  if (IsOpen(ContentUI->TotalSpendPopup)) ContentUI->TotalSpendPopup->CheckProgress();
}

void HUD::CheckConsumeEventQuestNotice() {
  const Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  if (ShowEvent(*ConsumeEventButton, root.CanAttendConsumeEvent(), IsOpen(ContentUI->ConsumeEventPopup),
                &ContentUI::DeactivateConsumeEvent))
    ConsumeEventNotice->SetShown(user.ConsumeFree < 1 || user.ConsumeRankFree < 1 ||
                                 root.CanClearEventQuestStep(user.EventStep) ||
                                 HasFinishedQuest(user.EventQuest, &EventQuestData::Dest));
}

void HUD::CheckRouletteNotice() {
  const Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  const bool runs = ShowEvent(*RouletteButton, root.CanAttendRouletteEvent(), IsOpen(ContentUI->RoulettePopup),
                              &ContentUI::DeactivateRoulettePopup);
  RouletteNotice->SetShown(runs && (user.RouletteCoin >= 1 || user.RPackFree < 1 ||
                                    !EventRollovers::OpenGaugeRewards().empty() ||
                                    HasFinishedQuest<RouletteQuestData>(user.RouletteQuestDic)));
}

void HUD::CheckFirstBuyCharNotice() {
  const Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  const bool isOffered = !user.IAPBuyCountDic.contains(CharacterOffer) && user.Tutorial >= Tutorial::Pet &&
                         ToSeconds(user.Time_FirstBuyChar) > root.TimeManager->NowTime &&
                         !root.HttpRequest->IsDefaultChannel();
  FirstBuyCharBtn->object->SetShown(isOffered);
  if (isOffered) FirstBuyCharNotice->SetShown(user.FirstCharFree < 1);
}

}  // namespace kestrune
