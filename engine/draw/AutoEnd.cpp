/*
 * Waits in a routine, started at each showing, and then hides or destroys the object. A pooled
 * effect therefore starts its wait afresh when shown again.
 */
#include "engine/draw/AutoEnd.h"

#include "engine/draw/Particles.h"
#include "engine/skeleton/Skeleton.h"

namespace kestrune {

REGISTER(AutoEnd);

void AutoEnd::OnShow() {
  StartRoutine(EndWhenOver());
}

Routine AutoEnd::EndWhenOver() {
  if (Seconds <= 0)
    co_await Until{[this] { return IsOver(); }};
  else if (RealTime)
    co_await kestrune::RealSeconds{Seconds};
  else
    co_await kestrune::Seconds{Seconds};
  if (Destroy)
    object->Destroy();
  else
    object->Hide();
}

// Hidden children count as over, so they cannot hold up the end. With no particles or figures at
// all, the answer is true at once.
bool AutoEnd::IsOver() const {
  bool over = true;
  object->ForEachInChildren<Particles>(
      [&](const Particles& particles) { over &= !particles.object->IsShownInTree() || !particles.IsPlaying(); });
  object->ForEachInChildren<Skeleton>(
      [&](const Skeleton& figure) { over &= !figure.object->IsShownInTree() || figure.HasPlayedThrough(); });
  return over;
}

}  // namespace kestrune
