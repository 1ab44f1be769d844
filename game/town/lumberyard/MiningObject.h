#pragma once

#include <vector>

#include "game/town/lumberyard/MiningField.h"

namespace kestrune {

// A tree or a rock. It falls as soon as it is within the avatar's reach, and its remains stay.
class MiningObject : public FieldThing {
  CONTENT(MiningObject);

 public:
  FIELD(Ref<class SpriteRenderer>, Sprite);
  // Its skins are named by the grades.
  FIELD(Ref<class Skeleton>, Animation);
  // By grade: standing, and felled.
  FIELD(std::vector<Ref<class Sprite>>, SpriteList);
  FIELD(std::vector<Ref<class Sprite>>, DeadSprite);

  void Initialize(Ref<Lumberyard> newYard, int newCell) override;
  bool IsDead() const { return Cell().isTaken; }
  void AddDamage();

  void OnFrame() override;

 protected:
  int Yield() const { return Cell().grade * 5 + 5; }
  // Adds the yield to the run, and sends its text to the counter.
  virtual void GetResourcesText() {}

 private:
  void ShowSprite();
};

class MiningTree : public MiningObject {
  CONTENT(MiningTree);

 private:
  void GetResourcesText() override;
};

class MiningRock : public MiningObject {
  CONTENT(MiningRock);

 private:
  void GetResourcesText() override;
};

}  // namespace kestrune
