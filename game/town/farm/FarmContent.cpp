/*
 * Runs the farm screen and ties its parts together: plots, pasture, structures, popups and the
 * boost party. Initialize rebuilds the view from the saved data at each opening; after that the
 * clock's ticks refresh the timers and currency events refresh the counts. Harvest books crops and
 * experience at once, but hands any level-up display back as an action for the caller to run. The
 * flying crops are only a picture of what is already booked.
 */
#include "game/town/farm/FarmContent.h"

#include "engine/base/Random.h"
#include "engine/base/TextFormat.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/app/pools/PersistentPool.h"
#include "game/data/GameData.h"
#include "game/data/records/FarmLevelData.h"
#include "game/data/records/MembershipData.h"
#include "game/net/ContentLocks.h"
#include "game/rules/Dungeon.h"
#include "game/rules/TimeManager.h"
#include "game/state/SaveManager.h"
#include "game/town/BoostParty.h"
#include "game/town/TownClock.h"
#include "game/town/farm/FarmField.h"
#include "game/town/farm/FarmPasture.h"
#include "game/town/farm/FarmRules.h"
#include "game/town/farm/FarmStructure.h"
#include "game/town/farm/FarmStructureInfoPopup.h"
#include "game/town/farm/FarmStructureView.h"
#include "game/town/farm/FertPopup.h"
#include "game/town/farm/PlantInfoPopup.h"
#include "game/town/farm/SeedPopup.h"
#include "game/town/village/TownMap.h"
#include "game/ui/Messages.h"
#include "game/ui/Shortcuts.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(FarmContent);

namespace {

constexpr auto Topic = UserData::DataType::Farm;
constexpr int AnimalCoinDungeon = Dungeon::Hall;
// How far the icons scatter: a world unit, in units of the layout.
constexpr float CropScatter = 64;

// The row of the farm's present level; null at the highest one.
const FarmLevelData* LevelToLeave() {
  const Root& root = *Root::Instance();
  const auto levels = root.GameData->TableDataDic<FarmLevelData>();
  // A row holds what it takes to leave its level. With 20 levels, level 19 still finds a row and
  // level 20 gives null.
  return root.UserData->FarmLevel < levels.size() ? levels.Find(root.UserData->FarmLevel) : nullptr;
}

}  // namespace

void FarmContent::Initialize() {
  UserData& user = *Root::Instance()->UserData;
  BindUIEventListener();
  for (Object* popup : {SeedPopup->object, FertPopup->object, PlantInfoPopup->object, StructurePopup->object})
    popup->Hide();
  // Clears icons left over from a flight that was cut short. The loop needs a copy because
  // restoring can change the children, and the tween must stop before the pool can lend the icon
  // again.
  for (Object* effect : std::vector(Effects->Children())) {
    Tween::KillAll(effect);
    PersistentPool::Instance()->Restore(effect);
  }
  // Comes before OnTick below, which asks the party whether a boost is running.
  Party->Initialize(&UserData::FarmBoostTime);
  for (int plot = 0; plot < std::ssize(FarmFields); ++plot) {
    // Plots without a saved record stay hidden and are not initialized, which is why other loops
    // ask IsShown before they use a plot.
    FarmFields[plot]->object->SetShown(plot < std::ssize(user.FarmDatas));
    if (plot >= std::ssize(user.FarmDatas)) continue;
    // Unlocks a plot whose level has been reached, before the plot reads its record.
    if (user.FarmDatas[plot].Locked && user.FarmLevel >= FarmRules::OpeningLevel(plot))
      SaveManager::SetValue(user.FarmDatas[plot].Locked, false, Topic);
    FarmFields[plot]->Initialize(this, plot);
  }
  Pasture->LoadAnimal(this);
  CheckFarmStructureLevelUp();
  UpdateExp();
  UpdateCurrencies();
  // Fills the timers now instead of leaving them stale until the next second.
  OnTick();
}

