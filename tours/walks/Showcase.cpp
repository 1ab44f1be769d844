// What the engine can do, without any of the game.
#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Input.h"
#include "engine/draw/Particles.h"
#include "engine/draw/Veil.h"
#include "engine/draw/VirtualCamera.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavGate.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Template.h"
#include "engine/skeleton/GhostTrail.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/SkinComposer.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Spotlight.h"
#include "tours/Finger.h"
#include "tours/Tour.h"

namespace kestrune {

namespace {

// Looks where it goes, and moves its legs while it does.
class ShowcasePuppet : public Component {
  // The skin covers just the named slots; figure must be set before Dress is called, so the puppet
  // has to be created on an object that has a Skeleton.
  CONTENT(ShowcasePuppet);

 public:
  // Part names are put together from slot and suit: "sword" and "wizard" give "sword_wizard". The
  // body stands outside the loop because its sprite is called "armor_wizard" rather than
  // "body_wizard".
  void Dress(const std::string& suit) {
    SkinComposer skin(figure->Data);
    // The brackets around "_" + suit matter: slot is a plain char pointer, and a pointer cannot be
    // added to a string literal.
    for (const char* slot : {"sword", "shield", "cap", "hand_f", "hand_r", "leg_f", "leg_r"})
      skin.Put(slot, Sprite::Find(slot + ("_" + suit)));
    skin.Put("body", Sprite::Find("armor_" + suit));
    skin.ShowOn(*figure);
  }

  void OnLateFrame() override {
    // The step since the last frame is the new place minus the old one, and std::exchange stores
    // the new place in the same breath. In the first frame place still has its default value, so
    // way is then no real step.
    const Vec2 way = Vec2(object->WorldPosition()) - std::exchange(place, object->WorldPosition());
    const std::string_view animation = way == Vec2() ? "idle" : "move";
    // A cast is left to play out. The return stands after the update of place, so the first step
    // measured after a cast is one frame long and not the whole way since it began.
    if (figure->Current() == "cast") return;
    // Set is called when the animation changes, not in each frame.
    if (figure->Current() != animation) figure->Set(animation, true);
    // Steps of 0.01 or less sideways keep the old facing, so walking straight up or down does not
    // turn the puppet. A step of -0.02 mirrors it with a scale of -1.
    if (std::abs(way.x) > 0.01f) object->SetLocalScale({way.x < 0 ? -1.0f : 1.0f, 1, 1});
  }

  void OnCreate() override { figure = Get<Skeleton>(); }
  Ref<Skeleton> figure;

 private:
  Vec2 place;
};
REGISTER(ShowcasePuppet);

// Whoever it touches flashes, bursts and dissolves.
class ShowcaseShot : public Component {
  CONTENT(ShowcaseShot);

