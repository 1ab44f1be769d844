// What the notice dots ask: is there something to do now? A row or record that is missing answers no.

#include <algorithm>

#include "game/app/Root.h"
#include "game/app/device/DeviceSettings.h"
#include "game/data/GameData.h"
#include "game/data/TransformationData.h"
#include "game/data/records/CustomizeData.h"
#include "game/data/records/CustomizeSetData.h"
#include "game/data/records/DragonSwordRuneData.h"
#include "game/data/records/DragonTrainingData.h"
#include "game/data/records/DragonTripData.h"
#include "game/data/records/FundData.h"
#include "game/data/records/JewelData.h"
#include "game/data/records/LabData.h"
#include "game/data/records/NewMapQuestData.h"
#include "game/data/records/PassData.h"
#include "game/data/records/PromotionData.h"
#include "game/data/records/RuneUpgradeData.h"
#include "game/data/records/SwordTrainingData.h"
#include "game/data/records/TrainingData.h"
#include "game/net/requests/MailInfo.h"
#include "game/net/requests/OpenClaim.h"
#include "game/rules/CostumeSets.h"
#include "game/rules/EventRollovers.h"
#include "game/rules/OnScreen.h"
#include "game/rules/PromotionMissions.h"
#include "game/rules/SavedList.h"
#include "game/rules/TimeManager.h"
#include "game/state/StoredTime.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {

template <class Row>
const Row* Find(const Root& root, int id) {
  return root.GameData->TableDataDic<Row>().Find(id);
}

bool HasPassed(const Root& root, const std::string& time) {
  return root.TimeManager->NowTime >= ToSeconds(time);
}

// Something is claimable between the last claimed step of a track and the player's progress.
template <class Row>
bool HasStep(const Root& root, int claimed, int progress) {
  return std::ranges::any_of(root.GameData->TableDataDic<Row>(),
                             [=](const Row& step) { return claimed < step.ID && step.ID <= progress; });
}
template <class Row>
bool HasReward(const Root& root, int progress, int claimed, int premium, int premiumClaimed) {
  return HasStep<Row>(root, claimed, progress) || (premium >= 1 && HasStep<Row>(root, premiumClaimed, progress));
}

template <class Cards>
bool HasGrownCard(const Cards& cards) {
  return std::ranges::any_of(cards, [](const auto& card) { return card.second.Exp >= card.second.GetLeveUpExp(); });
}

constexpr Tutorial FromTheStart = Tutorial::DragonTrip;

// Places open one after another; the last entry holds for all that follow.
template <class Level, std::size_t Count>
bool HasEmptyPlace(const std::vector<int>& places, const Level (&opensAt)[Count], Level reached, bool goesOn) {
  for (std::size_t i = 0; i < places.size() && (goesOn || i < Count); ++i)
    if (places[i] == -1 && reached >= opensAt[std::min(i, Count - 1)]) return true;
  return false;
}

}  // namespace

// --- The town

bool Root::CanPlantFarm() const {
  if (UserData->SeedBasic < 1 && UserData->SeedMid < 1 && UserData->SeedHigh < 1) return false;
  return std::ranges::any_of(UserData->FarmDatas, [](const FarmData& plot) { return !plot.Locked && plot.Seed == -1; });
}
bool Root::CanHarvestFarm() const {
  return std::ranges::any_of(UserData->FarmDatas,
                             [this](const FarmData& plot) {
                               return !plot.Locked && plot.Seed != -1 && HasPassed(*this, plot.HarvestTimes);
                             }) ||
         // A hungry animal waits for the player, too.
         std::ranges::any_of(UserData->AnimalDatas, [this](const AnimalData& animal) {
           return !animal.Feed || HasPassed(*this, animal.HarvestTimes);
         });
}

