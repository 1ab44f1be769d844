#pragma once

#include "engine/scene/Enum.h"

namespace kestrune {

// The currencies, tickets, town goods and purchase rights. The same numbers are the asset codes of the player's state.
ENUM(Item, Gold = 300001, Dia = 300002, CoworkerTicket = 300005, DragonFruit = 300006, DragonTear = 300007,
     DragonSoul = 300008, DragonSkin = 300009, DragonPie = 300010, DungeonTicket1 = 300011, DungeonTicket2 = 300012,
     DungeonTicket3 = 300013, DungeonTicket4 = 300014, DungeonTicket5 = 300015, RelicTicket = 300016,
     RuneTicket = 300017, AccelerateTicket = 300018, LumberyTicket = 300019, Wood = 300020, Rock = 300021,
     DragonCrops = 300022, FertBasic = 300023, FertPro = 300024, SeedBasic = 300025, SeedMid = 300026,
     SeedHigh = 300027, FarmHammer = 300028, AnimalCoin = 300029, TrainingCoin = 300030, RouletteCoin = 300031,
     PVPTicket = 300032, PVPCoin = 300033, GuildDungeonTicket = 300034, GuildCoin = 300035, EquipmentDia = 300036,
     JewelKey1 = 300037, JewelKey2 = 300038, JewelKey3 = 300039, GuildBossTicket = 300040, FishingHammer = 300041,
     CostumeTicket = 300042, TowerCoin = 300043, Box = 300044, SkillTicket = 300045, WorldBossTicket = 300046,
     EventCoin = 300047, ADFree = 300048, StagePass = 300049, LevelPass = 300050, BoxPass = 300051, SkillPass = 300052,
     CoworkerPass = 300053, RubyFund = 300054, DragonFruitFund = 300055, BoxFund = 300056, Membership1 = 300057,
     Membership2 = 300058, Membership3 = 300059, ClassUpTicket = 300060);

// The highest code, for whoever goes through all of them.
inline constexpr Item LastItem = Item::ClassUpTicket;

}  // namespace kestrune
