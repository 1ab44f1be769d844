#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/data/GameData.h"
#include "game/data/records/DishData.h"
#include "game/data/records/NewMapQuestData.h"
#include "game/guild/GuildBossPopup.h"
#include "game/hud/DefeatWindow.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/hud/automation/UISavingMode.h"
#include "game/hud/overlay/StageUIRuneItem.h"
#include "game/hud/overlay/TotemIndicator.h"
#include "game/net/UserInfo.h"
#include "game/net/requests/GuildData.h"
#include "game/net/requests/PlayerRankData.h"
#include "game/net/requests/Ranking.h"
#include "game/quests/UIGuideTutorial.h"
#include "game/skills/hero/HeroSkillExecutor.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "harness/AllWindows.h"
#include "harness/BootedGame.h"
#include "harness/RunningGame.h"
#include "harness/Sandbox.h"
#include "server/seed/Hero.h"
#include "tours/Finger.h"
#include "tours/Tour.h"

namespace kestrune {

namespace {

using Topic = UserData::DataType;

// A grown hero before a boss, without the stage's own course of events.
struct Encounter {
  Encounter() {
    GrowHero(*root, 120, 0);
    root->UserInfo->Nickname = "<b>Wren</b>";
    AllWindows::Make();
    hero = field.AddHero({10, 6});
    boss = field.AddEnemy(2001, {13.5f, 6}, 40);
    for (const Ref<Player>& unit : {hero, boss}) unit->StopAI();
    field.Watch({12, 7}, 10);
    hud->Initialize();
    hud->ActivateStageContent(true);
    hud->UpdateSkillSocket(root->UserData->HeroSkillList);
  }

