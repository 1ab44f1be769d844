#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Lies across the entrance of a section: the stage advances when the hero walks in.
class SectionTrigger : public Component {
  CONTENT(SectionTrigger);

 public:
  // Seconds from the entry until the enemies that have no target go for the hero.
  FIELD(float, HeroAttackTime, 8);

  bool triggered = false;

  void OnTriggerEnter(Collider& other) override;
  // For a hero who came before the enemies were spawned.
  void OnTriggerStay(Collider& other) override { OnTriggerEnter(other); }

 protected:
  // True for the hero when the enemies have been spawned and the trigger has not fired yet.
  bool IsEnteredBy(const Collider& other) const;

  // --- The steps of an entry, which the kinds of trigger take in different orders.
  static void CountSection();
  // Raises the best progress and saves.
  static void SaveProgress(bool storesSection);
  static void PostRanks();
  // Makes the section at CurrentSectionIndex the current one, and closes its gates.
  static class StageSection& EnterSection();
  // Turns the section's enemies to the hero, in their order up to the first boss. False when there is a boss.
  static bool FaceHeroUpToBoss(const StageSection& section);

 private:
  static int Progress();
  void StartFirstBattle();
  Routine HilightTotemRoutine();
};

}  // namespace kestrune
