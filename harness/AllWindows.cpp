#include "harness/AllWindows.h"

#include "engine/net/ScriptedTransport.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/NewMapQuestData.h"
#include "game/growth/hero/UpgradeAllPopup.h"
#include "game/hud/HUD.h"
#include "game/net/HttpRequest.h"
#include "game/net/RemoteData.h"
#include "game/net/requests/GuildInfo.h"
#include "game/net/requests/Ranking.h"
#include "game/state/UserData.h"
#include "game/town/TownContent.h"
#include "game/ui/ContentUI.h"
#include "harness/RunningGame.h"

namespace kestrune {

namespace {

const NewMapQuestData& FirstChapter() {
  return *Root::Instance()->GameData->GetTableDataByID<NewMapQuestData>(0);
}

const WindowCase cases[] = {
    {"Popup/HeroPopup", [](ContentUI& ui) { ui.ActivateHero(); }, "SC"},
    {"Popup/DragonPopup", [](ContentUI& ui) { ui.ActivateDragon(0); }, "SC"},
    {"Popup/UpgradePopup", [](ContentUI& ui) { ui.ActivateUpgradeAll({}); }, "S"},
    {"Popup/DungeonPopup", [](ContentUI& ui) { ui.ActivateDungeon({}, true); }, "SC"},
    {"Popup/TownPopup", [](ContentUI&) { TownContent::Open().ActivateLab(); }, "SC"},
    {"Popup/AccelerationPopup", [](ContentUI& ui) { ui.ActivateAcceleratePopup([](int) {}, {}); }, "S"},
    {"Popup/ProfilePopup", [](ContentUI& ui) { ui.ActivateProfilePopup(); }, "FSCD"},
    {"Popup/ClassUpPopup", [](ContentUI& ui) { ui.ActivateClassUp(); }, "S"},
    {"Popup/ClassTreePopup", [](ContentUI& ui) { ui.ActivateClassTree(); }, "FSCD"},
    {"Popup/FarmingPopup", [](ContentUI& ui) { ui.ActivateFarmingPopup(); }, "SC"},
    {"Popup/DailyQuestPopup", [](ContentUI& ui) { ui.ActivateDailyQuest(); }, "SC"},
    {"Popup/TutorialQuestPopup", [](ContentUI& ui) { ui.ActivateTutorialQuest(); }, "FSCD"},
    {"Popup/WeeklyQuestPopup", [](ContentUI& ui) { ui.ActivateWeeklyQuest(); }, "SC"},
    {"Popup/UpdateNotePopup", [](ContentUI& ui) { ui.ActivateUpdateNote(); }, "FSCD"},
    {"Popup/GuildOfficePopup", [](ContentUI& ui) { ui.ActivateGuildOffice(); }, "SC"},
    {"Popup/RoulettePopup",
     [](ContentUI& ui) {
       AllWindows::StartRouletteEvent();
       ui.ActivateRoulettePopup();
     },
     "SC"},
    {"Popup/EquipInfoPopup", [](ContentUI& ui) { ui.ActivateEquipInfo(0); }, "S"},
    {"Popup/PVPUI", [](ContentUI& ui) { ui.ActivatePVP(); }, "SC"},
    {"Popup/GetEffectPopup", [](ContentUI& ui) { ui.ActivateDragonGetEffect(0, {}); }, "S"},
    {"Popup/GuildDungeonPopup", [](ContentUI& ui) { ui.ActivateGuildDungeonPopup(false); }, "SC"},
    {"Popup/StageUISwordRuneInfo", [](ContentUI& ui) { ui.ActivateSwordRuneInfo(0); }, "FCD"},
    {"Popup/TowerPopup", [](ContentUI& ui) { ui.ActivateTowerPopup(); }, "SC"},
    {"Popup/GuildBossPopup", [](ContentUI& ui) { ui.ActivateGuildBossPopup(); }, "SC"},
    {"Popup/GuildRankPopup", [](ContentUI& ui) { ui.ActivateGuildRankPopup(); }, "SC"},
    {"Popup/StageRankPopup", [](ContentUI& ui) { ui.ActivateStageRankPopup(); }, "FSCD"},
    {"Popup/GuildStorePopup", [](ContentUI& ui) { ui.ActivateGuildStore(); }, "SC"},
    {"Popup/GuildDonationPopup", [](ContentUI& ui) { ui.ActivateGuildDonatePopup(); }, "SC"},
    {"Popup/DishSelectPopup", [](ContentUI& ui) { ui.ActivateDishSelect(); }, "SC"},
    {"Popup/StageUIFusionRuneInfo", [](ContentUI& ui) { ui.ActivateFusionRuneInfo(0, 1); }, "FCD"},
    {"Popup/LinkAccountPopup", [](ContentUI& ui) { ui.ActivateLinkAccount(); }, "FSCD"},
    {"Popup/ProfileLoadPopup", [](ContentUI& ui) { ui.ActivateProfileLoad("player", {}, 0); }, "SC"},
    {"Popup/OfflinePopup", [](ContentUI& ui) { ui.ActivateOfflinePopup(); }, "SC"},
    {"Popup/SideMenu", [](ContentUI& ui) { ui.ActivateSideMenu(); }, "SC"},
    {"Popup/WorldBossSettingPopup", [](ContentUI& ui) { ui.ActivateWorldBoss(0); }, "FSCD"},
    {"Popup/NewMapQuestPopup", [](ContentUI& ui) { ui.ActivateNewMap(); }, "FSCD"},
    {"Popup/OptionSettingPopup", [](ContentUI& ui) { ui.ActivateOptionSetting(); }, "FSCD"},
    {"Popup/EquipmentInfoPopup",
     [](ContentUI& ui) { ui.ActivateEquipmentInfoPopup(Root::Instance()->AddEquipment(0)); }, "SC"},
    {"Popup/EquipmentRewardWindow", [](ContentUI& ui) { ui.ActivateEquipmentBoxReward(0, 0); }, "FSC"},
    {"Popup/ConsumeEventPopup", [](ContentUI& ui) { ui.ActivateConsumeEvent(); }, "SC"},
    {"Popup/ADPopup", [](ContentUI& ui) { ui.ActivateAd({}); }, "FSD"},
    {"Popup/ChannelSelectPopup", [](ContentUI& ui) { ui.ActivateChannelPopup(); }, "SC"},
    {"Popup/ChatPopup", [](ContentUI& ui) { ui.ActivateChatPopup(); }, "SC"},
    {"Popup/NewMapEffectPopup", [](ContentUI& ui) { ui.ActivateNewMapEffectPopup(FirstChapter()); }, "FCD"},
    {"Popup/PassContentPopup", [](ContentUI& ui) { ui.ActivatePassContent(); }, "SC"},
    {"Popup/FundContentPopup", [](ContentUI& ui) { ui.ActivateFundContent(); }, "SC"},
    {"Popup/MembershipPopup", [](ContentUI& ui) { ui.ActivateMemberShip(); }, "SC"},
    {"Popup/TotalSpendPopup", [](ContentUI& ui) { ui.ActivateTotalSpend(); }, "FSCD"},
    {"Popup/UserInfoPopup", [](ContentUI& ui) { ui.ActivateUserInfoPopup("1", 0); }, "FSD"},
    {"Popup/HeroStatPopup", [](ContentUI& ui) { ui.ActivateHeroStat(); }, "FSD"},
    {"Popup/FirstBuyPopup", [](ContentUI& ui) { ui.ActivateFirstBuyPopup(0, 53); }, "SC"},
    {"Popup/SummonPopup", [](ContentUI& ui) { ui.ActivateSummonPopup(); }, "SC"},
    {"Popup/GachaPopup", [](ContentUI& ui) { ui.ActivateGacha(0); }, "S"},
    {"Popup/StorePopup", [](ContentUI& ui) { ui.ActivateStore({}); }, "SC"},
    {"Popup/GachaNoticePopup", [](ContentUI& ui) { ui.ActivateGachaNotice({}); }, "S"},
    {"Popup/FinalStageRewardPopup", [](ContentUI& ui) { ui.ActivateFinalStageReward({}); }, "FSCD"},
    {"Popup/NotiRewardPopup", [](ContentUI& ui) { ui.ActivateNotiRewardPopup(0); }, "C"},
};

}  // namespace

Ref<Component> WindowCase::Window() const {
  const ContentUI& content = *Root::Instance()->HUD->ContentUI;
  const auto made = content.activePopups.find(path);
  if (made == content.activePopups.end()) return {};
  for (const Ref<Component>& window : content.AllPopups)
    if (window && made->second == window->object) return window;
  return {};
}

void AllWindows::Make() {
  Root& root = *Root::Instance();
  root.UserData->CurrentStage = 1;
  root.UserData->Time_FirstBuyChar = std::to_string(RunningGame::StartTime + 86400);
  root.UserData->SetAccountInfo(UserData::AccountInfoType::LoginType, "google");
  root.GuildInfo->MyGuildData->id = 7;
  if (!root.Ranking) root.Ranking = Held<Ranking>::Make();
  // Some windows ask the server before they open.
  root.serverData = true;
  static_cast<ScriptedTransport&>(*root.HttpRequest->Transport).OnCall = [](const HttpCall& call) {
    if (call.address.ends_with("/player_data")) return HttpReply::Make(200, R"({"result": 0, "data": []})");
    return HttpReply::Make(200,
                           R"({"result": 0, "data": {"info": [], "top_rankers": [], "index": 2, "level": 3, "hp": 4000,
          "guild": {"id": 7}}})");
  };
  ContentUI& content = *root.HUD->ContentUI;
  content.CreateMainWindows();
  content.CreateTownWindow();
  content.CreateGuildWindows();
}

void AllWindows::StartRouletteEvent() {
  const Root& root = *Root::Instance();
  if (root.CanAttendRouletteEvent()) return;
  root.UserData->SetAccountInfo(UserData::AccountInfoType::Channel, "1");
  root.RemoteData->RouletteEventStartTime = "202501100900";
  root.RemoteData->RouletteEventEndTime = "202501170900";
}

bool AllWindows::AreMade() {
  return !Root::Instance()->HUD->ContentUI->IsMakingWindows();
}

std::span<const WindowCase> AllWindows::Cases() {
  return cases;
}

}  // namespace kestrune
