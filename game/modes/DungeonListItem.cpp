#include "game/modes/DungeonListItem.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/app/services/AdManager.h"
#include "game/modes/DungeonListPopup.h"
#include "game/rules/Dungeon.h"
#include "game/rules/Opening.h"
#include "game/rules/SavedList.h"
#include "game/rules/TimeManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(DungeonListItem);

void DungeonListItem::Initialize(Ref<DungeonListPopup> owner, int index) {
  Arrow->Hide();
  dungeonIdx = index;
  if (!std::exchange(popup, owner)) BindUIEventListener();
  CheckUnlock();
  CheckTicket();
  UpdateAdButton();
}

void DungeonListItem::BindUIEventListener() {
  Button->OnClick.Add(this, [this] {
    if (Dungeon(dungeonIdx).IsUnlocked()) popup->ActivateDungeonInfo(dungeonIdx);
  });
  AdRewardBtn->OnClick.Add(this, &DungeonListItem::OfferAd);
  const auto refresh = [this] {
    if (!object->IsShownInTree()) return;
    CheckUnlock();
    CheckTicket();
    UpdateAdButton();
  };
  Dungeon(dungeonIdx).OnChangeTickets().Add(this, [refresh](int) { refresh(); });
  Root::Instance()->TimeManager->OnChangeQuaterTime.Add(this, refresh);
  Root::Instance()->OnOpenContent.Add(this, refresh);
}

void DungeonListItem::CheckUnlock() {
  const Dungeon dungeon(dungeonIdx);
  Lock->SetShown(!dungeon.IsUnlocked());
  LockText->SetText(Opening{dungeon.UnlockStep()}.Label());
}

void DungeonListItem::CheckTicket() {
  const int tickets = Dungeon(dungeonIdx).Tickets();
  DungeonKey->SetText(FormatText("{0}/{1}", tickets, Root::Instance()->GetDungeonMaxTicket()));
  Notice->SetShown(tickets > 0 && !Lock->IsShown());
  Button->object->SetShown(tickets > 0);
  AdRewardBtn->object->SetShown(tickets <= 0);
}

int DungeonListItem::GetAdCount() const {
  return ReadAt(Root::Instance()->UserData->DungeonAds, dungeonIdx);
}

void DungeonListItem::UpdateAdButton() {
  AdRewardBtn->Image()->Sprite = Sprite::Find(GetAdCount() > 0 ? "ui_cha_blue_btn" : "ui_cha_gray_btn");
  RewardAdCount->SetText(FormatText("{0}/{1}", GetAdCount(), AdManager::AdsPerDay));
}

void DungeonListItem::OfferAd() {
  if (GetAdCount() <= 0) return Toast(Texts::NoMoreAds);
  ContentUI::Instance().ActivateAd(
      {this,
       [this] { AdManager::Instance()->ShowRewardedAd(AdManager::RewardType, {this, [this] { DoAdReward(); }}); }});
}

void DungeonListItem::DoAdReward() {
  if (GetAdCount() <= 0) return;
  WriteAt(Root::Instance()->UserData->DungeonAds, dungeonIdx, GetAdCount() - 1, UserData::DataType::AD);
  Dungeon(dungeonIdx).AddTickets(1);
}

}  // namespace kestrune
