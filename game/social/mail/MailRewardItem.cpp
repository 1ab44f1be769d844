#include "game/social/mail/MailRewardItem.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/data/RewardKey.h"
#include "game/ui/ItemFrame.h"
#include "game/ui/RewardPicture.h"

namespace kestrune {

REGISTER(MailRewardItem);
REGISTER(VerticalMailRewardItem);

void MailRewardItem::SetReward(int key, int count) {
  const Ref<Sprite> icon = RewardPicture::Of(key).Icon;
  Icon->Sprite = icon;
  FrameAsItem(*Icon, key);
  Icon->object->SetShown(bool(icon));
  Count->SetText(icon && RewardKey(key).kind != RewardKind::Dragon ? NumberText(count) : "");
}

void VerticalMailRewardItem::SetReward(int key, int count) {
  MailRewardItem::SetReward(key, count);
  if (RewardKey(key).kind == RewardKind::Costume) Count->SetText("");
  const int name = RewardPicture::Of(key).NameKey;
  Name->SetText(name == 0 ? "" : Localized(name));
}

}  // namespace kestrune
