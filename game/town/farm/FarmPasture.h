/*
 * Declares the link between saved animals and their figures, which rests on position alone.
 * LoadAnimal has to run before the rest, because it sets the content that harvests, effects and
 * the party check go through.
 */
#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace kestrune {

// The farm's animals: buys them, keeps one figure for each saved record, in the same order, and sees them off.
class FarmPasture : public Component {
  CONTENT(FarmPasture);

 public:
  FIELD(Ref<class Button>, AnimalBtn);
  FIELD(Ref<class Label>, AnimalCount);
  FIELD(Ref<Object>, AnimalNotice);
  // Must not be empty once there is an animal: figures are dealt out by the remainder of its size.
  FIELD(std::vector<Ref<class TownMoveArea>>, AnimalAreas);
  FIELD(Ref<class Template>, AnimalPrefab);
  FIELD(Ref<class Template>, AnimalSummonFx);
  FIELD(Ref<class Template>, AnimalHarvestFx);
  std::vector<Ref<class FarmAnimal>> AnimalList;

  void LoadAnimal(Ref<class FarmContent> farm);
  void UpdateAnimalCount();
  void CheckCanHarvest();
  void SetBoostMode();

  // The reference holds until the list of records next grows or shrinks.
  struct AnimalData& DataOf(const FarmAnimal& animal) const;
  void DoHarvest(FarmAnimal& animal);
  bool IsBoostMode() const;

  void OnCreate() override;

 private:
  void Buy();
  FarmAnimal& AddFigure();
  Ref<Object> ShowEffect(Ref<Template> effect, Vec3 position) const;
  Routine SummonRoutine(Vec3 position);
  Routine HarvestRoutine(Vec3 position, Action levelUp);

  Ref<FarmContent> content;
  std::vector<Ref<class TownMoveCharacter>> herd;
};

}  // namespace kestrune
