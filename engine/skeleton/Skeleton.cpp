/*
 * Plays animations on a figure one after another and draws the figure as a mesh. The current play
 * heads a linked queue: Advance moves its time, makes the calls that fall due and hands over to
 * the next one. Bones are worked out from that time only when drawing, a bone's place or Clear
 * asks for them. A callback may replace the play, hide the object or end the skeleton, so the
 * playing code checks after its calls what is still current before it goes on.
 */
#include "engine/skeleton/Skeleton.h"

#include <algorithm>
#include <set>

#include "engine/base/Log.h"
#include "engine/draw/Units.h"
#include "engine/skeleton/AnimationPlay.h"
#include "engine/skeleton/GhostTrail.h"
#include "engine/skeleton/SkeletonRunner.h"

namespace kestrune {

using Moment = AnimationPlay::Moment;

REGISTER(Skeleton);

Skeleton::~Skeleton() {
  DropAll();
}

void Skeleton::OnShow() {
  SkeletonRunner::Add(*this);
  if (!Animation.empty() && (RestartOnShow || !current)) Set(Animation, Loop);
}

void Skeleton::OnHide() {
  // The current play is kept, so a later showing continues it unless RestartOnShow is set.
  SkeletonRunner::Remove(*this);
}

// --- Playing

static const SkeletonAnimation* FindAnimation(const Skeleton& skeleton, std::string_view name) {
  const SkeletonAnimation* found = skeleton.Data ? skeleton.Data->Animation(name) : nullptr;
  if (found) return found;
  // Shared by all skeletons, so a crowd of the same figure logs a missing name once. The play is
  // made all the same, with a null animation that Advance treats as having no length.
  static std::set<std::string> reported;
  const std::string figure = skeleton.Data ? skeleton.Data->name : skeleton.object->Path() + " (without a figure)";
  if (reported.insert(figure + "/" + std::string(name)).second) Log::Error("{} has no animation \"{}\"", figure, name);
  return nullptr;
}

PlayedAnimation Skeleton::Set(std::string_view animation, bool loop) {
  DropQueue();
  AnimationPlay& play = AnimationPlay::Make(FindAnimation(*this, animation), animation, loop);
  // Taken before Begin, because a callback in there may already replace this play and free it.
  const PlayedAnimation handle(&play);
  Begin(play);
  return handle;
}

PlayedAnimation Skeleton::Queue(std::string_view animation, bool loop) {
  // With nothing current there is no play to wait behind, so it begins at once.
  if (!current) return Set(animation, loop);
  AnimationPlay& play = AnimationPlay::Make(FindAnimation(*this, animation), animation, loop);
  AnimationPlay* last = current;
  while (last->next) last = last->next;
  last->next = &play;
  return PlayedAnimation(&play);
}

void Skeleton::Begin(AnimationPlay& play) {
  // Only a pose that has been worked out since the last Clear or ToRest is worth blending from;
  // otherwise the animation starts without a transition.
  if (posed && Data && Data->blend > 0) {
    pose.StartBlend();
    blendLeft = Data->blend;
  }
  AnimationPlay* former = current;
  // The new play is current before anybody is called, so that callbacks see the new state. The
  // order is Interrupt on the former, Start on the new one, then End on the former, which is freed
  // last because its calls still need it.
  current = &play;
  play.started = true;
  play.since = Time::Frame();
  const PlayedAnimation handle(&play);
  if (former) former->Raise(Moment::Interrupt);
  // The Interrupt call may have set yet another animation; then this one never gets its Start.
  if (StillPlays(handle)) play.Raise(Moment::Start);
  if (!former) return;
  former->Raise(Moment::End);
  former->Free();
}

void Skeleton::DropQueue() {
  if (!current) return;
  // The current play is cut from its queue but goes on itself. The dropped ones are freed without
  // a call.
  AnimationPlay* next = std::exchange(current->next, nullptr);
  while (next) {
    AnimationPlay* dropped = std::exchange(next, next->next);
    dropped->Free();
  }
}

void Skeleton::DropAll() {
  DropQueue();
  if (current) std::exchange(current, nullptr)->Free();
  blendLeft = 0;
}

void Skeleton::Clear() {
  if (!current) return;
  // Has to come first: it fixes the pose at the current time and blend, both of which are given up
  // below. It also sets posed, which is therefore reset after it.
  UpdatePose();
  DropQueue();
  blendLeft = 0;
  posed = false;
  // Nothing is current any more when End is raised, so a callback that sets an animation begins
  // from a clean state and does not interrupt the former play.
  AnimationPlay* former = std::exchange(current, nullptr);
  former->Raise(Moment::End);
  former->Free();
}

void Skeleton::ToRest() {
  // This lasts only until the next UpdatePose if an animation of the figure is current, as that is
  // laid over the rest again.
  if (Data) pose.Rest(*Data);
  blendLeft = 0;
  posed = false;
}

std::string_view Skeleton::Current() const {
  return current ? std::string_view(current->name) : std::string_view();
}

bool Skeleton::Has(std::string_view animation) const {
  return Data && Data->Animation(animation);
}

bool Skeleton::HasPlayedThrough() const {
  return !current || (current->complete && !current->loop && !current->next);
}

bool Skeleton::StillPlays(const PlayedAnimation& play) const {
  // The first test matters when both sides are null: an ended handle must not count as playing
  // just because nothing is current.
  return play.Play() && play.Play() == current && !GetLife().HasEnded();
}

void Skeleton::Advance(float seconds) {
  if (!current || !IsEnabled()) return;
  // A negative TimeScale counts as 0, so time never runs backwards.
  seconds *= std::max(TimeScale, 0.0f);
  blendLeft = std::max(blendLeft - seconds, 0.0f);
  // A play begun in this frame stays at its first moment, though events at time 0 are still
  // passed. Plays that begin further down in the loop do take the time that is left over.
  if (current->since == Time::Frame()) seconds = 0;
  while (true) {
    AnimationPlay& play = *current;
    const PlayedAnimation handle(&play);
    const float length = play.animation ? play.animation->seconds : 0;
    // A loop without length must not repeat, or the loop below would go round forever without
    // using up time.
    const bool repeats = play.loop && length > 0;
    if (!play.complete || repeats) {
      // At time 0.9 of an animation 1 second long, a step of 0.25 uses 0.1 to reach the end; the
      // remaining 0.15 goes to the next play or pass. A missing animation has length 0 and
      // completes here without using any time.
      const float until = std::min(play.time + seconds, length);
      seconds -= until - play.time;
      if (!PassEvents(play, until) || until < length) return;
      play.complete = true;
      play.Raise(Moment::Complete);
      OnAnyComplete();
      if (!StillPlays(handle) || !object->IsShownInTree()) return;
    }
    // Reached at the end of a pass, and also by a play that completed earlier and got a follower
    // only now.
    if (AnimationPlay* next = std::exchange(play.next, nullptr)) {
      AnimationPlay* rest = next->next;
      Begin(*next);
      if (current != next || !object->IsShownInTree()) return;
      next->next = rest;
    } else if (repeats) {
      // The complete flag stays set; it is the repeating that lets the next pass run.
      play.time = 0;
      play.nextEvent = 0;
    } else {
      return;
    }
  }
}

bool Skeleton::PassEvents(AnimationPlay& play, float until) {
  const PlayedAnimation handle(&play);
  if (play.animation) {
    const auto& events = play.animation->events;
    while (play.nextEvent < events.size() && events[play.nextEvent].time <= until) {
      // The index moves on before the call, so an event is not raised twice, even if the call
      // hides the figure and playing resumes later.
      const SkeletonAnimation::Event& event = events[play.nextEvent++];
      // Callbacks find the play at the event's own time, so BonePlace gives the bone as it is at
      // that moment and not at the end of the step.
      play.time = event.time;
      play.Raise(Moment::Event, event.name);
      if (!StillPlays(handle) || !object->IsShownInTree()) return false;
    }
  }
  play.time = until;
  return true;
}

// --- Figure and skins

void Skeleton::SetData(Ref<SkeletonData> data) {
  // Plays point to animations of the old figure, so they go before Data changes; ToRest needs the
  // new one.
  DropAll();
  Data = data;
  // With nothing worn, the next Draw puts on the skin named in Skin.
  worn.clear();
  ToRest();
  if (!Animation.empty() && object->IsShownInTree()) Set(Animation, Loop);
}

void Skeleton::SetSkin(std::string_view skin) {
  // Kept even without Data, so that Draw can put the skin on once there is a figure.
  Skin = skin;
  if (!Data) return;
  const auto found = Data->skins.find(skin);
  if (found == Data->skins.end() && !skin.empty()) Log::Error("{} has no skin \"{}\"", Data->name, skin);
  Wear(found == Data->skins.end() ? SkeletonSkin() : found->second);
}

void Skeleton::Wear(const SkeletonSkin& skin) {
  if (!Data) return;
  // Slots that the skin leaves null, or that lie beyond its end, keep the default. The default has
  // to fill each slot, since BuildMesh follows each entry.
  worn = Data->defaultSkin;
  for (std::size_t slot = 0; slot < std::min(skin.size(), worn.size()); ++slot)
    if (skin[slot]) worn[slot] = skin[slot];
}

// --- Drawing

float Skeleton::UnitSize() const {
  return object->GetRect() ? 1 : 1 / UnitsPerWorldUnit;
}

Rectangle Skeleton::Area() const {
  if (!Data) return {object->WorldPosition(), object->WorldPosition()};
  const Transform2& toWorld = object->ToWorld();
  const Vec2 center = toWorld * (Data->area.Center() * UnitSize()), half = Data->area.Size() * (UnitSize() / 2);
  // The upright box around the turned one: half sizes of 1 and 2, turned by 90 degrees, reach 2
  // and 1.
  const Vec2 reach{std::abs(toWorld.a) * half.x + std::abs(toWorld.c) * half.y,
                   std::abs(toWorld.b) * half.x + std::abs(toWorld.d) * half.y};
  return {center - reach, center + reach};
}

// Wide enough for whatever the figure does.
Rectangle Skeleton::Bounds() const {
  const Rectangle area = Area();
  // An area of 2 by 4 gets a margin of 4 on each side and becomes 10 by 12.
  const Vec2 margin = Vec2{1, 1} * std::max(area.Size().x, area.Size().y);
  return {area.min - margin, area.max + margin};
}

void Skeleton::UpdatePose() {
  if (!Data) return;
  if (current && current->animation) {
    pose.Pose(*Data, current->animation, current->time);
    // With a blend of 0.2 seconds and 0.05 left, the share is 0.75. The divisor is above 0, since
    // blendLeft is only set from a positive blend.
    if (blendLeft > 0) pose.Blend(*Data, 1 - blendLeft / Data->blend);
  } else if (pose.IsEmpty()) {
    // Only a pose never filled is set to rest; otherwise the last one stays, which keeps a cleared
    // figure standing as it was.
    pose.Rest(*Data);
  }
  posed = true;
  const float size = Data->scale * UnitSize();
  pose.Place(*Data, object->ToWorld() * Transform2{size, 0, 0, size, 0, 0});
}

Vec2 Skeleton::BonePlace(std::string_view bone) {
  UpdatePose();
  if (Data)
    for (std::size_t i = 0; i < Data->bones.size(); ++i)
      if (Data->bones[i].name == bone) return {pose.Bones()[i].tx, pose.Bones()[i].ty};
  // Also the answer for a bone that the figure does not have.
  return object->WorldPosition();
}

void Skeleton::BuildMesh(std::vector<Vertex>& vertices, std::vector<std::uint16_t>& triangles) const {
  const std::vector<Transform2>& bones = pose.Bones();
  Vertex look;
  look.overlay = Overlay.Packed();
  look.dissolve = Dissolve;
  for (std::size_t slot = 0; slot < worn.size(); ++slot) {
    const Attachment& attachment = *worn[slot];
    const float alpha = pose.Alpha(*Data, slot);
    if (alpha <= 0 || !attachment.sprite) continue;
    // The field Color hides the type of the same name, so the type needs "struct" here.
    struct Color color = attachment.tint * Color;
    color.a *= alpha;
    look.color = color.Packed();
    look.page = attachment.sprite->page;
    look.glow = attachment.light ? 255 : 0;
    // Corners count from 0 within each attachment: if 4 vertices are there already, its corner 2
    // becomes index 6. The indices have 16 bits, which limits the vertices of one figure.
    const auto first = std::uint16_t(vertices.size());
    for (const Attachment::Corner& corner : attachment.corners) {
      look.uv = corner.uv;
      look.position = bones[corner.bone] * corner.place;
      // A corner may hang on two bones; a share of 0.25 puts it a quarter of the way towards the
      // place the other bone gives it.
      if (corner.otherShare > 0)
        look.position = Lerp(look.position, bones[corner.otherBone] * corner.otherPlace, corner.otherShare);
      vertices.push_back(look);
    }
    for (const std::uint16_t corner : attachment.triangles) triangles.push_back(std::uint16_t(first + corner));
  }
}

void Skeleton::Draw(Painter& painter) {
  if (!Data || Color.a <= 0 || Dissolve >= 1) return;
  if (worn.empty()) SetSkin(Skin);
  UpdatePose();

  // Shared by all skeletons to reuse their memory, so figures must be drawn one at a time on one
  // thread.
  static std::vector<Vertex> vertices, line;
  static std::vector<std::uint16_t> triangles;
  vertices.clear();
  triangles.clear();
  BuildMesh(vertices, triangles);

  if (DissolveDownward && Dissolve > 0) {
    // A soft edge that moves from above the head to below the feet.
    constexpr float Edge = 0.3f;
    const Rectangle area = Area();
    // For an area from y 0 to 10 the soft edge is 3 high. At a Dissolve of 0.5 it starts at 3.5:
    // vertices there or below are whole, one at 5 is half gone, and from 6.5 up they are gone.
    const float edge = std::lerp(area.max.y, area.min.y - Edge * area.Size().y, Dissolve);
    for (Vertex& vertex : vertices)
      vertex.dissolve = std::clamp((vertex.position.y - edge) / (Edge * area.Size().y), 0.0f, 1.0f);
  }
  // Comes before the emission pass, which repaints these vertices in place.
  if (trail && trail->IsEnabled()) trail->Follow(painter, vertices, triangles);
  if (Outline > 0) {
    const float width = Outline / UnitsPerWorldUnit;
    for (int i = 0; i < 8; ++i) {
      const Vec2 way = Transform2::Make({}, i * 45.0f, {width, width}).Direction({1, 0});
      // Copied afresh each time, so that the eight shifts do not add up.
      line = vertices;
      for (Vertex& vertex : line) {
        vertex.position += way;
        vertex.overlay = OutlineColor.WithAlpha(1).Packed();
      }
      painter.DrawMesh(line, triangles);
    }
  }
  // Drawn after the shifted copies, so that they show only around its edge.
  painter.DrawMesh(vertices, triangles);
  if (Emission.a <= 0) return;
  for (Vertex& vertex : vertices) {
    // The top byte of the packed colour is its alpha. Faded slots thus shine less: half an
    // Emission alpha on a half visible slot gives a quarter.
    const float alpha = float(vertex.color >> 24) / 255;
    vertex.color = Emission.WithAlpha(Emission.a * alpha).Packed();
    vertex.glow = 255;
  }
  painter.DrawMesh(vertices, triangles);
}

}  // namespace kestrune
