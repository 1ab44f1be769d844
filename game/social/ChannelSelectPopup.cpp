/*
 * Sets up the channel window with the ContentUI it is given, and closes it through that same
 * ContentUI.
 */
#include "game/social/ChannelSelectPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(ChannelSelectPopup);

void ChannelSelectPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void ChannelSelectPopup::Initialize(Ref<ContentUI> content, const std::vector<AccountData>&, const Json&) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void ChannelSelectPopup::Close() {
  // This uses contentUI, so one of the Initialize calls must come first.
  contentUI->DeactivateChannelPopup();
}

}  // namespace kestrune
