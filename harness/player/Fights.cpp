// The stage's boss, dungeons, arena, tower and world boss.
#include "game/arena/PVPBattleListPopup.h"
#include "game/arena/PVPEnemyItem.h"
#include "game/arena/PVPStorePopup.h"
#include "game/arena/PVPUI.h"
#include "game/battle/stage/StageManager.h"
#include "game/growth/items/ItemGrid.h"
#include "game/hud/StageUI.h"
#include "game/modes/DungeonInfoPopup.h"
#include "game/modes/DungeonListItem.h"
#include "game/modes/DungeonListPopup.h"
#include "game/modes/deck/DeckEditor.h"
#include "game/modes/tower/TowerFloorResult.h"
#include "game/modes/tower/TowerPopup.h"
#include "game/modes/tower/TowerSeason.h"
#include "game/modes/tower/TowerSettingPopup.h"
#include "game/modes/tower/TowerStorePopup.h"
#include "game/modes/worldboss/WorldBoss.h"
#include "game/modes/worldboss/lobby/WorldBossSettingPopup.h"
#include "game/modes/worldboss/overlay/BattleUI.h"
#include "game/rules/Dungeon.h"
#include "game/town/DishSelectPopup.h"
#include "harness/TowerPlay.h"
#include "harness/player/Errands.h"
#include "harness/player/Screen.h"