bool Root::HasUpgradableLab() const {
  if (!HasPassed(*this, UserData->LabUpgradeTime)) return false;
  // An upgrade that has ended while the game was closed takes effect only at the next visit to the lab.
  if (UserData->UpgradingLab != -1) return true;
  const auto levelOf = [this](int lab) {
    const auto found = UserData->LabDic.find(lab);
    return found == UserData->LabDic.end() ? -1 : found->second.LV;
  };
  return std::ranges::any_of(GameData->TableDataDic<LabData>(), [&](const LabData& row) {
    const int level = levelOf(row.ID);
    const std::int64_t goods = row.GoodsType != 0 ? UserData->Rock : UserData->Wood;
    return level >= 0 && level < row.MaxLevel && (row.PrevLab == -1 || levelOf(row.PrevLab) >= row.Condition) &&
           goods >= std::int64_t(row.GoodsMOD) * (level + 1);
  });
}

bool Root::HasEmptyDragonTripRegion() const {
  return std::ranges::any_of(GameData->TableDataDic<DragonTripData>(), [this](const DragonTripData& row) {
    return std::ranges::find(UserData->TripDragonList, row.ID, &TripDragon::Region) == UserData->TripDragonList.end();
  });
}

bool Root::HasDragon(int idx) const {
  const auto& dragons = TransformationData->DataList;
  return idx >= 0 && idx < int(dragons.size()) && IsDragonOwned(dragons[idx]);
}

// --- The hero

// When the wait after a training level is over, opening the window leads to the next one.
bool Root::HasUpgradableStat() const {
  const auto* row = Find<TrainingData>(*this, UserData->TrainingLevel);
  if (IsCharacterMaxTrained())
    return Find<TrainingData>(*this, UserData->TrainingLevel + 1) && HasPassed(*this, UserData->HeroTrainingTime);
  return row && std::ranges::any_of(UserData->TrainingStat, [&](int points) {
           return points < row->MaxLevel &&
                  UserData->TrainingCoin >= row->BaseCash + std::int64_t(row->CashMod) * points;
         });
}
bool Root::IsCharacterMaxTrained() const {
  const auto* row = Find<TrainingData>(*this, UserData->TrainingLevel);
  return row && std::ranges::all_of(UserData->TrainingStat, [row](int points) { return points >= row->MaxLevel; });
}

bool Root::HasUpgradableSkill() const {
  return HasGrownCard(UserData->HeroSkillDic);
}
bool Root::HasUpgradableCoworker() const {
  return HasGrownCard(UserData->CoworkerDic);
}
bool Root::HasEmptySkillSlot() const {
  constexpr Tutorial opensAt[] = {FromTheStart, Tutorial::SkillSlot1, Tutorial::SkillSlot2, Tutorial::SkillSlot3,
                                  Tutorial::SkillSlot4};
  return HasEmptyPlace(UserData->HeroSkillList, opensAt, UserData->Tutorial, false);
}
bool Root::HasEmptyCoworkerSlot() const {
  constexpr Tutorial opensAt[] = {FromTheStart, Tutorial::PetSlot1, Tutorial::PetSlot2};
  return HasEmptyPlace(UserData->CoworkerList, opensAt, UserData->Tutorial, false);
}

bool Root::HasClearablePromotion() const {
  const auto* row = Find<PromotionData>(*this, UserData->Promotion);
  // The highest rank has no missions in use.
  if (!row || UserData->Promotion >= GameData->TableDataDic<PromotionData>().size() - 1) return false;
  for (int i = 0; i < int(UserData->PromoMissionCleared.size()); ++i)
    if (!UserData->PromoMissionCleared[i] && IsMissionMet(*row, i)) return true;
  return false;
}

bool Root::HasNewCustomSet() const {
  if (DeviceSettings::CustomSet.Get() != 0) return false;
  const auto* first = Find<CustomizeSetData>(*this, 0);
  return first && IsSetOwned(*first);
}

// Walks what is marked new instead of the whole wardrobe.
bool Root::HasNewCustomize(const std::function<bool(CustomizeType)>& isAsked) const {
  constexpr int starters[] = {500000, 501000, 502000, 502500, 503000};
  const auto& owned = UserData->CustomizeItems;
  return std::ranges::any_of(UserData->CustomNewDic, [&](const auto& entry) {
    const auto [id, isNew] = entry;
    if (!isNew || std::ranges::find(starters, id) != std::end(starters)) return false;
    const auto* row = Find<CustomizeData>(*this, id);
    return row && isAsked(row->Type) && std::ranges::find(owned, id) != owned.end();
  });
}
bool Root::HasNewCustomizeItem(CustomizeType type) const {
  return HasNewCustomize([type](CustomizeType other) { return other == type; });
}
bool Root::HasNewCustomizeItem() const {
  return HasNewCustomize([](CustomizeType type) { return type != CustomizeType::Shield; });
}

