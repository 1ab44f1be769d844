#pragma once

#include "engine/scene/Template.h"
#include "game/battle/units/ai/ActionNode.h"

namespace kestrune::ai {

// A hero's turn: the sword skill after two swings, else the class skill when it is ready, else a swing. Each event key
// of the swing is a blow.
class HeroAttackAction : public UnitAction {
  NODE(HeroAttackAction);

 public:
  FIELD(bool, StunAttack, false);
  FIELD(bool, KnockBackAttack, false);
  FIELD(bool, MultipleAttack, false);
  FIELD(float, StunTime, 0.2f);
  OPTIONAL_FIELD(Ref<Template>, HitFx);

 protected:
  virtual void Strike(Player& hero) const;
  // Null for a hero that strikes from near.
  static Ref<Template> ShotOf(const Player& hero);
  static void Shoot(Player& hero, Ref<Template> shot, float height);

 private:
  State Act(Player& hero) override;
  static State Cast(Player& hero, void (Player::*use)());
  void Swing(Player& hero) const;
  static Ref<Template> SwingFx(const Player& hero);
  static void PlaySwingSound(const Player& hero, std::string_view key);
  Ref<Template> HitFxOf(const Player& hero) const;
};

}  // namespace kestrune::ai
