#pragma once

#include <deque>
#include <vector>

#include "engine/scene/World.h"
#include "engine/tween/Tween.h"

namespace kestrune {

// One tween, sequence or call within a sequence.
struct TweenRun {
  enum class Kind : std::uint8_t { Line, Jump, Punch, Shake, Call, Sequence };

  Kind kind = Kind::Line;
  Tween::Axes axes = Tween::All;
  bool real = false, backAndForth = false, begun = false, finished = false, ended = false;
  std::uint32_t serial = 0;

  Ref<Object> object;
  void* target = nullptr;
  const TweenAccess* access = nullptr;
  std::function<void(TweenValue::Floats&, bool write)> freeAccess;
  TweenValue::Floats from{}, to{};
  Curve curve;
  // Of a jump its height, of a punch its elasticity.
  float bend = 0;
  int swings = 0;
  // The number of the shake in its world. The directions follow from it alone, whatever else moves there: they can
  // decide whether a shaken unit is hit.
  std::uint32_t shakeNumber = 0;

  // When it began: on the clock or, for a part, after the start of its sequence.
  double start = 0, duration = 0;
  Action done;

  std::vector<TweenRun*> parts;
  double lastPartStart = 0;
  bool isPart = false;

  double Clock() const { return real ? Time::RealNow() : Time::Now(); }
};

// Moves all tweens of the world, the later-started after the earlier.
class TweenRunner : public System {
 public:
  ~TweenRunner() override;
  void Update() override;

 private:
  friend class Tween;

  static TweenRun& Make(TweenRun::Kind kind);
  static void End(TweenRun& run);
  static void Recycle();
  static void Step(TweenRun& run, double time);
  static void StepValue(TweenRun& run, float t);
  static void StepSequence(TweenRun& run, double time);
  static bool HasTarget(const TweenRun& run);
  // Ends what moves the object or, if asked, anything below it.
  static void KillOn(const Object& object, bool below);
  static void Detach(TweenRun& run, const Object& object, bool below);

  static inline std::uint32_t shakes = 0;
};

}  // namespace kestrune
