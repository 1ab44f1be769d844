#pragma once

#include <string>
#include <string_view>

#include "engine/draw/Drawable.h"
#include "engine/scene/Event.h"
#include "engine/skeleton/PlayedAnimation.h"
#include "engine/skeleton/SkeletonData.h"
#include "engine/skeleton/SkeletonPose.h"

namespace kestrune {

class GhostTrail;

// A moving figure, the same in the world and in the interface. It plays one animation after another; a finished one
// stays current. Time and events go on while nobody sees the figure, but not while its object is hidden. An animation
// that the figure does not have is logged once and completes at once, so that whoever waits for it goes on.
class Skeleton : public Drawable {
  CONTENT(Skeleton);

  // What every frame looks at stands first, together.
  AnimationPlay* current = nullptr;
  float blendLeft = 0;
  // Its place among the shown skeletons.
  std::uint32_t runnerPlace = 0;

 public:
  OPTIONAL_FIELD(Ref<SkeletonData>, Data);
  FIELD(float, TimeScale, 1);
  FIELD(bool, RealTime, false);
  // Played when the object is shown and no animation is current or, with RestartOnShow, at each showing.
  FIELD(std::string, Animation);
  FIELD(bool, Loop, true);
  FIELD(bool, RestartOnShow, false);
  FIELD(std::string, Skin);

  // --- Looks.
  FIELD(struct Color, Color);
  // Mixed in by its alpha: black with alpha 0.98 makes a silhouette.
  FIELD(struct Color, Overlay, 0, 0, 0, 0);
  // The figure shines in this colour, as strongly as its alpha says.
  FIELD(struct Color, Emission, 0, 0, 0, 0);
  // 0 is whole, 1 gone: everywhere at once, or from the head down to the feet.
  FIELD(float, Dissolve, 0);
  FIELD(bool, DissolveDownward, false);
  // A line around the figure, in interface units.
  FIELD(float, Outline, 0);
  FIELD(struct Color, OutlineColor);

  ~Skeleton() override;

  // --- Playing.
  PlayedAnimation Set(std::string_view animation, bool loop = false);
  // Begins when all before it have completed; behind a looping one at the end of its running pass.
  PlayedAnimation Queue(std::string_view animation, bool loop = false);
  // Nothing is current any more; the figure stands as it is. Who puts it back into a pool calls this first, so that
  // what hangs on the end of its animation is done in time.
  void Clear();
  void ToRest();
  // The name of the current animation; empty when there is none.
  std::string_view Current() const;
  bool Has(std::string_view animation) const;
  // Nothing moves any more, and nothing is queued.
  bool HasPlayedThrough() const;
  // The completion of whatever is played.
  Event<> OnAnyComplete;

  // Changes to another figure. What the old one played and wore is dropped, and nobody is called back.
  void SetData(Ref<SkeletonData> data);
  // The default skin with a named one over it; with an empty name the default one alone.
  void SetSkin(std::string_view skin);
  void Wear(const SkeletonSkin& skin);

  // The figure at rest where it stands now, for signs above it and hits beside it.
  Rectangle Area() const;
  // Where a bone is at this moment.
  Vec2 BonePlace(std::string_view bone);

  void OnShow() override;
  void OnHide() override;
  void Draw(Painter& painter) override;
  Rectangle Bounds() const override;

 private:
  friend class SkeletonRunner;
  friend class GhostTrail;

  void Advance(float seconds);
  // Makes the calls for the event keys up to there; false when one of them ended the play or hid the figure.
  bool PassEvents(AnimationPlay& play, float until);
  bool StillPlays(const PlayedAnimation& play) const;
  void Begin(AnimationPlay& play);
  void DropQueue();
  // Ends the current animation and the queue, and calls nobody back.
  void DropAll();
  void UpdatePose();
  float UnitSize() const;
  void BuildMesh(std::vector<Vertex>& vertices, std::vector<std::uint16_t>& triangles) const;

  SkeletonSkin worn;
  SkeletonPose pose;
  bool posed = false;
  GhostTrail* trail = nullptr;
};

}  // namespace kestrune
