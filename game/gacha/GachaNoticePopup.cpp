#include "game/gacha/GachaNoticePopup.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(GachaNoticePopup);

void GachaNoticePopup::Initialize(Ref<ContentUI> content, Action okAction) {
  contentUI = content;
  PENDING();
  okAction.Run();
  BindUIEventListener();
}

void GachaNoticePopup::Close() {
  Dismiss();
}

}  // namespace kestrune
