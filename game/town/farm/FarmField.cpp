/*
 * Runs a single farm plot from locked to empty, growing and ripe, with the saved FarmData as the
 * truth and the scene drawn from it. Press picks an action by that state; the actions write the
 * record first and then hand a routine to Animate, which raises anim. The routines finish in
 * LayOut, which redraws from the record and lowers anim, so one that ended without it would leave
 * the plot deaf to presses. Initialize must come first, since it sets the content and index that
 * Data and Play depend on.
 */
#include "game/town/farm/FarmField.h"

#include "engine/base/TextFormat.h"
#include "engine/draw/Atlas.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/data/records/QuestData.h"
#include "game/rules/OnScreen.h"
#include "game/state/SaveManager.h"
#include "game/state/StoredTime.h"
#include "game/town/TownClock.h"
#include "game/town/farm/BoostCountdown.h"
#include "game/town/farm/FarmContent.h"
#include "game/town/farm/FarmRules.h"
#include "game/town/farm/PlantInfoPopup.h"
#include "game/town/farm/SeedPopup.h"
#include "game/town/village/TownMap.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(FarmField);

namespace {

constexpr auto Topic = UserData::DataType::Farm;
constexpr int PlotOpenedText = 61007;

// The number in the names of the plant's sprites and animations, from 1 on.
int PlantNumber(int seed) {
  // Seeds 1 and 2 give 2 and 3. Seed 0 and any unknown value give 1, in line with FarmRules::Seed,
  // which falls back to the first kind.
  return seed == 1 || seed == 2 ? seed + 1 : 1;
}

}  // namespace

void FarmField::OnCreate() {
  FarmBtn->OnClick.Add(this, &FarmField::Press);
}

void FarmField::Initialize(Ref<FarmContent> farm, int plot) {
  content = farm;
  index = plot;
  SetLevelText(*OpensAt, FarmRules::OpeningLevel(plot));
  // If the plot is set up again in mid-animation, the old routine would otherwise go on drawing
  // over the new layout.
  StopAllRoutines();
  LayOut();
}

FarmData& FarmField::Data() const {
  return Root::Instance()->UserData->FarmDatas.at(index);
}

std::int64_t FarmField::SecondsLeft() const {
  return Data().Seed < 0 ? 0 : TownClock::Until(Data().HarvestTimes);
}

void FarmField::Shorten(std::int64_t seconds) {
  // Moves the saved end time. Taking 3600 off a plant with 3000 seconds left puts its end 600
  // seconds in the past, which reads as ripe.
  SaveManager::SetValue(Data().HarvestTimes, NumberText(ToSeconds(Data().HarvestTimes) - seconds), Topic);
}

void FarmField::LayOut() {
  const FarmData& data = Data();
  const bool isPlanted = !data.Locked && data.Seed >= 0;
  anim = false;
  Locked->SetShown(data.Locked);
  Unlocked->SetShown(!data.Locked);
  Empty->SetShown(!isPlanted);
  // Hidden first, whatever the state, because a routine that was cut short may have left the plant
  // or its effects showing.
  for (Object* part : {Timer.Get(), Harvest.Get(), Plant->object, GroundFx->object, ActionFx->object}) part->Hide();
  if (!isPlanted) return;
  ShowGrowth(SecondsLeft() == 0, SecondsLeft());
  Play(*GroundFx, "loding", true);
}

void FarmField::ShowGrowth(bool ripe, std::int64_t seconds) {
  Timer->SetShown(!ripe);
  Harvest->SetShown(ripe);
  FarmTimer->SetText(TownClock::Spaced(seconds));
  SetPlant(Data().Seed, ripe);
}

void FarmField::SetPlant(int seed, bool ripe) {
  Plant->object->Show();
  Plant->Sprite = Root::Instance()->UIAtlas->Find(
      FormatText(ripe ? "ui_farm_plant{0}_2" : "ui_farm_plant{0}_1", PlantNumber(seed)));
}

void FarmField::CheckEmptyDot() {
  const UserData& user = *Root::Instance()->UserData;
  EmptyDot->SetShown(user.SeedBasic > 0 || user.SeedMid > 0 || user.SeedHigh > 0);
}

void FarmField::UpdateFarmLevelTimer() {
  if (!anim && !Data().Locked && Data().Seed >= 0) ShowGrowth(SecondsLeft() == 0, SecondsLeft());
}

void FarmField::Press() {
  if (anim || Data().Locked) return;
  // Has to come before the test for ripeness: an empty plot also has 0 seconds left and would be
  // taken for a harvest.
  if (Data().Seed < 0) return content->SeedPopup->Initialize(this);
  if (SecondsLeft() == 0) return DoHarvest();
  content->PlantInfoPopup->Initialize(content, this);
}

void FarmField::Play(Skeleton& effect, const std::string& animation, bool loop) const {
  effect.object->Show();
  effect.TimeScale = content->Pace();
  effect.Set(animation, loop);
}

