#include "game/data/GameData.h"
#include "game/data/records/FarmTableData.h"
#include "game/data/records/FishingLevelData.h"
#include "game/data/records/TempleLevelData.h"
#include "game/state/Records.h"
#include "game/state/TableFit.h"
#include "game/state/documents/KeyDocument.h"
#include "game/state/documents/Topics.h"

namespace kestrune {
namespace {

using enum DocumentKey::Form;

const DocumentKey farmKeys[] = {
    KEY(0, FarmLevel),
    KEY(13, FarmHouseLevel),
    KEY(1, FarmDogLevel),
    KEY(2, FarmCarriageLevel),
    KEY(3, HouseUpgradeTime, Time),
    KEY(4, DogUpgradeTime, Time),
    KEY(5, CarriageUpgradeTime, Time),
    KEY(6, IsHouseUpgrading),
    KEY(7, IsDogUpgrading),
    KEY(8, IsCarriageUpgrading),
    KEY(9, FarmExp),
    FieldKey(10, "FarmData", &UserData::FarmDatas, Quoted | Fixed),
    FieldKey(11, "AnimalData", &UserData::AnimalDatas, Quoted),
};

const DocumentKey labKeys[] = {
    KEY(0, UpgradingLab),
    KEY(1, LabUpgradeTime, Time),
    KEY(2, LabDic, Quoted),
};

const DocumentKey cookKeys[] = {
    KEY(0, CookLevel), KEY(1, CookExp), KEY(4, CookTicket), KEY(2, Dishes, Quoted), KEY(3, Ingredients, Quoted),
};

const DocumentKey fishingKeys[] = {
    KEY(0, FishingSpotLevel),
    KEY(1, SpotUpgradeTime, Time),
    KEY(2, FishingTicket, Plain, 3),
    KEY(3, FishingPlayCnt),
};

const DocumentKey templeKeys[] = {
    KEY(0, TempleLevel),
    KEY(1, TempleExp, Plain, 1),
    KEY(2, TempleCard, Fixed),
    KEY(3, TempleCardGrade, Fixed, std::vector(6, -1)),
    KEY(4, TempleCardChained, Fixed),
};

}  // namespace

void GetSaveFarmDic(UserData& state, JsonWriter& json) {
  WriteKeys(farmKeys, state, json);
}

void SetFarmData(UserData& state, const Json& document) {
  ReadKeys(farmKeys, document, state);
  for (int id = 0; int* level : {&state.FarmHouseLevel, &state.FarmDogLevel, &state.FarmCarriageLevel})
    if (const auto* building = state.Tables.Rows<FarmTableData>().Find(id++))
      *level = std::min(*level, building->MaxLevel);
}

void GetSaveLabDic(UserData& state, JsonWriter& json) {
  SaveEach(state.LabDic);
  WriteKeys(labKeys, state, json);
}

void SetLabData(UserData& state, const Json& document) {
  ReadKeys(labKeys, document, state);
  FitLabs(state);
}

void GetSaveCookDic(UserData& state, JsonWriter& json) {
  WriteKeys(cookKeys, state, json);
}

void SetCookData(UserData& state, const Json& document) {
  ReadKeys(cookKeys, document, state);
  FitCook(state);
}

void GetSaveFishingDic(UserData& state, JsonWriter& json) {
  WriteKeys(fishingKeys, state, json);
}

void SetFishingData(UserData& state, const Json& document) {
  ReadKeys(fishingKeys, document, state);
  state.Tables.Limit<FishingLevelData>(state.FishingSpotLevel);
}

void GetSaveTempleDic(UserData& state, JsonWriter& json) {
  WriteKeys(templeKeys, state, json);
}

void SetTempleData(UserData& state, const Json& document) {
  ReadKeys(templeKeys, document, state);
  state.Tables.Limit<TempleLevelData>(state.TempleLevel);
}

}  // namespace kestrune