void FarmContent::BindButtons() {
  Root& root = *Root::Instance();
  for (Event<int>* changed :
       {&root.OnChangeFertBasic, &root.OnChangeFertPro, &root.OnChangeDragonCrops, &root.OnChangeAnimalCoin,
        &root.OnChangeFarmHammer, &root.OnChangeSeedBasic, &root.OnChangeSeedMid, &root.OnChangeSeedHigh})
    changed->Add(this, [this](int) {
      // These currencies also change elsewhere. A hidden farm can skip the update, since
      // Initialize repeats it at the next opening.
      if (object->IsShownInTree()) UpdateCurrencies();
    });
  // Unlike the listeners above, this one doesn't ask whether the farm is shown, so a due structure
  // rises either way.
  root.TimeManager->OnChangeTime.Add(this, &FarmContent::CheckFarmStructureLevelUp);
  GetCoinBtn->OnClick.Add(this, &FarmContent::GetCoins);
  for (int index = 0; index < std::ssize(Structures); ++index)
    Structures[index]->Button->OnClick.Add(this, [this, index] { StructurePopup->Initialize(this, index); });
  Party->OnDance.Add(this, [this] {
    for (const Ref<FarmField>& field : FarmFields)
      if (field->object->IsShown()) field->SetBoostMode();
    Pasture->SetBoostMode();
    RefreshTown();
  });
}

bool FarmContent::IsBoostMode() const {
  return Party->IsBoostMode();
}

void FarmContent::OnTick() {
  // Shows only the part below a whole day: 90000 seconds left appear as one hour.
  RefillTimer->SetText(TownClock::Tight(TownClock::Until(Root::Instance()->UserData->NextDungeonResetTime) % 86400));
  if (IsOpen(PlantInfoPopup)) PlantInfoPopup->SetTime();
  if (IsOpen(StructurePopup)) StructurePopup->UpdateUI();
  // During a party the plots and animals run their quick countdown, which the regular timers must
  // not overwrite.
  if (IsBoostMode()) return;
  for (const Ref<FarmField>& field : FarmFields)
    if (field->object->IsShown()) field->UpdateFarmLevelTimer();
  Pasture->CheckCanHarvest();
}

void FarmContent::Close() {
  TownScreen::Close();
  RefreshTown();
}

void FarmContent::CheckFarmStructureLevelUp() {
  bool hasRisen = false;
  // The |= operator doesn't stop early, so every structure is checked even after one has risen. A
  // short-circuiting || would leave the others for a later call.
  for (int index = 0; index < FarmStructure::Count; ++index) hasRisen |= FarmStructure(index).CompleteIfDue();
  if (!hasRisen) return;
  RefreshStructures();
  RefreshTown();
}

void FarmContent::RefreshStructures() {
  for (int index = 0; index < std::ssize(Structures); ++index) Structures[index]->Show(FarmStructure(index));
}

void FarmContent::UpdateCurrencies() {
  const UserData& user = *Root::Instance()->UserData;
  Crops->SetText(NumberText(user.DragonCrops));
  Hammers->SetText(NumberText(user.FarmHammer));
  FertBasic->SetText(NumberText(user.FertBasic));
  FertPro->SetText(NumberText(user.FertPro));
  AnimalCoins->SetText(NumberText(user.AnimalCoin));
  // The shortcut to the coin dungeon appears only when no coin is left.
  GetCoinBtn->object->SetShown(user.AnimalCoin < 1);
  for (const Ref<FarmField>& field : FarmFields) field->CheckEmptyDot();
  Pasture->UpdateAnimalCount();
  RefreshStructures();
}

void FarmContent::UpdateExp() {
  const UserData& user = *Root::Instance()->UserData;
  const FarmLevelData* row = LevelToLeave();
  SetLevelText(*Level, user.FarmLevel);
  Exp->SetText(row ? FormatText("{0}/{1}", user.FarmExp, row->LevelUpExp) : "MAX");
  // The divisor is at least 1, so a row that asks for 0 experience can't divide by zero. 30 of 120
  // fills a quarter, and the highest level shows a full gauge.
  ExpGauge->Fill = row ? float(user.FarmExp) / float(std::max(row->LevelUpExp, 1)) : 1;
}

