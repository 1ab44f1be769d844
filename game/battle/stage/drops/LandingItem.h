#pragma once

#include "game/battle/stage/drops/DropItem.h"
#include "game/data/Item.h"

namespace kestrune {

class Sprite;

// A pickup that bounces on the ground, and then flies over the screen as an icon, which pays when it arrives.
class LandingItem : public DropItem {
  CONTENT(LandingItem);

 public:
  FIELD(Ref<class SpriteRenderer>, Spr);
  // Shown in place of the sprite while it bounces.
  FIELD(Ref<class Skeleton>, Anim);
  FIELD(Ref<class Template>, UIDropPrefab);

  // Begins the landing.
  void DropItem();
  // The action holds its own copy of kind and amount, because this object may be another pickup when the action runs.
  virtual Action Payment() const { return {}; }

  void OnShow() override;

 protected:
  virtual Ref<Object> IconTarget() const { return {}; }

 private:
  Routine Land();
};

// Goes to the tally that the player claims in the loot window.
class DropFarmingItem : public LandingItem {
  CONTENT(DropFarmingItem);

 public:
  Item itemType{};

  void SetType(Item type);
  Action Payment() const override;

 private:
  Ref<Object> IconTarget() const override;
};

class DropIngredientItem : public LandingItem {
  CONTENT(DropIngredientItem);

 public:
  int id = 0;

  void SetIngredient(int ingredient);
  Action Payment() const override;

 private:
  Ref<Object> IconTarget() const override;
};

}  // namespace kestrune
