#pragma once

#include <string_view>
#include <vector>

#include "engine/base/Decimal.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Event.h"
#include "game/data/Item.h"
#include "game/rules/ItemData.h"

namespace kestrune {

enum class QuestType : int;

// Through these functions the rules update what the screen shows of their changes; what is hidden costs nothing. Each
// subject defines its own, as in game/shop/ShopOnScreen.cpp.
struct OnScreen {
  static void RefreshPass(Item pass);
  static void RefreshFund(Item fund);
  static void RefreshMemberships();
  static void RefreshAccelerateTickets();
  static void RefreshTownTickets();
  static void RefreshTownBoosts();
  static void RefreshPackages();
  // The progress of the quests that are listed.
  static void RefreshDailyQuests();
  static void RefreshWeeklyQuests();
  static void RefreshRouletteQuests();
  static void RefreshNewMapQuests();
  static void RefreshSpendEvent();
  // The whole list, after a reset.
  static void RefillDailyQuests();
  static void RefillRouletteQuests();
  static void RefillStores();

  // On the hero everywhere: in the battle, in the town and in his window.
  static void Wear(std::string_view slot, Ref<Sprite> sprite);
  static void WearDragonSword(int swordIdx);
  // Where the hero wears that costume, the piece of his class takes its place.
  static void TakeOff(int costume);

  // The next opening of that rank list asks the server anew.
  static void OutdateStageRanks();
  static void OutdateKillRanks();
  static void OutdateSpendRanks();
  // In the office and on the guild's map.
  static void ShowGuildMembers(const class GuildData& guild);
  static void AddMainQuestProgress(QuestType type, int add);
  // What the store asks for a product; 0 while it does not say.
  static Decimal PriceOf(std::string_view product);
  static void TellStoreOfFocus(bool hasFocus);
  static void DisconnectChat();
  static void ReconnectChat();

  // What the quests of the seven days give in the end; -1 before their window has been made.
  static int WeeklyCostume();

  // After cards or costumes have come or gone: the combat power, and the hero in a running battle.
  static void RefreshHeroStats();

  static void OpenDungeons();
  static void OpenWorldBoss();
  static void AnnounceTrips();
  static void ShowRewards(const std::vector<ItemData>& rewards);
  // Runs the action when the reward window closes, after those that already wait for that.
  static void AfterRewards(Action action);
};

}  // namespace kestrune
