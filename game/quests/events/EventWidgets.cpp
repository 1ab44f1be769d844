#include "game/quests/events/EventWidgets.h"

#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/RewardKey.h"
#include "game/net/UserInfo.h"
#include "game/social/chat/ChatManager.h"
#include "game/ui/RewardPicture.h"

namespace kestrune {

void OfferFreeRubies(Button& button, int claimsToday) {
  button.Interactable = claimsToday < 1;
  button.object->SetShown(claimsToday < 1);
}

void AnnouncePrize(int key) {
  using enum RewardKind;
  constexpr int DragonNewsText = 72002;
  const RewardKind kind = RewardKey(key).kind;
  if (kind != Dragon && kind != Coworker && kind != Skill) return;
  const Root& root = *Root::Instance();
  root.ChatManager->SendBroadCastMessage(kind == Dragon ? DragonNewsText : Texts::HasDrawn, root.UserInfo->Nickname,
                                         RewardPicture::Of(key).NameKey, -1);
}

}  // namespace kestrune
