#include "game/data/GameData.h"
#include "game/data/Sections.h"
#include "game/data/records/BoxLevelData.h"
#include "game/data/records/DungeonLevelData.h"
#include "game/data/records/GachaLevelData.h"
#include "game/state/TableFit.h"
#include "game/state/documents/KeyDocument.h"
#include "game/state/documents/Topics.h"

namespace kestrune {
namespace {

using enum DocumentKey::Form;

void WriteDroppedItems(JsonWriter& json, const UserData& state) {
  auto dropped = state.DroppedItemList;
  std::erase_if(dropped, [](const auto& entry) { return entry.second <= 0; });
  json.Value(ToJsonText(dropped));
}

const DocumentKey keys[] = {
    KEY(0, AppVersion),
    KEY(7, AutoCreateOpt),
    KEY(1, MaxStage),
    KEY(69, RotateStage),
    KEY(71, MaxStageRewardGet),
    KEY(70, IsRotatingStage),
    KEY(2, NewMapQuestDone, Quoted),
    KEY(3, BoxLevel),
    KEY(4, BoxLevelExp),
    KEY(5, CreateCountOpt),
    KEY(6, CreateGradeOpt),
    KEY(8, CanSetNewArenaSkill),
    KEY(9, CanSetNewArenaCoworker),
    KEY(10, CanSetNewArenaDragon),
    KEY(11, ShowGachaNotice),
    KEY(12, DailyKillCount),
    KEY(13, KillCount),
    KEY(14, KillCountDest),
    KEY(63, KillRubyReward),
    KEY(16, BaseCustomSet),
    KEY(15, IsChallenging),
    KEY(17, ChallengingStage),
    KEY(18, SkillGachaLevel),
    KEY(19, CoworkerGachaLevel),
    KEY(20, RelicGachaLevel),
    KEY(21, RelicGachaExp, Plain, 1),
    KEY(22, SkillGachaExp, Plain, 1),
    KEY(23, CoworkerGachaExp, Plain, 1),
    KEY(24, EquipmentSalesGold),
    KEY(25, PromoMissionCleared, Quoted | Fixed),
    KEY(26, Cheat),
    KEY(27, JewelBoxOpenCount, Fixed),
    KEY(28, RuneCreateCount, Fixed),
    KEY(29, GuildDonate),
    KEY(30, BestTowerFloor),
    KEY(72, TowerSeasonFloor),
    KEY(73, TowerSeasonEnd),
    KEY(31, DungeonLevel, Fixed),
    KEY(32, DungeonClearStep, Fixed),
    KEY(33, TowerPointRewardGet, Quoted | Fixed),
    {34, "DroppedItemList", WriteDroppedItems, KEY(34, DroppedItemList).read},
    KEY(35, StagePassReward),
    KEY(36, LevelPassReward),
    KEY(37, BoxPassReward),
    KEY(38, SkillPassReward),
    KEY(39, CoworkerPassReward),
    KEY(40, PremiumStagePassReward),
    KEY(41, PremiumLevelPassReward),
    KEY(42, PremiumBoxPassReward),
    KEY(43, PremiumSkillPassReward),
    KEY(44, PremiumCoworkerPassReward),
    KEY(45, RubyFundReward),
    KEY(46, DragonFruitFundReward),
    KEY(47, BoxFundReward),
    KEY(48, PremiumRubyFundReward),
    KEY(49, PremiumDragonFruitFundReward),
    KEY(50, PremiumBoxFundReward),
    KEY(51, RubyFundExp),
    KEY(52, DragonFruitFundExp),
    KEY(53, BoxFundExp),
    KEY(54, RubyFundLv),
    KEY(55, DragonFruitFundLv),
    KEY(56, BoxFundLv),
    KEY(59, MemVipGetReward),
    KEY(58, MemGetReward, Fixed),
    KEY(60, TotalSpendPoint),
    KEY(68, TotalSpendPrice),
    KEY(61, TotalSpendRewardGet, Quoted),
    KEY(62, FirstBuyDraogonIdx),
    KEY(65, NewMapIdx),
    KEY(64, DragonExp),
    KEY(66, NotiReward, Fixed),
    KEY(67, NickChange),
};

}  // namespace

void GetSaveUserInfoDic(UserData& state, JsonWriter& json) {
  WriteKeys(keys, state, json);
}

void SetUserInfoData(UserData& state, const Json& document) {
  ReadKeys(keys, document, state);
  FitUserInfo(state);
  if (state.Tables.Limit<BoxLevelData>(state.BoxLevel)) state.BoxLevelExp = 0;
  for (int& level : state.DungeonLevel) state.Tables.Limit<DungeonLevelData>(level);
  for (int* level : {&state.SkillGachaLevel, &state.CoworkerGachaLevel, &state.RelicGachaLevel})
    if (state.Tables.Limit<GachaLevelData>(*level)) state.MarkRepaired(UserData::DataType::UserInfo);
  if (int& section = state.ChallengingStage; section != MidBossSection && section != StageBossSection) {
    section = state.IsRotatingStage || section > MidBossSection ? StageBossSection : MidBossSection;
    state.MarkRepaired(UserData::DataType::UserInfo);
  }
}

}  // namespace kestrune
