#pragma once

// What the player has in numbers: the method of Root that grants it, its name among the items, its field in UserData,
// the type of its amounts, and what a new player starts with.
#define CURRENCIES(ASSET)                                                      \
  ASSET(AddGold, Gold, Gold, double, 500)                                      \
  ASSET(AddDia, Dia, Dia, std::int64_t, 0)                                     \
  ASSET(AddCoworkerTicket, CoworkerTicket, CoworkerTicket, int, 90)            \
  ASSET(AddDragonFruit, DragonFruit, DragonFruit, int, 50)                     \
  ASSET(AddDragonTear, DragonTear, DragonTear, int, 150)                       \
  ASSET(AddDragonSoul, DragonSoul, DragonSoul, int, 5)                         \
  ASSET(AddDragonSkin, DragonSkin, DragonSkin, int, 50)                        \
  ASSET(AddDragonPie, DragonPie, DragonPie, int, 200)                          \
  ASSET(AddDungeonTicket1, DungeonTicket1, DungeonTicket1, int, 2)             \
  ASSET(AddDungeonTicket2, DungeonTicket2, DungeonTicket2, int, 2)             \
  ASSET(AddDungeonTicket3, DungeonTicket3, DungeonTicket3, int, 2)             \
  ASSET(AddDungeonTicket4, DungeonTicket4, DungeonTicket4, int, 2)             \
  ASSET(AddDungeonTicket5, DungeonTicket5, DungeonTicket5, int, 2)             \
  ASSET(AddRelicTicket, RelicTicket, RelicTicket, int, 100)                    \
  ASSET(AddRuneTicket, RuneTicket, RuneTicket, int, 100)                       \
  ASSET(AddAccelerateTicket, AccelerateTicket, AccelerateTicket, int, 25)      \
  ASSET(AddLumberyTicket, LumberyTicket, LumberyTicket, int, 1)                \
  ASSET(AddWood, Wood, Wood, std::int64_t, 500)                                \
  ASSET(AddRock, Rock, Rock, std::int64_t, 500)                                \
  ASSET(AddDragonCrops, DragonCrops, DragonCrops, int, 1000)                   \
  ASSET(AddFertBasic, FertBasic, FertBasic, int, 25)                           \
  ASSET(AddFertPro, FertPro, FertPro, int, 25)                                 \
  ASSET(AddSeedBase, SeedBasic, SeedBasic, int, 10)                            \
  ASSET(AddSeedMid, SeedMid, SeedMid, int, 10)                                 \
  ASSET(AddSeedHigh, SeedHigh, SeedHigh, int, 10)                              \
  ASSET(AddFarmHammer, FarmHammer, FarmHammer, int, 50)                        \
  ASSET(AddAnimalCoin, AnimalCoin, AnimalCoin, int, 10)                        \
  ASSET(AddTrainingCoin, TrainingCoin, TrainingCoin, int, 400)                 \
  ASSET(AddRouletteCoin, RouletteCoin, RouletteCoin, int, 0)                   \
  ASSET(AddPVPTicket, PVPTicket, PVPTicket, int, 5)                            \
  ASSET(AddPVPCoin, PVPCoin, PVPCoin, int, 0)                                  \
  ASSET(AddGuildDungeonTicket, GuildDungeonTicket, GuildDungeonTicket, int, 2) \
  ASSET(AddGuildCoin, GuildCoin, GuildCoin, int, 0)                            \
  ASSET(AddEquipmentDia, EquipmentDia, EquipmentDia, int, 100)                 \
  ASSET(AddJewelKey1, JewelKey1, JewelKey1, int, 10)                           \
  ASSET(AddJewelKey2, JewelKey2, JewelKey2, int, 10)                           \
  ASSET(AddJewelKey3, JewelKey3, JewelKey3, int, 10)                           \
  ASSET(AddGuildBossTicket, GuildBossTicket, GuildBossTicket, int, 2)          \
  ASSET(AddFishingHammer, FishingHammer, FishingHammer, int, 20)               \
  ASSET(AddCostumeTicket, CostumeTicket, CostumeTicket, int, 0)                \
  ASSET(AddTowerCoin, TowerCoin, TowerCoin, int, 0)                            \
  ASSET(AddBox, Box, ItemBox, int, 300)                                        \
  ASSET(AddSkillTicket, SkillTicket, SkillTicket, int, 90)                     \
  ASSET(AddWorldBossTicket, WorldBossTicket, WorldBossTicket, int, 2)          \
  ASSET(AddEventCoin, EventCoin, EventCoin, int, 0)

// What is bought for money: 1 and more when owned.
#define PURCHASES(ASSET)                                              \
  ASSET(AddADFree, ADFree, ADFree, int, 0)                            \
  ASSET(AddStagePass, StagePass, StagePass, int, 0)                   \
  ASSET(AddLevelPass, LevelPass, LevelPass, int, 0)                   \
  ASSET(AddBoxPass, BoxPass, BoxPass, int, 0)                         \
  ASSET(AddSkillPass, SkillPass, SkillPass, int, 0)                   \
  ASSET(AddCoworkerPass, CoworkerPass, CoworkerPass, int, 0)          \
  ASSET(AddRubyFund, RubyFund, RubyFund, int, 0)                      \
  ASSET(AddDragonFruitFund, DragonFruitFund, DragonFruitFund, int, 0) \
  ASSET(AddBoxFund, BoxFund, BoxFund, int, 0)                         \
  ASSET(AddMembership1, Membership1, Membership1, int, 0)             \
  ASSET(AddMembership2, Membership2, Membership2, int, 0)             \
  ASSET(AddMembership3, Membership3, Membership3, int, 0)

// The last one has no use yet and cannot be granted.
#define ASSETS(ASSET) \
  CURRENCIES(ASSET)   \
  PURCHASES(ASSET)    \
  ASSET(AddClassUpTicket, ClassUpTicket, ClassUpTicket, int, 0)
