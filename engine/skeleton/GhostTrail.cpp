/*
 * Draws fading copies of a skeleton's earlier figures. They lie in a ring of slots: Follow draws
 * from the oldest on, then, once the Interval has passed, writes the present figure over the
 * oldest.
 */
#include "engine/skeleton/GhostTrail.h"

#include <algorithm>

#include "engine/draw/Painter.h"
#include "engine/skeleton/Skeleton.h"

namespace kestrune {

REGISTER(GhostTrail);

void GhostTrail::OnCreate() {
  if (const Ref<Skeleton> skeleton = Get<Skeleton>()) skeleton->trail = this;
}

void GhostTrail::OnHide() {
  // Follow then makes new slots, whose early birth counts as faded, so no old figure reappears.
  ghosts.clear();
}

void GhostTrail::OnEnabledChanged() {
  ghosts.clear();
}

void GhostTrail::Follow(Painter& painter, const std::vector<Vertex>& vertices,
                        const std::vector<std::uint16_t>& triangles) {
  const double now = Time::Now();
  const auto count = std::size_t(std::max(MaxCount, 1));
  if (ghosts.size() != count) {
    ghosts.resize(count);
    next = 0;
  }
  // From the oldest on.
  const float life = Interval * count;
  for (std::size_t i = 0; i < count; ++i) {
    Ghost& ghost = ghosts[(next + i) % count];
    // With an Interval of 0.05 and 10 slots, a ghost lasts 0.5 seconds; after 0.2 a Strength of
    // 0.5 has sunk to 0.3.
    const float strength = Strength * (1 - float(now - ghost.born) / life);
    // Also keeps the division below from meeting zero.
    if (strength <= 0) continue;
    painter.SetOpacity(painter.Opacity() * strength);
    painter.DrawMesh(ghost.vertices, ghost.triangles);
    painter.SetOpacity(painter.Opacity() / strength);
  }
  if (now - lastBorn < Interval) return;
  lastBorn = now;
  Ghost& ghost = ghosts[next];
  next = (next + 1) % count;
  ghost.born = now;
  ghost.vertices = vertices;
  ghost.triangles = triangles;
  for (Vertex& vertex : ghost.vertices) vertex.overlay = Color.Packed();
}

}  // namespace kestrune
