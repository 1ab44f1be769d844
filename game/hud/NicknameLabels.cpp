#include "game/hud/NicknameLabels.h"

#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/net/UserInfo.h"

namespace kestrune {

void ShowNickname() {
  const Root& root = *Root::Instance();
  const HUD& hud = *root.HUD;
  for (const Ref<Label>& name : {hud.Nickname, hud.GuildNickname, hud.StageUI->PVPMyNickname})
    name->SetText(root.UserInfo->Nickname);
}

}  // namespace kestrune
