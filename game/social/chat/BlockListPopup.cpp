#include "game/social/chat/BlockListPopup.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Root.h"
#include "game/state/SaveManager.h"
#include "game/ui/RankWidgets.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(BlockListPopup);
REGISTER(BlockListItem);

void BlockListPopup::Initialize() {
  Open();
  ShowRows();
}

void BlockListPopup::ShowRows() {
  const auto& blocked = Root::Instance()->UserData->BlockedUserList;
  const auto rows = ShowEntries<BlockListItem>(*list->Content->object, *BlockListItemPrefab, blocked.size());
  for (std::size_t index = 0; index < rows.size(); ++index) {
    rows[index]->name->SetText(blocked[index].nickName);
    rows[index]->ClassIcon->Sprite = ClassPicture(blocked[index].heroClass);
    rows[index]->accoubntID = blocked[index].accountID;
  }
  NobodyBlocked->SetShown(blocked.empty());
}

void BlockListPopup::Unblock(int accountID) {
  const Root& root = *Root::Instance();
  root.UserData->RemoveBlockedUser(accountID);
  root.SaveManger->Save();
  ShowRows();
}

void BlockListItem::OnCreate() {
  showUserInfoButtton->OnClick.Add(this, [this] { OpenProfile(std::to_string(accoubntID), ProfileDeck::NORMAL); });
  unBlockButton->OnClick.Add(this, [this] { object->GetInParents<BlockListPopup>()->Unblock(accoubntID); });
}

}  // namespace kestrune
