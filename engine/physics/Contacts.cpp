/*
 * Turns frame time into fixed steps and reports in each step which colliders began, went on or
 * ceased to touch. A step gathers the touching pairs, sorts them by serial numbers and merges them
 * with the pairs of the step before, which gives each contact its state; the calls follow from
 * those states. Handlers may come back in through End while a step is still making its calls. End
 * therefore only marks contacts as ended, and the merge of the next step takes them out.
 */
#include "engine/physics/Contacts.h"

#include <algorithm>
#include <utility>

#include "engine/physics/ColliderSpace.h"

namespace kestrune {

namespace {

using Handler = void (Component::*)(Collider&);

// Handlers may take components off, end the contact, or pool and destroy the objects.
template <class Condition>
void Call(Collider& listener, Collider& other, const char* what, Handler handler, Condition&& goesOn) {
  const auto& components = listener.object->Components();
  // The condition is asked again before each component, so when one handler ends the contact, the
  // components after it hear nothing more.
  for (std::size_t i = 0; i < components.size() && goesOn(); ++i) {
    Component& component = *components[i];
    Guarded(&component, what, [&] { (component.*handler)(other); });
  }
}

Vec2 PlaceOf(const Collider& collider) {
  const Transform2& place = collider.object->ToWorld();
  return {place.tx, place.ty};
}

}  // namespace

void Contacts::Update() {
  // A fast collider that was shown, warped or given another parent since the last frame starts its way here.
  for (Collider* fast : ColliderSpace::Get().Fast()) {
    // With the start set to the present place, a jump or a change of parent is not swept as if it
    // were a movement.
    if (!fast->cameFrom || fast->cameUnder != fast->object->Parent()) fast->cameFrom = PlaceOf(*fast);
    fast->cameUnder = fast->object->Parent();
  }
  // Time left over waits for the next frame: with a step of 0.02, a frame of 0.05 runs two steps
  // and leaves 0.01.
  for (pending += Time::Delta(); pending >= Time::FixedStep; pending -= Time::FixedStep) Step();
}

void Contacts::Step() {
  FindTouching();
  CompareWithLastStep();

  for (Contact& contact : contacts)
    if (contact.state == Contact::State::Parted) Exit(contact);
  // What a fast collider met first hears of it first.
  onTheWay.clear();
  // The pointers stay good through the calls, since the list of contacts changes its size only in
  // CompareWithLastStep.
  for (Contact& contact : contacts)
    if (contact.state == Contact::State::New && contact.along) onTheWay.push_back(&contact);
  // Equal parts of the way are settled by place in the list, which follows the serial numbers.
  std::ranges::sort(onTheWay, {}, [](const Contact* contact) { return std::pair(*contact->along, contact); });
  // The calls for one contact may have ended others.
  for (Contact* contact : onTheWay)
    if (contact->state == Contact::State::New) Begin(*contact);
  for (Contact& contact : contacts) {
    // Contacts from the loop above are Begun by now and match neither case, so their first
    // OnTriggerStay comes a step later.
    if (contact.state == Contact::State::New)
      Begin(contact);
    else if (contact.state == Contact::State::Lasting)
      Last(contact);
  }
}

void Contacts::FindTouching() {
  ColliderSpace& space = ColliderSpace::Get();
  space.Refresh();
  touching.clear();
  for (int a = 0; a < CollisionLayerCount; ++a)
    for (int b = a; b < CollisionLayerCount; ++b) {
      if (!Meet(CollisionLayer(a), CollisionLayer(b))) continue;
      // The colliders of the smaller layer look for those of the larger one.
      const bool asksA = space.Slow(a).size() <= space.Slow(b).size();
      for (Collider* asking : space.Slow(asksA ? a : b))
        space.ForEachNear(asking->gridEntry.bounds, asksA ? b : a, [&](Collider& near) {
          // Within one layer both colliders find each other, and each finds itself. Only the one
          // with the smaller serial adds the pair.
          const bool isCountedTwice = a == b && near.Serial() <= asking->Serial();
          // Pairs with a fast collider are left to the sweep below; added here too, they would
          // stand in the list twice.
          if (!isCountedTwice && !space.IsFast(near) && asking->footprint.Touches(near.footprint))
            AddTouching(*asking, near);
        });
    }
  for (Collider* fast : space.Fast()) {
    const Vec2 place = PlaceOf(*fast), way = place - *fast->cameFrom;
    fast->cameFrom = place;
    b2AABB swept = fast->footprint.Bounds();
    // The box covers both ends of the way: bounds from 4 to 5 after a way of 3 become 1 to 5.
    swept.Combine({swept.lowerBound - b2Vec2(way.x, way.y), swept.upperBound - b2Vec2(way.x, way.y)});
    for (int layer = 0; layer < CollisionLayerCount; ++layer) {
      if (!Meet(fast->Layer, CollisionLayer(layer))) continue;
      space.ForEachNear(swept, layer, [&](Collider& near) {
        // Of two fast colliders only the one with the smaller serial sweeps, and it tests the
        // other where that one stands now.
        if (space.IsFast(near) && near.Serial() <= fast->Serial()) return;
        if (const auto along = fast->footprint.FirstTouch({way.x, way.y}, near.footprint))
          AddTouching(*fast, near, along);
      });
    }
  }
  // CompareWithLastStep walks both lists side by side and needs them in this order.
  std::ranges::sort(touching, {}, &Contact::order);
}

void Contacts::AddTouching(Collider& a, Collider& b, std::optional<float> along) {
  if (a.object == b.object) return;
  a.hasTouched = b.hasTouched = true;
  // The smaller serial goes first, so a pair has the same order in every step, whichever side
  // found it.
  if (a.Serial() < b.Serial())
    touching.push_back({{&a, &b}, along});
  else
    touching.push_back({{&b, &a}, along});
}

// Merges two sorted lists. With (1,2) and (1,5) known and (1,5) and (3,4) touching now, (1,2) has
// parted, (1,5) lasts and (3,4) is new.
void Contacts::CompareWithLastStep() {
  std::erase_if(contacts, [](const Contact& contact) { return contact.state == Contact::State::Ended; });
  merged.clear();
  auto known = contacts.begin();
  const auto keep = [&](Contact::State state) {
    merged.push_back(*known++);
    merged.back().state = state;
  };
  for (const Contact& now : touching) {
    while (known != contacts.end() && known->order < now.order) keep(Contact::State::Parted);
    // The old entry is kept instead of the new one because it knows which sides were told of the
    // beginning.
    if (known != contacts.end() && known->order == now.order)
      keep(Contact::State::Lasting);
    else
      merged.push_back(now);
  }
  while (known != contacts.end()) keep(Contact::State::Parted);
  std::swap(contacts, merged);
}

void Contacts::Begin(Contact& contact) {
  contact.state = Contact::State::Begun;
  const auto goesOn = [&] { return contact.state == Contact::State::Begun; };
  for (const int side : {0, 1}) {
    if (!goesOn()) return;
    // Set before the calls: if a handler ends the contact, this side still hears the exit, while a
    // side not yet told hears neither.
    contact.told[side] = true;
    Call(*contact.sides[side], *contact.sides[1 - side], "OnTriggerEnter", &Component::OnTriggerEnter, goesOn);
  }
}

void Contacts::Last(Contact& contact) {
  const auto goesOn = [&] { return contact.state == Contact::State::Lasting; };
  for (const int side : {0, 1})
    Call(*contact.sides[side], *contact.sides[1 - side], "OnTriggerStay", &Component::OnTriggerStay, goesOn);
}

void Contacts::Exit(Contact& contact) {
  // Set before the calls, so that a handler which calls End does not bring on the same exit again.
  contact.state = Contact::State::Ended;
  for (const int side : {0, 1})
    if (contact.told[side])
      Call(*contact.sides[side], *contact.sides[1 - side], "OnTriggerExit", &Component::OnTriggerExit,
           [] { return true; });
}

void Contacts::End(Collider& collider) {
  // The flag spares colliders without contacts the walk through the whole list.
  if (!std::exchange(collider.hasTouched, false)) return;
  for (std::size_t i = 0; i < contacts.size(); ++i) {
    Contact& contact = contacts[i];
    if (contact.state != Contact::State::Ended && (contact.sides[0] == &collider || contact.sides[1] == &collider))
      Exit(contact);
  }
}

}  // namespace kestrune