// Returns the level-up display, or an empty action if no level was gained.
Action FarmContent::Harvest(int crops, int exp) {
  Root& root = *Root::Instance();
  // The membership bonus is a percentage, cut to a whole number and added before the party doubles
  // the sum: 50 crops at 25 percent become 62, then 124.
  if (const auto* membership = root.GameData->GetTableDataByID<MembershipData3>(0);
      membership && root.UserData->Membership3 >= 1)
    crops += int(double(membership->FarmReward) * crops / 100);
  root.AddDragonCrops(IsBoostMode() ? 2 * crops : crops, Contents::FARM);
  SaveManager::SaveSoon();
  return AddExp(exp);
}

Action FarmContent::AddExp(int count) {
  Root& root = *Root::Instance();
  UserData& user = *root.UserData;
  const FarmLevelData* row = LevelToLeave();
  // At the highest level no more experience is collected.
  if (!row) return {};
  SaveManager::SetValue(user.FarmExp, user.FarmExp + count, Topic);
  Action showLevelUp;
  // One call raises the farm by one level at most, and the surplus is kept: 90 + 30 at a threshold
  // of 100 leaves 20.
  if (user.FarmExp >= row->LevelUpExp) {
    SaveManager::SetValue(user.FarmExp, user.FarmExp - row->LevelUpExp, Topic);
    SaveManager::SetValue(user.FarmLevel, user.FarmLevel + 1, Topic);
    // The row is still that of the level just left, so its goods are the reward. They are granted
    // here; the action below only shows them.
    const ItemData hammers = root.AddRewardByID(Item::FarmHammer, row->LevelUpGoods, Contents::FARM_LEVELUP);
    // Copies the new level, so that a later level-up can't change which plots this action opens.
    const Action openPlot(this, [this, level = user.FarmLevel] {
      for (int plot = 0; plot < std::ssize(FarmFields); ++plot)
        if (FarmRules::OpeningLevel(plot) == level && FarmFields[plot]->object->IsShown())
          FarmFields[plot]->ActivateOpen();
    });
    showLevelUp = [hammers, openPlot] { ShowRewards({hammers}, openPlot); };
  }
  UpdateExp();
  return showLevelUp;
}

void FarmContent::AddCropAnim(int count, Vec3 position, bool isBoost) {
  StartRoutine(FlyCrops(count, position, isBoost));
}

// Icons appear 0.05 s apart and then leave 0.1 s apart. With ten of them the first leaves after
// 0.5 s and the last arrives after about 1.8 s.
Routine FarmContent::FlyCrops(int count, Vec3 position, bool isBoost) {
  std::vector<Ref<Object>> icons;
  for (int i = 0; i < count; ++i) {
    const Ref<Object> icon = icons.emplace_back(PersistentPool::Instance()->GetObject(CropPrefab, Effects.Get()));
    icon->Find("Boost")->SetShown(isBoost);
    // Starts from nothing, whatever scale the pooled icon had before, and grows to full size in
    // 0.1 s.
    icon->SetLocalScale(0);
    icon->SetWorldPosition(position);
    const Vec2 scatter{Random::Between(-CropScatter, CropScatter), Random::Between(-CropScatter, CropScatter)};
    // The start is a world position but the scatter is in layout units, so it is added in local
    // space afterwards.
    icon->SetLocalPosition(icon->LocalPosition() + Vec3(scatter));
    Tween::Scale(icon, 1, 0.1f);
    co_await Seconds{0.05f};
  }
  for (const Ref<Object>& icon : icons) {
    Tween::Move(icon, Crops->object->WorldPosition(), 0.4f).OnDone([icon] {
      PersistentPool::Instance()->Restore(icon);
    });
    co_await Seconds{0.1f};
  }
}

void FarmContent::GetCoins() {
  // A lock set by the server leaves the farm open, because the check comes before Close.
  if (IsLockedByServer(&RemoteData::DungeonLock)) return;
  Close();
  OpenDungeonsAt(AnimalCoinDungeon);
}

}  // namespace kestrune
