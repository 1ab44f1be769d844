#include "game/social/chat/ChatItem.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/ProfileData.h"
#include "game/social/chat/ChatLine.h"
#include "game/ui/BoundedText.h"
#include "game/ui/RankWidgets.h"

namespace kestrune {

REGISTER(ChatItem);

namespace {

// A sender can name any sprite; only profile icons are shown.
Ref<Sprite> FaceNamed(std::string_view name) {
  for (const ProfileData& row : Root::Instance()->GameData->TableDataDic<ProfileData>())
    if (row.Icon == name) return ProfilePicture(row.ID);
  return ProfilePicture(0);
}

}  // namespace

void ChatItem::Initialize(const ChatLine& line) {
  accountId = line.accountId;
  Msg->SetText(line.text);
  channelText->SetText(line.level ? "Lv" + std::to_string(*line.level) : "");
  nickNameAndTimeText->SetText(line.nick);
  faceImg->Sprite = FaceNamed(line.face);
  BoundedText->SetRect();
  object->GetRect()->SetHeight(Msg->object->GetRect()->OwnSize().y + ExtraHeight);
  reportButton = faceImg->Get<Button>();
  if (reportButton) reportButton->OnClick.Add(this, [this] { OpenProfile(accountId, ProfileDeck::NORMAL); });
}

}  // namespace kestrune