// --- Equipment

bool Root::HasUnEquippedSlotJewel(int slot) const {
  return std::ranges::any_of(UserData->JewelDict, [&](const auto& held) {
    return held.second >= 1 && GetSameStatJewelCountInSlot(held.first, slot) < MostJewelsOfAStat;
  });
}
int Root::GetSameStatJewelCountInSlot(int jewel, int slot) const {
  const auto* asked = Find<JewelData>(*this, jewel);
  if (!asked) return 0;
  return int(std::ranges::count_if(UserData->EquipmentSlotDatas.at(slot).Jewels, [&](int id) {
    const auto* row = id == -1 ? nullptr : Find<JewelData>(*this, id);
    return row && row->StatType == asked->StatType;
  }));
}

// --- Dragons

bool Root::HasUpgradableDragonStat() const {
  const int current = UserData->CurrDragonIdx;
  if (current < 0 || current >= int(UserData->DragonList.size())) return false;
  const Dragon& dragon = UserData->DragonList[current];
  const auto rows = GameData->DragonTrainingDataDic(current);
  const auto* row = rows.Find(dragon.DragonTrainingLevel);
  if (row && std::ranges::all_of(dragon.DragonTrainingStat, [row](int points) { return points >= row->MaxLevel; }))
    return rows.Find(dragon.DragonTrainingLevel + 1) && HasPassed(*this, dragon.DtrainingTime);
  return row && std::ranges::any_of(dragon.DragonTrainingStat, [&](int points) {
           return points < row->MaxLevel &&
                  UserData->DragonPie >= row->BaseGoods + std::int64_t(row->GoodsMod) * points;
         });
}
bool Root::HasUpgradableDragonSwordStat() const {
  const auto* row = Find<SwordTrainingData>(*this, UserData->DragonSwordLevel);
  return row && UserData->DragonSkin >= row->LevelUpPrice &&
         std::ranges::any_of(UserData->DragonSwordStat, [](int points) { return points < 1; });
}
bool Root::HasUpgradableDragonRelic() const {
  return HasGrownCard(UserData->DragonRelicDic);
}
bool Root::HasUpgradableDragonSwordRune() const {
  constexpr int bestGrade = 7;
  return std::ranges::any_of(UserData->DragonSwordRuneDict, [this](const auto& owned) {
    const auto* rune = owned.second >= 1 ? Find<DragonSwordRuneData>(*this, owned.first) : nullptr;
    const auto* upgrade = rune && rune->Grade < bestGrade ? Find<RuneUpgradeData>(*this, rune->Grade) : nullptr;
    return upgrade && UserData->DragonTear >= upgrade->EnhanceCost;
  });
}
bool Root::HasEmptyRelicSlot() const {
  constexpr int opensAt[] = {0, 0, 15, 30, 45, 60};
  return HasEmptyPlace(UserData->DragonRelicList, opensAt, UserData->DragonLevel, true);
}
bool Root::HasEmptyRuneSlot() const {
  constexpr int opensAt[] = {0, 0, 3, 5, 7, 10};
  return HasEmptyPlace(UserData->DragonSwordRuneList, opensAt, UserData->DragonSwordLevel, true);
}
std::vector<Dragon> Root::GetAllUnlockedDragons() const {
  std::vector<Dragon> unlocked;
  const std::size_t count = std::min(TransformationData->DataList.size(), UserData->DragonList.size());
  for (std::size_t place = 0; place < count; ++place)
    if (IsDragonUnlocked(int(place))) unlocked.push_back(UserData->DragonList[place]);
  return unlocked;
}

// --- Quests

