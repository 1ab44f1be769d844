#include "engine/draw/Camera.h"
#include "engine/draw/Input.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Player.h"
#include "game/guild/GuildBossPopup.h"
#include "game/guild/GuildDonationPopup.h"
#include "game/guild/GuildDungeonPopup.h"
#include "game/guild/GuildMap.h"
#include "game/guild/GuildOfficePopup.h"
#include "game/guild/GuildStorePopup.h"
#include "game/guild/office/GuildCreate.h"
#include "game/guild/office/GuildInfoPopup.h"
#include "game/guild/office/GuildList.h"
#include "game/guild/office/GuildListItem.h"
#include "game/guild/office/GuildMarkChangePopup.h"
#include "game/guild/office/GuildMarkPicker.h"
#include "game/guild/office/GuildMemberItem.h"
#include "game/guild/office/GuildNoticeChangePopup.h"
#include "game/guild/office/GuildSearchPopup.h"
#include "game/guild/office/MyGuildInfo.h"
#include "game/guild/raid/GuildDungeonInfoPopup.h"
#include "game/guild/raid/GuildDungeonItem.h"
#include "game/guild/raid/GuildSettingPopup.h"
#include "game/guild/raid/RaidLobby.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/modes/deck/DeckSlot.h"
#include "game/ui/ContentUI.h"
#include "game/ui/RewardWindow.h"
#include "harness/BootedGame.h"
#include "harness/GuildPlay.h"
#include "harness/Onlooker.h"
#include "harness/StagePlay.h"
#include "tours/Finger.h"
#include "tours/Tour.h"

