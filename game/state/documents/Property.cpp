#include "game/data/GameData.h"
#include "game/data/records/SwordTrainingData.h"
#include "game/data/records/TrainingData.h"
#include "game/state/Records.h"
#include "game/state/TableFit.h"
#include "game/state/documents/KeyDocument.h"
#include "game/state/documents/Topics.h"

namespace kestrune {
namespace {

using enum DocumentKey::Form;

void WriteSlots(JsonWriter& json, const UserData& state) {
  std::vector<EquipmentSlotData> slots = state.EquipmentSlotDatas;
  for (EquipmentSlotData& slot : slots)
    for (std::size_t socket = 0; socket < slot.Jewels.size(); ++socket)
      if (slot.Jewels[socket] == -1) slot.Jewels[socket] = slot.UnknownJewels[socket];
  json.Value(ToJsonText(slots));
}

void WriteWornEquipment(JsonWriter& json, const UserData& state) {
  std::vector<Held<Equipment>> worn;
  for (const Held<Equipment>& piece : state.InvenEquipmentDic)
    if (std::ranges::count(state.EquippedList, piece->ID)) worn.push_back(piece);
  json.Value(ToJsonText(worn));
}

void WriteFusionRunes(JsonWriter& json, const UserData& state) {
  std::vector<FusionRune> runes = state.FusionRunes;
  runes.insert(runes.end(), state.Unknown.FusionRunes.begin(), state.Unknown.FusionRunes.end());
  json.Value(ToJsonText(runes));
}

void WriteNickname(JsonWriter& json, const UserData& state) {
  json.Value(state.GetAccountInfo(UserData::AccountInfoType::NickName));
}

const DocumentKey keys[] = {
    KEY(0, PlayerLevel, Required),
    KEY(2, Exp, Required),
    KEY(1, Stat, Quoted),
    KEY(3, CurrentStage, Required),
    KEY(4, CurrentSection),
    KEY(5, CurrDragonIdx),
    KEY(6, EquippedList, Quoted | Fixed | Required),
    KEY(7, CoworkerList, Quoted | Fixed),
    KEY(8, HeroSkillList, Quoted | Fixed),
    KEY(41, DragonRelicList, Quoted | Fixed),
    KEY(42, DragonSwordRuneList, Quoted | Fixed),
    KEY(20, PVPSkillList, Quoted | Fixed),
    KEY(21, PVPCoworkerList, Quoted | Fixed),
    KEY(22, PVPDragonIdx),
    KEY(23, GuildSkillList, Quoted | Fixed),
    KEY(24, GuildCoworkerList, Quoted | Fixed),
    KEY(25, GuildDragonIdx),
    KEY(29, GuildBossSkillList, Quoted | Fixed),
    KEY(30, GuildBossCoworkerList, Quoted | Fixed),
    KEY(31, GuildBossDragonIdx),
    KEY(9, DragonLevel),
    KEY(10, DragonExp, NotRead),
    KEY(11, DragonSwordLevel),
    KEY(16, DragonSword),
    KEY(14, HeroClass),
    KEY(17, TrainingLevel),
    KEY(18, TrainingStat, Fixed),
    KEY(15, Promotion),
    KEY(19, HasEventDragon, Quoted),
    {32, "EquipmentSlotDatas", WriteSlots, KEY(32, EquipmentSlotDatas).read},
    {40, "FusionRunes", WriteFusionRunes, KEY(40, FusionRunes, Quoted).read},
    {33, "Equipments", WriteWornEquipment},
    FieldKey(34, "EquippedCoworker", &UserData::CoworkerDic, Quoted | NotRead),
    FieldKey(35, "EquippedHeroSkill", &UserData::HeroSkillDic, Quoted | NotRead),
    FieldKey(36, "EquippedDragonRelics", &UserData::DragonRelicDic, Quoted | NotRead),
    FieldKey(38, "Dragons", &UserData::DragonList, Quoted | NotRead),
    FieldKey(39, "CostumeDic", &UserData::CustomizeDic, Quoted | NotRead),
    KEY(27, WorldBossSkillList, Quoted | Fixed),
    KEY(26, WorldBossDragonList, Quoted | Fixed),
    KEY(28, TowerSkillList, Quoted | Fixed),
    KEY(43, ProfileIcon, Quoted),
    {44, "Nickname", WriteNickname},
    KEY(46, MembershipStar),
};

}  // namespace

void GetSavePropertyDic(UserData& state, JsonWriter& json) {
  SaveEach(state.InvenEquipmentDic);
  SaveEach(state.CoworkerDic);
  SaveEach(state.HeroSkillDic);
  SaveEach(state.DragonRelicDic);
  SaveEach(state.EquipmentSlotDatas);
  SaveEach(state.FusionRunes);
  SaveEach(state.DragonList);
  WriteKeys(keys, state, json);
}

void SetPropertyData(UserData& state, const Json& document) {
  ReadKeys(keys, document, state);
  state.CurrentStage = std::max(state.CurrentStage, 0);
  FillUp(state.Stat, int(BlankState().Stat.size()));
  state.Tables.Limit<SwordTrainingData>(state.DragonSwordLevel);
  state.Tables.Limit<TrainingData>(state.TrainingLevel);
  FitProperty(state);
}

}  // namespace kestrune
