#include "engine/draw/Camera.h"
#include "engine/ui/Button.h"
#include "engine/ui/Rect.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/device/DeviceSettings.h"
#include "game/app/places/PlaceChanger.h"
#include "game/app/places/Steps.h"
#include "game/app/places/WindowSteps.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/guild/GuildMap.h"
#include "game/guild/Membership.h"
#include "game/hud/HUD.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/GuildInfo.h"
#include "game/quests/NavigatorHand.h"
#include "game/quests/Quest.h"
#include "game/state/UserData.h"
#include "game/town/Village.h"
#include "game/ui/Messages.h"

// The way to the town and to the guild's map, which share a scene.

namespace kestrune {

using namespace Steps;

namespace {

constexpr int ToTownText = 100072, BackToTownText = 100089, ToGuildText = 100074, WalkUpHint = 100133;

void LoadGuildProfile(Root& root) {
  const int id = root.GuildInfo->MyGuildData->id;
  root.HUD->SetGuildProfile(id ? root.GuildInfo->MyGuildData.Get() : nullptr);
  if (id == 0) return;
  root.HttpRequest->LoadMyGuildInfo(id, [&root, id](int result, Held<GuildData> guild) {
    // The player may have left the guild or its map while the answer was under way.
    if (Membership::Guild().id != id) return;
    const GuildData* loaded = Membership::TakeReply(result, guild);
    if (root.HUD->GuildProfile->IsShown()) root.HUD->SetGuildProfile(loaded);
  });
}

void ShowTown(Root&) {
  Controller<Village>()->ActivateTown();
}

void ShowGuild(Root&) {
  const Ref<Village> village = Controller<Village>();
  village->ActivateGuild();
  if (DeviceSettings::NoguildDot.Get() == 0) village->ActivateNoguildDot(false);
}

void ShowJoyStick(Root& root) {
  root.JoyStickCanvas->Show();
  root.JoyStick->Init(-235);
}

// On the first two visits after the guild was introduced.
void HintAtBuildings(Root& root) {
  const int visits = DeviceSettings::TownVisitTime.Get();
  if (root.UserData->Tutorial <= Tutorial::Guild || visits > 1) return;
  Toast(WalkUpHint);
  DeviceSettings::TownVisitTime.Set(visits + 1);
}

void PointAtOffice(Root& root, const GuildMap& map) {
  const Vec2 office = root.MainCam->ToOther(*root.UICam, map.GuildOfficeBtn->object->WorldPosition());
  const Ref<NavigatorHand> hand = root.HUD->NavigatorHand;
  hand->ActivateHand();
  Rect::Of(*hand->object).SetAnchoredPosition({});
  // The way down is in units of the layout, which are much smaller than those of the camera.
  const auto layout = root.HUD->object->ToWorld();
  hand->MoveTo(layout * (layout.Inverse() * office - Vec2{0, 40}), 1,
               Action(hand.Get(), [hand] { hand->Light->Show(); }));
}

void MeetGuild(Root& root) {
  // The player may have moved on while the veil lifted.
  const Ref<Village> village = Controller<Village>();
  if (!village) return;
  const GuildData& guild = *root.GuildInfo->MyGuildData;
  if (guild.id == 0) PointAtOffice(root, *village->GuildMap);
  village->GuildMap->InitGuildMembers(&guild);
}

}  // namespace

void Root::LoadVillage(bool loadGuild, Action sceneChangeAction) {
  if (RefuseWhileLoading(*this)) return;
  const PlaceStep panel = loadGuild
                              ? Panel("ui_main_bottom_icon_5", ToGuildText, true)
                              : Panel("ui_main_bottom_icon_14", MoveStageFromVillage ? BackToTownText : ToTownText);
  const PlaceStep showExit{"ShowExit", [](Root& root) { root.HUD->VillageExitBtn->Show(); }};
  const PlaceStep hideQuest{"HideQuest", [](Root& root) { root.HUD->Quest->object->Hide(); }};
  PlaceChanger::Of(*this).Begin({
      .scene = "Village",
      .leave = {SetLoading, Location("Village"), HideJoyStick, DisableInput, MakeTownWindow,
                If(loadGuild, MakeGuildWindows), If(loadGuild, LeaveVillage), panel},
      .covered = {ResetCamera, CloseTown, RemoveStageVeil, RestoreColor, HideBossUI, HideBossTip, HideStageContent,
                  PlayMode, showExit, GameUI(true), EmptyPools,
                  loadGuild ? PlaceStep{"LoadGuildProfile", LoadGuildProfile} : HideGuildProfile},
      .load = {EquipmentUI(false), hideQuest, SkillUI(false), ZoomOut, Music(loadGuild ? "GuildBgm" : "TownBgm")},
      .activate = {loadGuild ? PlaceStep{"ShowGuild", ShowGuild} : PlaceStep{"ShowTown", ShowTown},
                   RestoreColor,
                   UnlockJoyStick,
                   Uncover(
                       {EnableInput, {"HintAtBuildings", HintAtBuildings}, If(loadGuild, {"MeetGuild", MeetGuild})}),
                   RunActiveAction,
                   ClearLoading,
                   {"ShowJoyStick", ShowJoyStick},
                   Run("SceneChangeAction", std::move(sceneChangeAction))},
  });
}

}  // namespace kestrune
