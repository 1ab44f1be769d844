#pragma once

#include <vector>

#include "game/skills/kit/Guards.h"

namespace kestrune {

// A patch of ground that hurts the other side on entering and every 0.8 s after. Take it from the pool, place it, then
// call Initialize and SetAnimation; it closes and returns by itself.
class AreaEffect : public Component {
  CONTENT(AreaEffect);

 public:
  OPTIONAL_FIELD(Ref<Template>, HitEffect);
  OPTIONAL_FIELD(Ref<class Skeleton>, AnimObject);

  void Initialize(Ref<Player> executor, double damage, float lifeTime);
  virtual void SetAnimation();

  void OnFrame() override;
  void OnTriggerEnter(Collider& other) override;
  void OnTriggerStay(Collider& other) override;
  void OnTriggerExit(Collider& other) override;

 protected:
  // Shares of a unit's normal speed.
  struct Slowdown {
    float onEntry, inside;
  };
  virtual std::optional<Slowdown> Slows() const { return {}; }
  virtual void Tick(Player& unit);
  virtual void OnLeft(Player&) {}
  virtual void Close();

  Ref<Player> Executor;
  double damage = 0;

 private:
  Routine DotDamageRoutine(SameUnit unit);
  bool IsListed(const Player& unit) const;

  float lifeTime = 0;
  std::vector<SameUnit> targetList;
  bool isDestroying = false;
};

}  // namespace kestrune
