/*
 * Moves, hides and destroys overlapping circles and checks which trigger events their Feelers
 * hear, and in which order. Each Feeler appends to the shared trace; Step advances the world by
 * one fixed step and hands out the text gathered since it was last taken. A test therefore
 * arranges objects, steps, and compares one string for both sides of each contact.
 */
#include <gtest/gtest.h>

#include "engine/physics/Colliders.h"
#include "engine/physics/Contacts.h"
#include "engine/scene/World.h"

namespace kestrune {
namespace {

// An entry names the hearer first: "unit+zone " means that unit was told of a beginning, "="
// stands for lasting and "-" for an end.
std::string trace;

// Writes down what it touches, and then does what it was told.
class Feeler : public Component {
  CONTENT(Feeler);

 public:
  // Runs after the entry is written, so a handler that hides its own object still leaves its "+"
  // in the trace.
  std::function<void(Collider&)> Then;

  void OnTriggerEnter(Collider& other) override {
    trace += object->Name + "+" + other.object->Name + " ";
    if (Then) Then(other);
  }
  void OnTriggerStay(Collider& other) override { trace += object->Name + "=" + other.object->Name + " "; }
  void OnTriggerExit(Collider& other) override { trace += object->Name + "-" + other.object->Name + " "; }
};
REGISTER(Feeler);

class ContactsTest : public testing::Test {
 protected:
  // The trace outlives each test, so what an earlier one left is dropped here.
  ContactsTest() { trace.clear(); }
  // The object stays hidden until layer, speed and place are set, so it enters physics complete,
  // and a fast one has no way behind it from the origin to its place.
  Ref<Object> Make(std::string name, CollisionLayer layer, Vec2 place, bool fast = false) {
    const Ref<Object> object = Object::Make(std::move(name));
    object->Hide();
    const Ref<CircleCollider> collider = object->Add<CircleCollider>();
    collider->Layer = layer;
    collider->Fast = fast;
    object->Add<Feeler>();
    object->SetLocalPosition(place);
    object->Show();
    return object;
  }
  Ref<Object> Body(std::string name, Vec2 place) { return Make(std::move(name), CollisionLayer::Body, place); }
  Ref<Object> Area(std::string name, Vec2 place) { return Make(std::move(name), CollisionLayer::Area, place); }
  // What the feelers have written down during one step.
  std::string Step() {
    world.Step(Time::FixedStep);
    return std::exchange(trace, {});
  }
  World world;
};

TEST_F(ContactsTest, TellsBothSidesOfBeginningLastingAndEnd) {
  const Ref<Object> unit = Body("unit", {5, 0});
  // The returned reference may be dropped: the world keeps the object.
  Area("zone", {0, 0});
  EXPECT_EQ(Step(), "");
  unit->SetLocalPosition({0.5f, 0});
  EXPECT_EQ(Step(), "unit+zone zone+unit ");
  EXPECT_EQ(Step(), "unit=zone zone=unit ");
  unit->SetLocalPosition({5, 0});
  EXPECT_EQ(Step(), "unit-zone zone-unit ");
  EXPECT_EQ(Step(), "");
}

TEST_F(ContactsTest, StepsFollowGameTime) {
  Body("unit", {0, 0});
  Area("zone", {0, 0});
  Time::SetScale(0);
  EXPECT_EQ(Step(), "");
  Time::SetScale(2);
  // At double speed one call makes two physics steps: the contact begins in the first and lasts in
  // the second.
  EXPECT_EQ(Step(), "unit+zone zone+unit unit=zone zone=unit ");
}

TEST_F(ContactsTest, WhoeverGoesEndsItsContactsAtOnceAndComingBackBeginsThemAnew) {
  const Ref<Object> unit = Body("unit", {0, 0}), zone = Area("zone", {0, 0});
  Step();
  zone->Hide();
  // Read without a step, because hiding has to tell both sides at once. The empty step after it
  // shows that the end is not told twice.
  EXPECT_EQ(std::exchange(trace, {}), "unit-zone zone-unit ");
  EXPECT_EQ(Step(), "");
  zone->Show();
  EXPECT_EQ(Step(), "unit+zone zone+unit ");

  const Ref<Collider> collider = unit->Get<Collider>();
  collider->SetEnabled(false);
  collider->SetEnabled(true);
  // Off and on between two steps is not overlooked: the old contact ends and a new one begins.
  EXPECT_EQ(Step(), "unit-zone zone-unit unit+zone zone+unit ");

  unit->Destroy();
  EXPECT_EQ(Step(), "unit-zone zone-unit ");
}

TEST_F(ContactsTest, WhoIsPooledByAHandlerHearsNoMoreInThatStep) {
  const Ref<Object> shot = Area("shot", {0, 0});
  Body("a", {0, 0});
  Body("b", {0, 0});
  shot->Get<Feeler>()->Then = [&](Collider&) { shot->Hide(); };
  // The shot is hidden while it hears of a, so a is not told of the beginning and hence not of the
  // end either, and b hears nothing.
  EXPECT_EQ(Step(), "shot+a shot-a ");
  // Shown again, it touches both anew in the next step.
  shot->Get<Feeler>()->Then = nullptr;
  shot->Show();
  EXPECT_EQ(Step(), "shot+a a+shot shot+b b+shot ");
}

TEST_F(ContactsTest, HandlersMayDestroyAnything) {
  const Ref<Object> a = Area("a", {0, 0});
  Body("b", {0, 0});
  const Ref<Object> c = Body("c", {0, 0});
  a->Get<Feeler>()->Then = [&](Collider& other) {
    other.object->Destroy();
    c->Destroy();
    a->Remove(a->Get<CircleCollider>().Get());
  };
  // Only a had heard of the beginning, so only a hears the end, even though its own collider is
  // removed by then.
  EXPECT_EQ(Step(), "a+b a-b ");
  EXPECT_EQ(Step(), "");
}

TEST_F(ContactsTest, ObjectsMadeAndPlacedInOneFrameTouchOnlyWhereTheyWerePlaced) {
  Body("unit", {0, 0});
  Step();
  const Ref<Object> zone = Area("zone", {0, 0});
  // The zone was made on top of the unit, but contacts are sought during the step, when it is
  // already 9 away.
  zone->SetLocalPosition({9, 0});
  EXPECT_EQ(Step(), "");
}

TEST_F(ContactsTest, FastObjectsTouchWhatLiesOnTheirWayInItsOrder) {
  Body("far", {12, 0});
  Body("near", {6, 0});
  const Ref<Object> shot = Make("shot", CollisionLayer::Area, {0, 0}, true);
  EXPECT_EQ(Step(), "");
  shot->SetLocalPosition({20, 0});
  // The way from 0 to 20 passes 6 and then 12, so near comes first although far was made first.
  // The ends follow in the order of making.
  EXPECT_EQ(Step(), "near+shot shot+near far+shot shot+far ");
  EXPECT_EQ(Step(), "far-shot shot-far near-shot shot-near ");

  // A jump by a warp, with a change of parent or while hidden is no movement: what lies on the way is not touched.
  shot->SetLocalPosition({0, 0});
  shot->Get<Collider>()->Warp();
  EXPECT_EQ(Step(), "");
  shot->SetLocalPosition({20, 0});
  shot->PlaceUnder(Object::Make("parent").Get());
  EXPECT_EQ(Step(), "");
  shot->Hide();
  shot->SetLocalPosition({0, 0});
  shot->Show();
  EXPECT_EQ(Step(), "");
}

TEST_F(ContactsTest, AFastObjectThatIsPooledByTheFirstOnItsWayTouchesNoOther) {
  Body("far", {12, 0});
  Body("near", {6, 0});
  const Ref<Object> shot = Make("shot", CollisionLayer::Area, {0, 0}, true);
  Step();
  shot->Get<Feeler>()->Then = [&](Collider&) { shot->Hide(); };
  shot->SetLocalPosition({20, 0});
  // Here near, the older one, hears first and the shot hides in its own turn, so both know of the
  // contact and both hear its end.
  EXPECT_EQ(Step(), "near+shot shot+near near-shot shot-near ");
  shot->Destroy();
  EXPECT_EQ(Step(), "");
}

}  // namespace
}  // namespace kestrune