// For whoever has done everything in all seven days.
bool Root::CanGetWeeklyMissionCustom() const {
  const int costume = OnScreen::WeeklyCostume();
  const auto& owned = UserData->CustomizeItems;
  if (costume < 0 || std::ranges::find(owned, costume) != owned.end()) return false;
  return std::ranges::all_of(GameData->TableDataDic<WeeklyQuestData>(), [this](const WeeklyQuestData& row) {
    const auto quest = UserData->WeeklyQuestDic.find(row.ID);
    return row.Day <= UserData->WeeklyQuestDay && quest != UserData->WeeklyQuestDic.end() && quest->second.GetReward;
  });
}

bool Root::CanGetNewMapQuestCustom() const {
  const auto& owned = UserData->CustomizeItems;
  return std::ranges::any_of(UserData->NewMapQuest, [&](const auto& quest) {
    const auto* row = quest.Reward == 1 ? Find<NewMapQuestData>(*this, quest.ID) : nullptr;
    return row && std::ranges::find(owned, row->CustomRewardID) == owned.end();
  });
}

// --- Passes and funds

bool Root::CanGetStagePassReward() const {
  const auto& user = *UserData;
  return HasReward<StagePassData>(*this, user.MaxStage, user.StagePassReward, user.StagePass,
                                  user.PremiumStagePassReward);
}
bool Root::CanGetLevelPassReward() const {
  const auto& user = *UserData;
  return HasReward<LevelPassData>(*this, user.PlayerLevel, user.LevelPassReward, user.LevelPass,
                                  user.PremiumLevelPassReward);
}
bool Root::CanGetBoxPassReward() const {
  const auto& user = *UserData;
  return HasReward<BoxPassData>(*this, user.BoxLevel, user.BoxPassReward, user.BoxPass, user.PremiumBoxPassReward);
}
bool Root::CanGetSkillPassReward() const {
  const auto& user = *UserData;
  return HasReward<SkillPassData>(*this, user.SkillGachaLevel, user.SkillPassReward, user.SkillPass,
                                  user.PremiumSkillPassReward);
}
bool Root::CanGetCoworkerPassReward() const {
  const auto& user = *UserData;
  return HasReward<CoworkerPassData>(*this, user.CoworkerGachaLevel, user.CoworkerPassReward, user.CoworkerPass,
                                     user.PremiumCoworkerPassReward);
}
bool Root::CanGetRubyFundReward() const {
  const auto& user = *UserData;
  return HasReward<RubyFundData>(*this, user.RubyFundLv, user.RubyFundReward, user.RubyFund,
                                 user.PremiumRubyFundReward);
}
bool Root::CanGetBoxFundReward() const {
  const auto& user = *UserData;
  return HasReward<BoxFundData>(*this, user.BoxFundLv, user.BoxFundReward, user.BoxFund, user.PremiumBoxFundReward);
}
bool Root::CangetDragonFruitFundReward() const {
  const auto& user = *UserData;
  return HasReward<DragonFruitFundData>(*this, user.DragonFruitFundLv, user.DragonFruitFundReward, user.DragonFruitFund,
                                        user.PremiumDragonFruitFundReward);
}

// --- Memberships and spending

bool Root::CanGetMemVipReward() const {
  return UserData->MemVipGetReward <= 0 && UserData->MembershipStar > 10;
}
bool Root::CanGetDailyMemberShipReward() const {
  const int owned[] = {UserData->Membership1, UserData->Membership2, UserData->Membership3, UserData->ADFree};
  for (int i = 0; i < int(std::size(owned)); ++i)
    if (owned[i] > 0 && ReadAt(UserData->MemGetReward, i) == 0) return true;
  return false;
}

bool Root::CanGetTotalSpendReward() const {
  return !EventRollovers::OpenSpendRewards().empty();
}

bool Root::IsIAPAssetInMail(int asset) const {
  const auto bringsIt = [asset](const MailData& mail) {
    return mail.PurchaseID != 0 && std::ranges::any_of(mail.Reward, [asset](const auto& reward) {
             const auto key = reward.find("index");
             return key != reward.end() && key->second == asset;
           });
  };
  if (std::ranges::any_of(Mail->MailDatas, bringsIt)) return true;
  // The server's list lacks a mail whose claim was carried out without an answer. Its goods are still to come.
  const auto claim = OpenClaim::Load();
  return claim && std::ranges::any_of(claim->Mails, bringsIt);
}

}  // namespace kestrune