namespace kestrune::autoplay {

namespace {

constexpr int TopSpeed = 3;
constexpr float LongestFight = 240;

void NoteDefeat(Hand& hand, const std::string& fight) {
  hand.Log.Defeats[fight] = {Root::Instance()->GetAllCombatPower(), Time::RealNow()};
}

std::string DungeonName(int index) {
  return "dungeon " + std::to_string(index + 1);
}

// What a player presses during a fight: the highest speed, the dragon's skill, and auto combat.
Ref<Button> FightButton() {
  const auto free = [](Ref<Button> button, bool isWanted) {
    return isWanted && TouchPoint(*button->object) ? button : nullptr;
  };
  if (const WorldBoss* fight = WorldBoss::Instance()) {
    const BattleUI& overlay = fight->Overlay();
    const Ref<Button> speed = free(overlay.AccelBtn, fight->GameStart() && overlay.WorldBossTimeScale < TopSpeed);
    return speed ? speed : free(overlay.DragonSkillButton, true);
  }
  const HUD& hud = Hud();
  const StageUI& overlay = *hud.StageUI;
  for (const Ref<Button>& button :
       {free(overlay.DungeonAccelBtn, overlay.DungeonTimeScale < TopSpeed),
        free(overlay.PVPAccelBtn, overlay.PVPTimeScale < TopSpeed), free(hud.AutoCombatButton, !hud.AutoCombat),
        free(hud.DragonSkillButton, !hud.AutoDragonSkill)})
    if (button) return button;
  return {};
}

Routine EatDish(Hand& hand) {
  const DishSelectPopup& window = *Windows().DishSelectPopup;
  const auto dishes = window.RecommendList->VisibleCells();
  if (dishes.empty()) co_return co_await hand.Tap(window.StartBtn);
  co_await hand.Tap(dishes.front()->Button);
  co_await hand.Use("dish", window.StartBtn, Changes(User().Dishes));
}

// Ends when the player is back, or stands before the result of a tower floor.
Routine FightToResult(Hand& hand) {
  co_await hand.Wait("the fight", [] { return IsInSpecialFight() || Sees(Windows().DishSelectPopup); });
  const double end = Time::RealNow() + LongestFight;
  while ((IsInSpecialFight() || IsTravelling() || Sees(Windows().DishSelectPopup)) && !Sees(Hud().TowerFloorResult)) {
    if (Time::RealNow() > end) throw std::runtime_error("the fight does not end");
    if (IsGuided()) throw Hand::Interrupted();
    if (Sees(Windows().DishSelectPopup))
      co_await EatDish(hand);
    else if (Overlay())
      co_await hand.CloseWindow();
    else if (const Ref<Button> button = IsTravelling() ? nullptr : FightButton())
      co_await Hand::Touch(*TouchPoint(*button->object));
    else
      co_await RealSeconds{0.5f};
  }
  hand.Begin();
}

}  // namespace

Routine Fight(Hand& hand) {
  co_await FightToResult(hand);
  if (Sees(Hud().TowerFloorResult)) {
    co_await hand.Tap(Hud().TowerFloorResult->ExitBtn);
    co_await hand.Wait("the way back", [] { return !IsInSpecialFight() && !IsTravelling(); });
  }
  // Time for the lobby and the rewards to appear.
  co_await RealSeconds{0.5f};
  hand.Begin();
}

bool HasGrown(const PlayLog& log, const std::string& fight, double factor) {
  const auto defeat = log.Defeats.find(fight);
  return defeat == log.Defeats.end() || Root::Instance()->GetAllCombatPower() > defeat->second.power * factor;
}

// Presses the skill's button or, once it is there, the switch that uses the skill automatically.
Routine UseDragonSkill(Hand& hand) {
  const HUD& hud = Hud();
  const Ref<Button> button = Sees(hud.AutoDragonSkillButton) ? hud.AutoDragonSkillButton : hud.DragonSkillButton;
  const auto point = TouchPoint(*button->object);
  if (!point) co_return;
  co_await Hand::Touch(*point);
  ++hand.Log.Used["dragon skill"];
}

Routine TakeTheStick(Hand& hand) {
  for (int step = 0; step < 6; ++step) co_await hand.Steer({step < 3 ? 1.0f : -1.0f, 0.5f});
  hand.ReleaseStick();
  const auto fights = [] { return IsTravelling() || IsGuided() || (Hud().AutoCombat && Hud().IsAutoSkill); };
  co_await hand.Wait("the hero to fight by himself", fights);
  ++hand.Log.Used["steering"];
}

// Whoever has just lost tries once more, and then comes back when he has grown or some time has passed.
bool MayChallengeBoss(const PlayLog& log) {
  constexpr double Growth = 1.03, LuckTurns = 300;
  return StandsBeforeBoss() &&
         (HasGrown(log, "boss", Growth) || Time::RealNow() > log.Defeats.at("boss").time + LuckTurns);
}

Routine ChallengeBoss(Hand& hand) {
  NoteDefeat(hand, "boss");
  co_await hand.Use("boss retry", Hud().StageUI->ChallengeStageBtn->Get<Button>(), IsTravelling);
}

bool CanUseDungeon(const PlayLog& log, int index) {
  const Dungeon dungeon(index);
  return !Hud().DungeonButtonLock->IsShown() && dungeon.IsUnlocked() &&
         (dungeon.Tickets() > 0 || User().DungeonAds.at(index) > 0) &&
         (dungeon.OpenLevel() > 1 || HasGrown(log, DungeonName(index)));
}

// Fights once for the next level with the keys of the day. Sweeps a beaten level with the keys from advertisements and,
// after a defeat, with all keys until the player has grown.
Routine UseDungeon(Hand& hand, int index) {
  const Dungeon dungeon(index);
  const int& ads = User().DungeonAds.at(index);
  const Ref<DungeonListPopup> list = Windows().DungeonListPopup;
  const DungeonListItem& row = *list->DungeonList.at(index);
  co_await hand.Tap(Hud().DungeonButton);
  if ((dungeon.Tickets() > 0 || dungeon.OpenLevel() == 1) && HasGrown(hand.Log, DungeonName(index))) {
    if (dungeon.Tickets() == 0) co_await hand.Use("dungeon ad", row.AdRewardBtn, Changes(ads));
    const int tickets = dungeon.Tickets();
    co_await hand.Tap(row.Button);
    co_await hand.Tap(list->DungeonInfo->PlayBtn);
    co_await Fight(hand);
    ++hand.Log.Used[DungeonName(index)];
    if (dungeon.Tickets() >= tickets) NoteDefeat(hand, DungeonName(index));
    if (dungeon.Tickets() > 0 || !Sees(list)) co_return;
  }
  while (dungeon.OpenLevel() > 1 && (dungeon.Tickets() > 0 || ads > 0)) {
    if (Sees(list->DungeonInfo)) co_await hand.Tap(list->DungeonInfo->CloseBtn);
    if (dungeon.Tickets() == 0) co_await hand.Use("dungeon ad", row.AdRewardBtn, Changes(ads));
    co_await hand.Tap(row.Button);
    co_await hand.Claim("sweep", list->DungeonInfo->SweepBtn);
  }
}

Routine FightInArena(Hand& hand) {
  const Ref<PVPUI> lobby = Windows().PVPUI;
  co_await Open(hand, Hud().PVPButton, Windows().PVPUI);
  co_await hand.Tap(lobby->BattleButton);
  // The lowest of the list who may be fought.
  Ref<Button> opponent;
  co_await hand.Wait("the opponents", [&] {
    bool isListed = false;
    for (const Ref<PVPEnemyItem>& row : lobby->BattleListPopup->EnemyItems) {
      if (Sees(row->BattleBtn)) opponent = row->BattleBtn;
      isListed |= Sees(row->CanNotBattleBtn);
    }
    return opponent || isListed;
  });
  // All of them were fought a short while ago.
  if (!opponent) co_return;
  co_await hand.Use("arena", opponent, Changes(User().PVPTicket));
  co_await Fight(hand);
  if (User().PVPTicket > 0) co_return;
  co_await hand.Tap(lobby->StoreButton);
  co_await SpendCoins(hand, "arena shop", lobby->StorePopup, User().PVPCoin);
}

Routine ClimbTower(Hand& hand) {
  constexpr int MostFloors = 5;
  const TowerPopup& lobby = TowerPlay::Lobby();
  const TowerFloorResult& result = TowerPlay::Result();
  const auto isReady = [&lobby] { return lobby.object->IsShownInTree() && lobby.challengeFloor > 0; };
  co_await hand.Tap(Hud().TowerButton);
  co_await hand.Wait("the season", isReady);
  if (TowerSeason::Score() >= TowerSeason::TopFloor()) co_return NoteDefeat(hand, "tower");
  co_await hand.Tap(lobby.SettingBtn);
  if (User().TowerSkillList != User().HeroSkillList) {
    const DeckEditor& editor = *lobby.SettingPopup->SkillSetting;
    co_await hand.Tap(lobby.SettingPopup->SettingBtn);
    co_await hand.Tap(editor.FieldSettingBtn);
    co_await hand.Tap(editor.CloseBtn);
  }
  co_await hand.Tap(lobby.SettingPopup->StartBtn);
  for (int floors = 1;; ++floors) {
    co_await FightToResult(hand);
    ++hand.Log.Used["tower"];
    const bool isOver = Sees(result.Lose) || StageManager::Instance()->TowerFloor >= TowerSeason::TopFloor();
    if (isOver) NoteDefeat(hand, "tower");
    if (isOver || floors == MostFloors) break;
    co_await hand.Tap(result.NextStageBtn);
  }
  co_await Fight(hand);
  co_await hand.Wait("the lobby", isReady);
  for (std::size_t milestone = 0; milestone < lobby.GaugeRewardBtn.size(); ++milestone)
    if (!Sees(lobby.Locked.at(milestone)) && !User().TowerPointRewardGet.at(milestone))
      co_await hand.Claim("tower milestones", lobby.GaugeRewardBtn[milestone]);
  co_await hand.Tap(lobby.ShopBtn);
  co_await SpendCoins(hand, "tower shop", lobby.StorePopup, User().TowerCoin);
}

Routine FightWorldBoss(Hand& hand) {
  co_await Open(hand, Hud().WorldBossButton, Windows().WorldBossSettingPopup);
  co_await hand.Tap(Windows().WorldBossSettingPopup->PlayBtn);
  co_await Fight(hand);
  ++hand.Log.Used["world boss"];
}

}  // namespace kestrune::autoplay
