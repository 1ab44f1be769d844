/*
 * Turns the saved animals into walking figures and keeps the two in step as animals are bought and
 * harvested. The records, AnimalList and herd are parallel: one index means the same animal in
 * each, so adding or removing has to touch the three together. LoadAnimal comes first and rebuilds
 * the figures from the records. The effects run as routines that hold a position and not the
 * animal, so a harvested figure can return to the pool at once.
 */
#include "game/town/farm/FarmPasture.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "engine/base/TextFormat.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/app/pools/PersistentPool.h"
#include "game/rules/TownTasks.h"
#include "game/state/SaveManager.h"
#include "game/town/farm/FarmAnimal.h"
#include "game/town/farm/FarmContent.h"
#include "game/town/farm/FarmRules.h"
#include "game/town/folk/TownMoveCharacter.h"
#include "game/town/village/TownMap.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(FarmPasture);

namespace {

using TownTasks::AnimalLimit;

constexpr auto Topic = UserData::DataType::Farm;
constexpr int FullText = 100028;

std::vector<AnimalData>& Records() {
  return Root::Instance()->UserData->AnimalDatas;
}

}  // namespace

void FarmPasture::OnCreate() {
  AnimalBtn->OnClick.Add(this, &FarmPasture::Buy);
}

void FarmPasture::LoadAnimal(Ref<FarmContent> farm) {
  content = farm;
  // A second call starts afresh: the old figures go back to the pool, then new ones are added
  // until there are as many as records.
  for (const Ref<FarmAnimal>& animal : AnimalList) PersistentPool::Instance()->Restore(animal->object);
  AnimalList.clear();
  herd.clear();
  while (AnimalList.size() < Records().size()) AddFigure();
}

FarmAnimal& FarmPasture::AddFigure() {
  // Deals the figures out over the areas in turn: with two areas, figures 0 and 2 go to the first
  // and figure 1 to the second.
  const Ref<TownMoveArea> area = AnimalAreas.at(AnimalList.size() % AnimalAreas.size());
  FarmAnimal& animal =
      *AnimalList.emplace_back(PersistentPool::Instance()->GetObject<FarmAnimal>(AnimalPrefab, area->object));
  animal.object->SetLocalScale(1);
  // By now the figure is in AnimalList, so DataOf can already find its record.
  animal.Initialize(this);
  TownMoveCharacter& walker = *herd.emplace_back(animal.MoveCharacter);
  walker.MoveArea = area;
  // A pointer to the one shared vector, so a walker also sees the animals that come and go later.
  walker.Herd = &herd;
  walker.StartMove({});
  return animal;
}

AnimalData& FarmPasture::DataOf(const FarmAnimal& animal) const {
  // A figure that is not in the list yields an index one past the last figure; with as many
  // records as figures, at() then throws.
  return Records().at(std::ranges::find(AnimalList, &animal, &Ref<FarmAnimal>::Get) - AnimalList.begin());
}

bool FarmPasture::IsBoostMode() const {
  return content->IsBoostMode();
}

void FarmPasture::UpdateAnimalCount() {
  const auto count = std::ssize(Records());
  // A count equal to the limit is shown plainly; one above it turns red.
  AnimalCount->SetText(
      FormatText(count > AnimalLimit ? "<color=#FF0000>{0}</color>/{1}" : "{0}/{1}", count, AnimalLimit));
  AnimalNotice->SetShown(count < AnimalLimit && Root::Instance()->UserData->AnimalCoin > 0);
}

void FarmPasture::CheckCanHarvest() {
  for (const Ref<FarmAnimal>& animal : AnimalList) animal->CheckCanHarvest();
}

void FarmPasture::SetBoostMode() {
  for (const Ref<FarmAnimal>& animal : AnimalList) animal->SetBoostMode();
}

void FarmPasture::Buy() {
  // Tested before the coin is taken, so a full pasture costs nothing.
  if (std::ssize(Records()) >= AnimalLimit) return Toast(FullText);
  if (!Root::Instance()->AddAnimalCoin(-1, Contents::FARM)) return Toast(Texts::NoCoins);
  // The record must be there before the figure, which finds its data by position.
  SaveManager::AddToList(Records(), {.AnimalType = Random::Range(0, FarmRules::AnimalKinds)}, Topic);
  FarmAnimal& animal = AddFigure();
  // The pasture's SetBoostMode reaches the animals present at that moment, so one bought during a
  // party has to be told here.
  if (IsBoostMode()) animal.SetBoostMode();
  StartRoutine(SummonRoutine(animal.object->WorldPosition()));
  UpdateAnimalCount();
  RefreshTown();
}

void FarmPasture::DoHarvest(FarmAnimal& animal) {
  const AnimalData& data = DataOf(animal);
  const AnimalKind& kind = FarmRules::Animal(data.AnimalType);
  // content->Harvest runs before the routine starts, so the gain is immediate; the routine delays
  // just the icons and the display of a new level.
  StartRoutine(HarvestRoutine(animal.object->WorldPosition(), content->Harvest(kind.Crops, kind.Exp)));
  // Taken while data still points at this animal, which the removal ends. Harvesting the second of
  // three gives 1, and the third then moves to place 1 in each list.
  const auto index = &data - Records().data();
  SaveManager::RemoveFromList(Records(), data, Topic);
  AnimalList.erase(AnimalList.begin() + index);
  herd.erase(herd.begin() + index);
  PersistentPool::Instance()->Restore(animal.object);
  UpdateAnimalCount();
  RefreshTown();
}

Ref<Object> FarmPasture::ShowEffect(Ref<Template> effect, Vec3 position) const {
  const Ref<Object> shown = PersistentPool::Instance()->GetObject(effect, content->Effects.Get());
  shown->SetWorldPosition(position);
  // Set at each showing, since a pooled effect may come back with the pace of an earlier use.
  shown->GetInChildren<Skeleton>()->TimeScale = content->Pace();
  return shown;
}

Routine FarmPasture::SummonRoutine(Vec3 position) {
  const Ref<Object> effect = ShowEffect(AnimalSummonFx, position);
  co_await Seconds{1};
  PersistentPool::Instance()->Restore(effect);
}

Routine FarmPasture::HarvestRoutine(Vec3 position, Action levelUp) {
  // Kept over the wait, so that a party ending meanwhile does not change the icons.
  const bool isBoost = IsBoostMode();
  const Ref<Object> effect = ShowEffect(AnimalHarvestFx, position);
  co_await Seconds{3.1f};
  content->AddCropAnim(isBoost ? 5 : 3, position, isBoost);
  PersistentPool::Instance()->Restore(effect);
  co_await Seconds{1.6f};
  levelUp.Run();
}

}  // namespace kestrune
