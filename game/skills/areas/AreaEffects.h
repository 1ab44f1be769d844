#pragma once

#include "game/skills/areas/AreaEffect.h"

namespace kestrune {

class BrokenBeer : public AreaEffect {
  CONTENT(BrokenBeer);

 protected:
  std::optional<Slowdown> Slows() const override { return Slowdown{0.2f, 0.3f}; }
};

class SpiderWeb : public AreaEffect {
  CONTENT(SpiderWeb);

 protected:
  std::optional<Slowdown> Slows() const override { return Slowdown{0.3f, 0.5f}; }
};

// A sea of flames: it slows and pushes outward, and who leaves it burns on.
class FireAreaEffect : public AreaEffect {
  CONTENT(FireAreaEffect);

 public:
  FIELD(std::vector<Ref<class Skeleton>>, AnimObjectList);

  void SetAnimation() override;

 protected:
  std::optional<Slowdown> Slows() const override { return Slowdown{0.2f, 0.3f}; }
  void Tick(Player& unit) override;
  void OnLeft(Player& unit) override;
  void Close() override;
};

// A frost field: it slows, and most of its ticks freeze.
class FreezeAreaEffect : public AreaEffect {
  CONTENT(FreezeAreaEffect);

 public:
  OPTIONAL_FIELD(Ref<Template>, FreezeEffect);

  void SetAnimation() override;

 protected:
  std::optional<Slowdown> Slows() const override { return Slowdown{0.2f, 0.3f}; }
  void Tick(Player& unit) override;
};

// A pillar of dragon fire, which opens without a sound.
class DragonAscendingAreaEffect : public AreaEffect {
  CONTENT(DragonAscendingAreaEffect);

 public:
  void SetAnimation() override;
};

}  // namespace kestrune
