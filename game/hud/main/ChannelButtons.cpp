// Events, offers and ranks are for players on a regular channel who have left the first stage behind.
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/app/pools/PersistentPool.h"
#include "game/hud/HUD.h"
#include "game/hud/main/LevelOpenings.h"
#include "game/net/HttpRequest.h"
#include "game/rules/PlayerFacts.h"
#include "game/social/chat/ChatManager.h"
#include "game/ui/Figures.h"

namespace kestrune {

namespace {

constexpr int FirstProgress = 10;

void Sparkle(HUD& hud, const Button& button) {
  const auto effect = PersistentPool::Instance()->GetObject<Skeleton>(hud.BtnAppearFx, hud.TopUIGroup.Get());
  effect->object->SetLocalScale(1);
  effect->object->SetWorldPosition(button.object->WorldPosition());
  Restart(*effect, "on").OnComplete(&hud, [effect] { PersistentPool::Instance()->Restore(effect->object); });
}

Routine ButtonAppearAnim(Ref<HUD> hud) {
  Root& root = *Root::Instance();
  root.PlayfromDefaultChannel = false;
  hud->SetChannelContentButtons(false);
  const std::pair<Ref<Button>, bool> buttons[] = {{hud->PassBtn, true},
                                                  {hud->FundBtn, true},
                                                  {hud->MembershiopBtn, true},
                                                  {hud->TotalSpendBtn, root.CanAttendTotalSpend()},
                                                  {hud->LinkAccountBtn, PlayerFacts::IsGuest(*root.UserData)},
                                                  {hud->RouletteButton, root.CanAttendRouletteEvent()},
                                                  {hud->StageRankBtn, true},
                                                  {hud->NewMapQuestButton, true},
                                                  {hud->ConsumeEventButton, root.CanAttendConsumeEvent()}};
  for (const auto& [button, appears] : buttons) {
    if (!button || !appears) continue;
    co_await RealSeconds{0.3333f};
    button->object->Show();
    Sparkle(*hud, *button);
  }
}

}  // namespace

void HUD::CheckDefaultChannel(bool anim) {
  const Root& root = *Root::Instance();
  StopRoutine(appearRoutine);
  if (root.HttpRequest->IsDefaultChannel() || PlayerFacts::StageProgress(*root.UserData) < FirstProgress)
    return SetChannelContentButtons(false);
  if (anim) {
    appearRoutine = StartRoutine(ButtonAppearAnim(this));
    OpenChannelContents(*this);
  } else {
    SetChannelContentButtons(true);
    CheckLinkAccountButton();
  }
  root.ChatManager->Connect();
}

void HUD::SetChannelContentButtons(bool shouldActivate) {
  for (const Ref<Button>& button : {StageRankBtn, ConsumeEventButton, TotalSpendBtn, MembershiopBtn, NewMapQuestButton,
                                    FundBtn, PassBtn, RouletteButton, LinkAccountBtn})
    if (button) button->object->SetShown(shouldActivate);
}

}  // namespace kestrune
