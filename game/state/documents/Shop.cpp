#include "game/state/TableFit.h"
#include "game/state/documents/KeyDocument.h"
#include "game/state/documents/Topics.h"

namespace kestrune {
namespace {

using enum DocumentKey::Form;

const DocumentKey storeKeys[] = {
    KEY(0, StoreBuyCountDic, Quoted),
    KEY(1, PVPStoreBuyCountDic, Quoted),
    KEY(2, GuildStoreBuyCountDic, Quoted),
    KEY(3, TowerStoreBuyCountDic, Quoted),
    KEY(4, DailyPackBuyCount, Quoted),
    KEY(5, WeeklyPackBuyCount, Quoted),
    KEY(6, MonthlyPackBuyCount, Quoted),
    KEY(10, IAPBuyCountDic, Quoted),
    KEY(11, EPackBuyCount, Quoted),
    KEY(13, ConPackBuyCount, Quoted),
    KEY(14, ConsumePackBuyCount, Quoted),
    KEY(9, MonthlyPackResetTime),
    KEY(12, EquipmentStepup),
};

const DocumentKey adKeys[] = {
    KEY(0, OfflineAd),       KEY(1, BoxLevelUpAd),   KEY(2, DungeonAds, Fixed), KEY(3, FarmAd),
    KEY(4, FarmStructureAd), KEY(5, HeroTrainingAd), KEY(6, DragonTrainingAd),  KEY(7, DragonSwordAd),
    KEY(8, FishingAd),       KEY(9, LabAd),          KEY(11, DragonTripAd),     KEY(12, RuneAd1),
    KEY(13, RuneAd2),        KEY(14, JewelAd1),      KEY(15, JewelAd2),
};

const DocumentKey freeKeys[] = {
    KEY(0, SRankFree),     KEY(1, KRankFree),     KEY(2, FirstCharFree),  KEY(3, FirstDragonFree),
    KEY(4, FirstSlotFree), KEY(5, RPackFree),     KEY(6, TotalSpendFree), KEY(7, CostumeFree),
    KEY(8, PackFree),      KEY(9, EventPackFree), KEY(10, ConsumeFree),   KEY(13, ConsumeRankFree),
    KEY(11, RuneFree),     KEY(12, JewelFree),    KEY(14, NewMapFree),
};

}  // namespace

void GetSaveStoreDic(UserData& state, JsonWriter& json) {
  WriteKeys(storeKeys, state, json);
}

void SetStoreData(UserData& state, const Json& document) {
  ReadKeys(storeKeys, document, state);
  FitStore(state);
}

void GetSaveAdDic(UserData& state, JsonWriter& json) {
  WriteKeys(adKeys, state, json);
}

void SetAdData(UserData& state, const Json& document) {
  ReadKeys(adKeys, document, state);
}

void GetSaveDailyFreeDic(UserData& state, JsonWriter& json) {
  WriteKeys(freeKeys, state, json);
}

void SetDailyFreeData(UserData& state, const Json& document) {
  ReadKeys(freeKeys, document, state);
}

}  // namespace kestrune
