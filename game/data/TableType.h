/*
 * Names the tables of game data. A row record ties itself to its table through a static constant
 * `Table`, as BoxLevelData does with BoxLevel, so code that has the record type can tell the table
 * from it. DragonTrainingData carries no such constant, and its table has to be named apart from
 * the type.
 */
#pragma once

#include "engine/scene/Enum.h"

namespace kestrune {

// Records refer to these names in their `Table` constants, so a renamed value must be changed
// there as well.
ENUM(TableType, Localize, Character, CharacterResource, PlayerStat, Stage, Colony, Dragon, Equipment, Coworker,
     HeroSkill, BoxLevel, GachaLevel, GachaExp, Customize, ClassCostume, HeroClass, HeroStat, HeroClassSkill,
     HeroStatLevel, HeroPromotion, DungeonStage, Lumbery, TempleLevel, TempleBuff, DragonRelic, DragonRelicGacha,
     RelicGachaExp, DragonSwordRune, DragonSwordRuneGacha, ItemTable, Quest, Training, SwordTraining, Lab, Farm,
     FarmLevel, DailyQuest, DailyQuestPointReward, TutorialQuest, WeeklyQuest, Store, Roulette, CustomizeSet,
     RouletteQuest, PVPStore, GuildDungeon, GuildLevel, GuildStore, TowerStore, EquipmentSlotInfo, EquipmentSlotExp,
     Jewel, JewelGacha, PVPLeague, DropFarming, TowerStage, FusionRune, DragonTrip, DragonTripExp, Fishing,
     FishingLevel, Dish, CookFarming, CookLevel, OfflineReward, TowerPointReward, DragonLevel, NewMapQuest, Profile,
     EventQuest, IAP, RouletteGauge, HeroExp, EquipmentStepUp, ConsumeLegendShop, StagePass, LevelPass, BoxPass,
     SkillPass, CoworkerPass, RubyFund, DragonFruitFund, BoxFund, Membership1, Membership2, Membership3, Membership4,
     TotalSpendReward, PVPReward, RuneUpgrade, WorldBossRankReward, ConsumeRankReward, PVPWeeklyReward, PVPDailyReward,
     TowerRankReward, BoxOpen, DungeonLevel, DragonInfo, DragonSwordInfo, BoxGradeOpen, LinkEvent, DragonSwordStat,
     PVPPoint, BossSkill);

}  // namespace kestrune
