#pragma once

#include <concepts>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/scene/Guard.h"
#include "engine/scene/Ref.h"

namespace kestrune {

class Component;

// Calls everyone who subscribed, in the order of subscription. A subscription ends with its owner. Handlers may
// subscribe, unsubscribe and destroy anything, this event's own object too.
template <class... Args>
class Event {
 public:
  using Handler = std::function<void(Args...)>;

  // Adds a handler that lives as long as its owner.
  template <class Owner>
  void Add(Owner* owner, Handler handler) {
    const Ref<Component> alive(owner);
    Subscribe(alive, std::move(handler));
  }
  template <class Owner, class Class>
  void Add(Owner* owner, void (Class::*method)(Args...)) {
    Add(owner, [owner, method](Args... args) { (owner->*method)(args...); });
  }
  // For owners that live for the whole run.
  void AddForever(Handler handler) { Subscribe({}, std::move(handler), true); }

  template <class Owner>
  void Remove(Owner* owner) {
    if (!list) return;
    for (Entry& entry : list->entries)
      if (entry.owner == owner) entry.removed = true;
    list->Tidy();
  }
  void Clear() {
    if (!list) return;
    for (Entry& entry : list->entries) entry.removed = true;
    list->Tidy();
  }

  bool HasSubscribers() const {
    if (!list) return false;
    for (const Entry& entry : list->entries)
      if (entry.IsAlive()) return true;
    return false;
  }

  void operator()(Args... args) const {
    if (!list) return;
    // Held here, since a handler may destroy the object that this event belongs to.
    const std::shared_ptr<List> raised = list;
    ++raised->raising;
    const std::size_t count = raised->entries.size();
    for (std::size_t i = 0; i < count; ++i) {
      if (!raised->entries[i].IsAlive()) continue;
      // The list may grow under a running handler.
      const std::shared_ptr<const Handler> handler = raised->entries[i].handler;
      Guarded(raised->entries[i].owner.Get(), "event", [&] { (*handler)(args...); });
    }
    --raised->raising;
    raised->Tidy();
  }

 private:
  struct Entry {
    Ref<Component> owner;
    std::shared_ptr<const Handler> handler;
    bool forever = false, removed = false;
    bool IsAlive() const { return !removed && (forever || owner); }
  };
  struct List {
    std::vector<Entry> entries;
    int raising = 0;
    void Tidy() {
      if (raising == 0) std::erase_if(entries, [](const Entry& entry) { return !entry.IsAlive(); });
    }
  };

  void Subscribe(Ref<Component> owner, Handler handler, bool forever = false) {
    if (!list) list = std::make_shared<List>();
    list->entries.push_back({owner, std::make_shared<const Handler>(std::move(handler)), forever});
  }

  std::shared_ptr<List> list;
};

// Something to do once, later: running it clears it first, so that it may set itself anew. It is dropped with its
// owner.
class Action {
 public:
  Action() = default;
  template <class Owner>
  Action(Owner* owner, std::function<void()> call) : owner(owner), bound(true), call(std::move(call)) {}
  // For owners that live for the whole run.
  template <std::invocable Call>
    requires(!std::is_same_v<Call, Action>)
  Action(Call call) : call(std::move(call)) {}

  explicit operator bool() const { return call && (!bound || owner); }
  void Run() {
    Action taken = std::exchange(*this, {});
    if (taken) Guarded(taken.owner.Get(), "action", taken.call);
  }

 private:
  Ref<Component> owner;
  bool bound = false;
  std::function<void()> call;
};

}  // namespace kestrune