void FarmField::Animate(Routine animation) {
  StopAllRoutines();
  anim = true;
  StartRoutine(std::move(animation));
}

// For the routines that leave a plant on the plot. LayOut goes first, as SetBoostMode does nothing
// while anim is set.
void FarmField::EndAnimation() {
  LayOut();
  if (content->IsBoostMode()) SetBoostMode();
}

void FarmField::AddSeed(int seed) {
  SaveManager::SetValue(Data().Seed, seed, Topic);
  // Stores the moment of ripeness, not the time left, so the record needs no counting down. Seed 0
  // is due 7200 seconds after planting.
  SaveManager::SetValue(Data().HarvestTimes, NumberText(TownClock::Now() + FarmRules::Seed(seed).Seconds), Topic);
  OnScreen::AddMainQuestProgress(QuestType::PlantSeed, 1);
  RefreshTown();
  Animate(SeedRoutine());
}

Routine FarmField::SeedRoutine() {
  Empty->Hide();
  Play(*GroundFx, "idle", true);
  Play(*ActionFx, "seed_1", false);
  co_await Seconds{2.167f / content->Pace()};
  SetPlant(Data().Seed, false);
  Play(*GroundFx, FormatText("plant{0}", PlantNumber(Data().Seed)), false);
  GroundFx->Queue("loding", true);
  co_await Seconds{1 / content->Pace()};
  EndAnimation();
}

void FarmField::UseFert(int count, int kind) {
  Shorten(std::int64_t(count) * FarmRules::FertSeconds(kind));
  Animate(FertRoutine(kind));
}

Routine FarmField::FertRoutine(int kind) {
  co_await Seconds{0.5f};
  Play(*GroundFx, "idle", true);
  Play(*ActionFx, FormatText("elixir_{0}", kind + 1), false);
  co_await Seconds{2.333f};
  // UseFert has already shortened the time, so this asks whether the plant is ripe by now. If not,
  // LayOut shows it still growing with its new time.
  if (SecondsLeft() == 0) {
    Play(*GroundFx, FormatText("plant{0}", PlantNumber(Data().Seed)), false);
    co_await Seconds{0.2f};
    SetPlant(Data().Seed, true);
    co_await Seconds{0.8f};
  }
  EndAnimation();
}

void FarmField::DoHarvest() {
  // Taken before the record is reset below, since the animation still has to know which plant was
  // reaped.
  const int seed = Data().Seed;
  if (seed < 0) return;
  const SeedKind& kind = FarmRules::Seed(seed);
  // At farm level 10 the bonus equals the base: seed 0 gives 50 + 50 = 100 crops, which become 200
  // in a party.
  const int bonus = FarmRules::LevelBonus(kind.Crops, Root::Instance()->UserData->FarmLevel);
  Action levelUp = content->Harvest(kind.Crops + bonus, kind.Exp);
  SaveManager::SetValue(Data().Seed, -1, Topic);
  SaveManager::SetValue(Data().HarvestTimes, "0", Topic);
  Animate(HarvestRoutine(seed, std::move(levelUp)));
  RefreshTown();
}

Routine FarmField::HarvestRoutine(int seed, Action levelUp) {
  // Read before the waits, so a party that ends meanwhile does not change the number of icons.
  // Seed 2 sends 3 + 2 = 5 of them, or 10 in a party.
  const bool isBoost = content->IsBoostMode();
  Harvest->Hide();
  Timer->Hide();
  Play(*GroundFx, "harvest", true);
  co_await Seconds{2 / content->Pace()};
  GroundFx->object->Hide();
  Plant->object->Hide();
  content->AddCropAnim((PlantNumber(seed) + 2) * (isBoost ? 2 : 1), object->WorldPosition(), isBoost);
  co_await Seconds{0.8f};
  levelUp.Run();
  LayOut();
}

void FarmField::ActivateOpen() {
  // A repeated call on an open plot neither saves nor animates anything.
  if (!Data().Locked) return;
  SaveManager::SetValue(Data().Locked, false, Topic);
  Animate(OpenRoutine());
}

Routine FarmField::OpenRoutine() {
  Play(*GroundFx, "plant3", false);
  co_await Seconds{1.2f};
  Toast(PlotOpenedText);
  LayOut();
}

// A plot that is being animated joins the party when its animation ends.
void FarmField::SetBoostMode() {
  // Must be read before the end time is overwritten, as the countdown starts from it.
  const std::int64_t seconds = SecondsLeft();
  if (anim || seconds == 0) return;
  SaveManager::SetValue(Data().HarvestTimes, "0", Topic);
  anim = true;
  // Not through Animate: EndAnimation calls this from inside a routine that is still running, and
  // Animate would stop that one.
  StartRoutine(BoostRoutine(seconds));
}

Routine FarmField::BoostRoutine(std::int64_t seconds) {
  // Draws the falling time as unripe although the record is ripe already; LayOut then shows the
  // real state.
  co_await BoostCountdown(seconds, [this](std::int64_t left) { ShowGrowth(false, left); });
  LayOut();
}

}  // namespace kestrune
