#pragma once

#include <vector>

#include "engine/physics/Collider.h"
#include "engine/scene/World.h"

namespace kestrune {

// Tells colliders what they touch, on every fixed step of game time. What begins to touch hears OnTriggerEnter, what
// goes on hears OnTriggerStay, what parts or goes hears OnTriggerExit.
class Contacts : public System {
 public:
  Contacts() { current = this; }
  static Contacts& Get() { return *current; }

  void Update() override;
  // Ends all contacts of a collider that goes, with their exit calls.
  void End(Collider& collider);

 private:
  struct Contact {
    enum class State { New, Begun, Lasting, Parted, Ended };

    Collider* sides[2];
    // Where a fast collider met the other on its way; nothing for slow ones.
    std::optional<float> along;
    State state = State::New;
    // Only who heard of the beginning hears of the rest.
    bool told[2] = {};

    // By the numbers of the components, so that every run makes the same calls in the same order.
    std::pair<std::uint64_t, std::uint64_t> order{sides[0]->Serial(), sides[1]->Serial()};
  };

  void Step();
  void FindTouching();
  void AddTouching(Collider& a, Collider& b, std::optional<float> along = {});
  void CompareWithLastStep();
  void Begin(Contact& contact);
  void Last(Contact& contact);
  void Exit(Contact& contact);

  static inline Contacts* current = nullptr;

  double pending = 0;
  std::vector<Contact> contacts, touching, merged;
  std::vector<Contact*> onTheWay;
};

}  // namespace kestrune