namespace kestrune {

using namespace GuildPlay;

namespace {

constexpr int WildGeese = 5;

// A building's sign lies in the world.
Routine TapSign(Ref<Button> sign) {
  const Vec2 position = Root::Instance()->MainCam->WorldToScreen(sign->object->WorldPosition());
  for (const auto kind : {InputEvent::Kind::TouchDown, InputEvent::Kind::TouchUp}) {
    Input::Add({.kind = kind, .position = position});
    co_await NextFrame{};
  }
  co_await RealSeconds{1};
}

Routine Confirm() {
  Onlooker::Press("OKBtn");
  co_await RealSeconds{1};
}

Routine CloseRewards() {
  Root::Instance()->HUD->RewardWindow->CloseBtn->Press();
  co_await RealSeconds{1};
}

void WipeOutStep() {
  StageManager& stage = *StageManager::Instance();
  for (const Ref<Player>& unit : std::vector(stage.GuildDungeonEnemyDic[stage.GuildDungeonStep]))
    if (unit) unit->KillSelf();
}

}  // namespace

WALK(GuildOffice) {
  BootedGame game;
  co_await game.Play("ready-month");
  Root::Instance()->AddDia(4000);
  co_await Visit();
  tour.Picture("map without a guild");
  co_await TapSign(Map().GuildOfficeBtn);
  tour.Picture("list");
  GuildOfficePopup& office = GuildOfficePopup::Instance();
  co_await Finger::Press(office.GuildList->GuildListItems.at(0)->JoinBtn);
  tour.Picture("a guild");
  co_await Finger::Press(office.GuildInfoPopup->CloseBtn);
  co_await Finger::Press(office.GuildList->SearchButton);
  tour.Picture("search");
  co_await Finger::Press(office.GuildSearchPopup->CloseBtn);

  co_await Finger::Press(office.GuildList->CreateButton);
  GuildCreate& create = *office.GuildCreate;
  co_await Finger::Press(create.GuildMark->Emblems[1]);
  co_await Finger::Press(create.GuildMark->Flags[6]);
  co_await Finger::Press(create.CreateBtn, 0.8f);
  tour.Picture("founding");
  create.GuildName->SetTyped("Kestrel Keep");
  co_await Finger::Press(create.CreateBtn);
  co_await Confirm();
  co_await Finger::Press(office.MyGuildInfo->NoticeEditButton);
  office.GuildNoticeChangePopup->NoticeInput->SetTyped("We raid at dawn. Bring snacks!");
  tour.Picture("notice");
  co_await Finger::Press(office.GuildNoticeChangePopup->ChagneBtn, 2.5f);
  tour.Picture("founded");
  co_await Finger::Press(office.MyGuildInfo->MarkEditButton);
  tour.Picture("mark");
}

WALK(GuildMember) {
  BootedGame game;
  co_await game.Play("ready-month");
  co_await VisitAsMember(WildGeese);
  tour.Picture("map");
  ContentUI& content = ContentUI::Instance();
  co_await TapSign(Map().GuildOfficeBtn);
  tour.Picture("members");
  content.GuildOfficePopup->MyGuildInfo->GuildMemberList.at(9)->MemberInfoBtn->Press();
  co_await RealSeconds{0.5f};
  tour.Picture("own row");
  content.DeActivateGuildOfficePopup();

  co_await TapSign(Map().GuildDonateBtn);
  tour.Picture("donation");
  co_await Finger::Press(content.GuildDonationPopup->FreeDonationBtn, 2);
  co_await CloseRewards();
  tour.Picture("donated");
  co_await Finger::Press(content.GuildDonationPopup->CloseBtn);
  co_await TapSign(Map().GuildShopBtn);
  tour.Picture("shop");
  co_await Finger::Press(content.GuildStorePopup->CloseBtn);
  Map().GuildRankBtn->Press();
  co_await RealSeconds{1};
  tour.Picture("ranking");
}

WALK(GuildBoss) {
  BootedGame game;
  co_await game.Play("ready-hour");
  co_await VisitAsMember(WildGeese);
  co_await TapSign(Map().GuildBossBtn);
  tour.Picture("lobby");
  GuildBossPopup& popup = *ContentUI::Instance().GuildBossPopup;
  co_await Finger::Press(popup.RankRewardButton);
  tour.Picture("rank rewards");
  co_await Finger::Press(popup.RankRewardPopup->CloseBtn);
  co_await Finger::Press(popup.Lobby->GuildUnitSlots[1]->Button);
  tour.Picture("team");
  co_await Finger::Press(popup.Lobby->SettingPopup->CloseBtn);
  co_await Finger::Press(popup.Lobby->StartBtn);
  co_await Until{[] { return Time::Scale() == 0; }};
  co_await RealSeconds{4};
  tour.Picture("introduction");
  co_await Fight();
  co_await Seconds{8};
  tour.Picture("fight");
  StagePlay::Hero().KillSelf();
  co_await Until{[] { return IsOpen(Root::Instance()->HUD->StageUI->GuildDungeonClear); }};
  co_await RealSeconds{1.4f};
  tour.Picture("over");
  co_await Until{[] { return BootedGame::IsIn("Village"); }};
  co_await RealSeconds{3};
  tour.Picture("paid");
}

WALK(GuildDungeon) {
  BootedGame game;
  co_await game.Play("ready-hour");
  co_await VisitAsMember(WildGeese);
  co_await TapSign(Map().GuildDungeonBtn);
  tour.Picture("list");
  GuildDungeonPopup& list = *ContentUI::Instance().GuildDungeonPopup;
  co_await Finger::Press(list.GuildDungeonItems[2]->Button);
  tour.Picture("lobby");
  co_await Finger::Press(list.GuildDungeonInfoPopup->Lobby->StartBtn);
  co_await Confirm();
  co_await Fight();
  tour.Picture("with two members");
  co_await Until{[] { return Time::Scale() == 0; }};
  co_await RealSeconds{0.9f};
  tour.Picture("a barricade falls");
  co_await Until{[] { return StageManager::Instance()->GuildDungeonDamage > 0; }};
  tour.Picture("boss");
  co_await Until{[] { return BootedGame::IsIn("Village"); }};
  co_await RealSeconds{3};
  co_await CloseRewards();
  tour.Picture("ranked");
}

WALK(GuildDungeonMaps) {
  BootedGame game;
  co_await game.Play("ready-hour");
  Root& root = *Root::Instance();
  root.GuildDungeonLevel = 40;
  for (const int index : {0, 1, 3, 4, 5}) {
    root.GuildDungeonIdx = index;
    root.LoadGuildDungeon();
    co_await StagePlay::NextLoad();
    co_await Fight();
    StagePlay::Hero().Invincible = true;
    if (index == 4) tour.Picture("rivals");
    for (int step = 0; step < 2; ++step) {
      WipeOutStep();
      co_await Seconds{1};
    }
    co_await Until{[] { return StageManager::Instance()->GuildDungeonDamage > 0; }};
    co_await Seconds{1};
    tour.Picture("boss");
  }
}

}  // namespace kestrune