 public:
  // The collider goes off first, so that a foe is not hit again while it dissolves. The object hit
  // needs a Skeleton and a child with Particles, since both are used without a check.
  void OnTriggerEnter(Collider& other) override {
    const Ref<Skeleton> foe = other.Get<Skeleton>();
    other.SetEnabled(false);
    other.object->GetInChildren<Particles>()->Play();
    other.GetOrAdd<AudioSource>()->PlayOneShot(*AudioClip::Find("Popup"));
    foe->Overlay = {1, 1, 1, 1};
    // The flash fades for 0.25 seconds, 0.3 pass, and the dissolving takes 1, so a foe is gone
    // 1.55 seconds after the hit. The tweens belong to the foe, as the shot is destroyed right
    // after they are set up.
    Tween::Sequence()
        .Append(Tween::To(foe, foe->Overlay.a, 0, 0.25f))
        .Wait(0.3f)
        .Append(Tween::To(foe, foe->Dissolve, 1, 1).Ease(Ease::Linear));
    object->Destroy();
  }
};
REGISTER(ShowcaseShot);

// Turns the puppet to its unmirrored side and plays the cast; the shot leaves when the animation
// raises an event, not at the call. The event's name is ignored, so an animation with two events
// would fire two shots. The lambda holds its own references, because it runs after Cast has
// returned.
void Cast(Ref<ShowcasePuppet> puppet, Ref<Object> foe) {
  puppet->object->SetLocalScale(1);
  puppet->figure->Set("cast").OnEvent(puppet.Get(), [puppet, foe](std::string_view) {
    const Ref<Object> shot = Template::Find("Showcase/Shot")->Make();
    shot->SetWorldPosition(puppet->figure->BonePlace("sword"));
    shot->Add<ShowcaseShot>();
    // The aim is taken once, 0.7 above the foe's place at that moment, and the shot does not
    // follow a foe that moves.
    Tween::Move(shot, foe->WorldPosition() + Vec3(0, 0.7f), 0.5f).Ease(Ease::Linear);
  });
  // OnLateFrame keeps its hands off during "cast", so this queued idle is what ends it.
  puppet->figure->Queue("idle", true);
}

}  // namespace

WALK(ShowcaseField) {
  const Ref<Object> field = Template::Find("Showcase/Field")->Make();
  const std::pair<const char*, Vec2> cast[] = {
      {"crusader", {-2.6f, 2.9f}}, {"wizard", {-3.4f, 5.4f}}, {"barbarian", {-1.4f, 7}}};
  std::vector<Ref<ShowcasePuppet>> puppets;
  for (const auto& [suit, goal] : cast) {
    const Ref<NavAgent> agent = Template::Find("Showcase/Puppet")->Make<NavAgent>();
    // The number of puppets so far is the index, since the new one is added below: the starts are
    // at x -3, -0.4 and 2.2.
    agent->Warp({-3.0f + 2.6f * float(puppets.size()), -7});
    puppets.push_back(agent->object->Add<ShowcasePuppet>());
    puppets.back()->Dress(suit);
    agent->SetDestination(goal);
  }
  // The last of the cast, the barbarian, is the one with a trail.
  puppets.back()->object->Add<GhostTrail>();
  co_await tour.Watch(0.9f);
  tour.Picture("around obstacles");
  co_await Seconds{3};
  tour.Picture("before the gate");

  const Ref<Object> gate = field->Find("Gate");
  field->Find("Glow")->Show();
  gate->Get<Skeleton>()->Set("open");
  co_await Seconds{0.9f};
  // The way opens for the agents 0.9 seconds after the animation starts, not at once with it.
  gate->Get<NavGate>()->SetEnabled(false);
  co_await tour.Watch(0.6f);
  tour.Picture("through the gate");

  field->Find("Glow")->Hide();
  field->Find("CloseUp")->Get<VirtualCamera>()->Priority = 20;
  co_await Seconds{3};
  // Puppet 0 shoots at "Foe0" and so on, so the field needs as many numbered foes as there are
  // puppets.
  for (std::size_t i = 0; i < puppets.size(); ++i) Cast(puppets[i], field->Find("Foe" + std::to_string(i)));
  co_await Seconds{0.5f};
  co_await tour.Watch(0.2f);
  tour.Picture("shots");
  co_await tour.Watch(0.3f);
  tour.Picture("hits");
  co_await Seconds{0.85f};
  tour.Picture("dissolving");

  const Ref<Camera> camera = Camera::OfWorld();
  co_await Tween::To(camera, camera->Saturation, 0, 1);
  tour.Picture("without colours");
  // The colours must be back before the next picture, or the wipe would be shown in gray as well.
  camera->Saturation = 1;
  const Ref<Veil> veil = field->GetInChildren<Veil>();
  co_await Tween::To(veil, veil->Factor, 0.5f, 0.3f);
  tour.Picture("wipe");

  // A foe that is still dissolving is logged like one that was never touched. The 1.3 seconds of
  // tweens above give the last foe time to finish.
  for (std::size_t i = 0; i < puppets.size(); ++i)
    if (field->Find("Foe" + std::to_string(i))->Get<Skeleton>()->Dissolve < 1) Log::Error("Foe {} was not hit", i);
}

WALK(ShowcaseInterface) {
  Object* const screen = MakeScreen();
  const Ref<Object> scripts = Template::Find("Showcase/Scripts")->Make(screen);
  co_await Seconds{1};
  tour.Picture("scripts");
  // The first page goes before the second is made on the same screen, so that they do not overlap.
  scripts->Destroy();

  const Ref<Object> window = Template::Find("Showcase/Controls")->Make(screen);
  co_await Seconds{1};
  co_await Finger::Drag(window->Find("Pages"), {-280, 0});
  co_await Finger::Drag(window->Find("Volume"), {90, 0});
  co_await Finger::Drag(window->Find("Bag"), {0, 60});
  co_await Finger::Tap(window->Find("Auto"));
  // The text event names no field, so the tap on "Name" has to come before it.
  co_await Finger::Tap(window->Find("Name"));
  Input::Add({.kind = InputEvent::Kind::Text, .text = "용사 Kes"});
  co_await Seconds{1};
  co_await Finger::Tap(window->Find("Sort"));
  co_await Seconds{0.5f};
  tour.Picture("widgets in use");

  co_await Finger::Tap(window->Find("Go"));
  // The rectangle is held by reference, so that SetSize changes the spotlight itself and not a
  // copy.
  Rect& dimmed = *Object::Make("Spotlight", screen)->Add<Spotlight>()->object->GetRect();
  dimmed.SetSize(screen->GetRect()->Size());
  co_await Seconds{0.5f};
  tour.Picture("spotlight");
}

}  // namespace kestrune