  const Ref<Root> root = RunningGame::Start();
  const Ref<HUD> hud = root->HUD;
  const Ref<StageUI> overlay = hud->StageUI;
  Sandbox field;
  Ref<Player> hero, boss;
};

}  // namespace

WALK(MainScreenNewPlayer) {
  const Ref<Root> root = RunningGame::Start();
  SaveManager::SetValue(root->UserData->Tutorial, Tutorial::FirstFightDone, Topic::Quest);
  root->UserInfo->Nickname = "Guest 4711";
  AllWindows::Make();
  co_await Until{AllWindows::AreMade};
  SaveManager::SetValue(root->UserData->CurrentStage, 0, Topic::Property);
  root->HUD->Initialize();
  root->HUD->CheckRouletteNotice();
  root->LoadStage(false, false);
  co_await Until{[] { return BootedGame::IsIn("Stage"); }};
  co_await RealSeconds{2.5f};
  tour.Picture("all locked");

  SaveManager::SetValue(root->UserData->Tutorial, Tutorial::Stat, Topic::Quest);
  root->HUD->UnlockHero(true);
  root->HUD->UnlockFarming(true);
  co_await RealSeconds{0.8f};
  tour.Picture("a lock breaks");
  co_await RealSeconds{1.5f};
  tour.Picture("the guide points at the hero");
}

WALK(MainScreenAfterAnHour) {
  BootedGame game;
  co_await game.Play("ready-hour");
  const Ref<HUD> hud = Root::Instance()->HUD;
  co_await Seconds{3};
  tour.Picture("after an hour");

  UserData& user = *Root::Instance()->UserData;
  SaveManager::SetValue(user.PlayerLevel, 29, Topic::Property);
  hud->UpdateExp(hud->GetMaxExp());
  co_await RealSeconds{0.4f};
  tour.Picture("level up");
  co_await RealSeconds{1.6f};
  tour.Picture("the arena opens");
  co_await RealSeconds{4.6f};
  tour.Picture("the hand shows the way");

  hud->UpdateDailyKillCount(user.KillCountDest);
  co_await RealSeconds{1.5f};
  tour.Picture("kill milestone");
  co_await RealSeconds{3.4f};
  tour.Picture("its rubies fly");
}

WALK(MainScreenAfterAMonth) {
  BootedGame game;
  co_await game.Play("ready-month");
  Root& root = *Root::Instance();
  const Ref<HUD> hud = root.HUD;
  co_await Seconds{4};
  tour.Picture("after a month");

  hud->SetChannelContentButtons(true);
  hud->FirstBuyCharBtn->object->Show();
  hud->ActivateDragonSkillButton();
  hud->ActivateDishUI(*root.GameData->GetTableDataByID<DishData>(12));
  hud->ActivateWorldChatMsg("<b>Wren</b> has raised a slot to level 50!", -258, 0.3f);
  SaveManager::SetValue(root.UserData->TempleCard, {0, 4, 7, -1, -1, -1}, Topic::Temple);
  hud->ActivateTempleMessenger();
  co_await RealSeconds{1.2f};
  hud->SetChannelContentButtons(true);
  tour.Picture("everything at once");

  root.AddBox(200);
  SaveManager::SetValue(root.UserData->CreateGradeOpt, 3, Topic::UserInfo);
  SaveManager::SetValue(root.UserData->CreateCountOpt, 3, Topic::UserInfo);
  SaveManager::SetValue(root.UserData->AutoCreateOpt, true, Topic::UserInfo);
  SaveManager::SetListIdx(root.UserData->EquippedList, 0, -1, Topic::Property);
  hud->SetEquipmentBoxButtonAnim();
  co_await RealSeconds{3.7f};
  tour.Picture("boxes open by themselves");
  while (!root.IsInvenEquipmentFull()) root.AddEquipment(0);
  co_await RealSeconds{3};
  tour.Picture("the bag is full");

  hud->ActivatePowerSaveMode();
  co_await RealSeconds{2};
  tour.Picture("power saving");
  co_await Finger::Drag(hud->UISavingMode->Slider->Knob->object, {480, 0});

  root.LoadVillage(true);
  co_await Until{[] { return BootedGame::IsIn("Village"); }};
  co_await RealSeconds{2};
  GuildData guild;
  guild.Name = "Kestrel Keep";
  guild.Flag = guild.Emblem = 3;
  guild.Exp = 2500;
  hud->SetGuildProfile(&guild);
  tour.Picture("in the guild");
}

WALK(MainScreenBossFight) {
  const Encounter fight;
  StageUI& overlay = *fight.overlay;
  fight.hud->SetGameUIPlayMod();
  overlay.SetDungeonLevel(Localized(5001));
  overlay.UpdateStageSection(10);
  overlay.ActivateBossIntro("Stone Golem");
  co_await RealSeconds{0.5f};
  tour.Picture("the boss is introduced");

  overlay.DeactivateBossIntro();
  overlay.SetBossHealthUI(fight.boss);
  overlay.SetBossHealthFraction(0.62f);
  overlay.StartStageTimer(60, {});
  overlay.GetIndicator(true)->object->Show();
  fight.hud->ActivateAutoCombatWarning(Localized(94000));
  co_await RealSeconds{0.7f};
  tour.Picture("boss bar and countdown");

  overlay.StopStageTimer();
  overlay.DeactivateBossHealthUI();
  overlay.DeactivateAllTotemIndicator();
  overlay.ChallengeStageBtn->Show();
  overlay.ChallengeStageText->SetText(Localized(100528));
  overlay.ChallengeStageNum->SetText("130");
  co_await RealSeconds{1.2f};
  tour.Picture("the challenge waits");

  fight.hud->ContentUI->object->Show();
  fight.hud->ContentUI->ActivateNewMapEffectPopup(*fight.root->GameData->GetTableDataByID<NewMapQuestData>(0));
  co_await RealSeconds{5};
  tour.Picture("a new map");
}

WALK(MainScreenDungeon) {
  const Encounter fight;
  StageUI& overlay = *fight.overlay;
  co_await Until{AllWindows::AreMade};
  fight.field.Stage->IsDungeon = true;
  fight.hud->SetGameUIDungeonMod();
  overlay.DungeonAccelBtn->object->Show();
  overlay.SetBossHealthUI(1, "icon_character_2001", 5501);
  overlay.StartStageTimer(45, {});
  overlay.ActivateBossTip("Step out of the red circles before the stones fall.");
  overlay.ActivateFight();
  co_await RealSeconds{0.7f};
  tour.Picture("the fight begins");

  co_await RealSeconds{0.6f};
  overlay.DeactivateBossHealthUI();
  overlay.DeactivateBossTip();
  Rect::Of(*overlay.StageTimerObj).SetAnchoredPosition({0, 460});
  overlay.ActivateGoldEarning(true);
  overlay.UpdateGoldEarning(1234567);
  overlay.AncientDragonGaugeObj->Show();
  overlay.UpdateAncientDragonGAuge(0.7f);
  overlay.ActivateGoldDungeonClear(12, {}, overlay.DungeonGoldEarning);
  co_await RealSeconds{1.5f};
  tour.Picture("gold dungeon cleared");

  overlay.DeactivateResultUI();
  Rect::Of(*overlay.StageTimerObj).SetAnchoredPosition({0, 400});
  overlay.ActivateGoldEarning(false);
  overlay.AncientDragonGaugeObj->Hide();
  overlay.DragonLaserGaugeObj->Show();
  overlay.SetBossHealthUI(fight.boss);
  GuildBossPopup& lobby = *fight.hud->ContentUI->GuildBossPopup;
  for (const char* name : {"Maple", "Juniper", "Osric the Bold", "Tansy", "Brock"}) {
    const int rank = int(lobby.RankDatas.size()) + 1;
    lobby.RankDatas.push_back(Held<GuildDungeonRankData>::Make(GuildDungeonRankData{name, 9e6 / rank, rank}));
  }
  lobby.MyRankData->Nickname = "Wren";
  overlay.InitGuildBossRankItems();
  for (int hit = 0; hit < 2; ++hit) overlay.UpdateMyGuildBossScore(2.6e6);
  co_await RealSeconds{0.3f};
  tour.Picture("live guild ranks");
  overlay.ActivateGuildDungeonClear(7, 5.2e6, {});
  co_await RealSeconds{1.4f};
  tour.Picture("guild fight over");

  overlay.DeactivateResultUI();
  overlay.StopStageTimer();
  overlay.DeactivateBossHealthUI();
  fight.hud->SetGameUIPlayMod();
  fight.hud->DefeatWindow->object->Show();
  fight.hud->DefeatWindow->Initialize();
  co_await RealSeconds{1};
  tour.Picture("defeat");
}

WALK(MainScreenArena) {
  const Encounter fight;
  StageUI& overlay = *fight.overlay;
  const UserData& user = *fight.root->UserData;
  fight.field.Stage->IsPVP = true;
  fight.hud->SkillUI->Hide();
  fight.hud->TransparentEquipmentUI(true);
  fight.hud->SetGameUIPVPMod();

  PVPPlayerData opponent;
  for (const auto& [id, card] : user.HeroSkillDic) opponent.HeroSkills.push_back(card);
  SaveManager::SetValue(fight.root->UserData->PVPSkillList, user.HeroSkillList, Topic::Property);
  const auto skills = fight.hero->GetOrAdd<HeroSkillExecutor>();
  overlay.UpdateMyPVPSkillSocket(skills);
  overlay.UpdateEnemyPVPSkillSocket(opponent, skills);
  overlay.UpdateMyRuneUI({10001, 12, 3, -1, -1, -1}, {{}, {.LV = 3}});
  overlay.UpdateEnemyRuneUI({20, 7, 10000, 15, 4, -1}, {{.LV = 1}});
  fight.boss->HP *= 0.4;
  overlay.SetPVPMyHPFraction(fight.hero);
  overlay.SetPVPEnemyHPFraction(fight.boss);
  overlay.SetPVPMyLevel(user.PlayerLevel);
  overlay.SetPVPEnemyLevel(104);
  overlay.SetPVPEnemyPromotion(4);
  overlay.SetPVPEnemyNickname("Osric the Bold");
  overlay.StartStageTimer(90, {});
  co_await RealSeconds{0.3f};
  tour.Picture("a match");

  for (const int socket : {0, 1}) {
    co_await Finger::Tap(overlay.MyTeamRuneItems[socket]->Button->object);
    co_await RealSeconds{0.7f};
    tour.Picture(socket == 0 ? "fusion rune" : "sword rune");
    co_await Finger::Tap(fight.hud->ContentUI->AllPopups.back()->object->Find("CloseBtn"));
  }
  overlay.ActivateWin({}, 25);
  co_await RealSeconds{1.3f};
  tour.Picture("won");
  overlay.DeactivateResultUI();
  overlay.ActivateLose({}, 12);
  co_await RealSeconds{1.3f};
  tour.Picture("lost");
}

}  // namespace kestrune
