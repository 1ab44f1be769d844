#include "game/hud/effects/WorldChatMsg.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Label.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/hud/HUD.h"
#include "game/hud/HudWidgets.h"

namespace kestrune {

REGISTER(WorldChatMsg);

void WorldChatMsg::Activate(std::string_view str, float pos, float fadeTime) {
  Root::Instance()->SFXManager->PlaySFX("congrats", 0.7f);
  Rect::Of(*Message->object).SetAnchoredPosition({0, pos});
  Bg->Set("on");
  Text->SetText(str);
  sec.Kill();
  sec = FadeInAndOut(Message, object, fadeTime, 3.1f);
}

void HUD::ActivateWorldChatMsg(std::string str, float pos, float fadeTime) {
  WorldChatMsg->object->Show();
  WorldChatMsg->Activate(str, pos, fadeTime);
}

}  // namespace kestrune
