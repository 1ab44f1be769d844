#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/hud/HUD.h"
#include "game/modes/DungeonInfoPopup.h"
#include "game/modes/DungeonListItem.h"
#include "game/modes/DungeonListPopup.h"
#include "game/rules/Dungeon.h"
#include "game/rules/ItemData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/RewardWindow.h"
#include "harness/BootedGame.h"
#include "harness/StagePlay.h"
#include "tours/Finger.h"
#include "tours/Tour.h"

namespace kestrune {

using namespace StagePlay;

namespace {

Routine Enter(int index) {
  Root::Instance()->LoadDungeon(index, 1);
  co_await NextLoad();
  Hero().Invincible = true;
}

}  // namespace

WALK(DungeonsMenu) {
  BootedGame game;
  co_await game.Play("ready-hour");
  ContentUI::Instance().CloseAllContent();
  Dungeon(4).AddTickets(-Dungeon(4).Tickets());
  Root::Instance()->HUD->DungeonButton->Press();
  DungeonListPopup& list = *ContentUI::Instance().DungeonListPopup;
  list.DungeonList[0]->ActivateArrow();
  co_await Seconds{0.6f};
  tour.Picture("list");
  co_await Finger::Tap(list.DungeonList[0]->Button->object);
  co_await Seconds{0.6f};
  tour.Picture("orchard");
  list.ActivateDungeonInfo(Dungeon::Treasury);
  co_await Seconds{0.6f};
  tour.Picture("four rewards");
  ShowRewards({Root::Instance()->AddRewardByID(Item::DragonFruit, 20)});
  co_await Seconds{1};
  Root::Instance()->HUD->RewardWindow->CloseBtn->Press();
  co_await Seconds{1.25f};
  tour.Picture("collected");
}

WALK(DungeonsFights) {
  BootedGame game;
  co_await game.Play("ready-hour");
  for (int index = 0; index < Dungeon::Treasury; ++index) {
    co_await Enter(index);
    co_await Until{[] { return Time::Scale() == 0; }};
    // The fight must still be open when the next dungeon is loaded.
    for (const Ref<Player>& boss : StageManager::Instance()->Boss) boss->EntireHP = boss->HP = 1e7;
    co_await RealSeconds{1.6f};
    tour.Picture("introduction");
    co_await BossFight();
    co_await Seconds{2};
    tour.Picture("fight");
  }
  co_await Enter(Dungeon::Treasury);
  co_await BossFight();
  co_await Seconds{31.8f};
  tour.Picture("treasury");
  co_await Until{[] { return StageManager::Instance()->Result != StageManager::Outcome::Open; }};
  co_await Seconds{2};
  tour.Picture("cleared");
  co_await NextLoad();
  co_await Seconds{2};
  tour.Picture("paid");
}

}  // namespace kestrune
